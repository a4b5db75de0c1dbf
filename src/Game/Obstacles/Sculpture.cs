using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A bird of stone that comes out of its block under blasts. Matches do nothing to it.</summary>
public sealed class Sculpture : Piece
{
    protected override StageLook MakeStages() => new(Look, "obstacles/sculpture", "stone") { TapDebris = "stoneTap" };
    protected override string ClickSound => "b_CATSTATUE_click";
    protected override string HitSound => ClearNum == 0 ? "b_CATSTATUE_break1" : "b_CATSTATUE_break2";

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (damage.type == GridDamageType.Powerup && LoseStage(damage)) BeCollected(pieceDestroyCallback);
        return false;
    }
}
