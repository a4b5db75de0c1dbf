using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A beach ball. It feels everything that comes near it, as often as it comes.</summary>
public sealed class Ball : Piece
{
    protected override string LookFile => "obstacles/ball";
    protected override StageLook MakeStages() => new(Look, "obstacles/ball", "rubber");
    protected override string ClickSound => "b_BALLON_click";
    protected override string HitSound => "b_BALLON_break";

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        // Only the bursting is seen and heard.
        if (ClearNum > 1)
        {
            ClearNum--;
            ScoreHit();
        }
        else if (LoseStage(damage)) BeCollected(pieceDestroyCallback);
        return false;
    }
}
