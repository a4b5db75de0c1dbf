using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A jar of coins that only blasts can break.</summary>
public sealed class Coinjar : Piece
{
    protected override string LookFile => "obstacles/coinjar";
    protected override StageLook MakeStages() => new(Look, "obstacles/coinjar", "glass");
    protected override string ClickSound => "b_COINPOT_click";
    protected override string HitSound => "b_COINPOT_break";

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (damage.type != GridDamageType.Powerup) return false;
        // Only the breaking is seen and heard.
        if (ClearNum > 1)
        {
            ClearNum--;
            ScoreHit();
        }
        else if (LoseStage(damage))
        {
            boardManager.damageVFXPool.Burst(WorldPosition, "coins");
            BeCollected(pieceDestroyCallback);
        }
        return false;
    }
}
