/*
 * Takes hits as a bush and, through the Spread override, lays a square of grass that reaches one
 * cell beyond the bush on each side. Break shields the pieces underneath from the damage before
 * the base class goes on.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A bush of two by two cells. When it is cut down, grass grows over the sixteen cells around its middle.</summary>
public sealed class Lawn : Spreader
{
    private const int SpreadSize = 4;
    private const int GrassHeight = 2;

    protected override HitRule HitRule => HitRule.SplashOnce | HitRule.OncePerDamage;
    protected override string VisualFile => "obstacles/lawn";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/lawn", "bush", "bushLeaves") { TapDebris = "bushTap" };

    protected override string ClickSound => "b_BUSH_click";
    protected override string HitSound => ClearNum == 0 ? "b_BUSH_break1" : "b_BUSH_break2";
    protected override bool IsWorthFinishing => true;
    protected override int SpreadPieceId => Constants.PieceGrassId;

    protected override void Break(GridDamage damage, Action? pieceDestroyCallback)
    {
        boardManager.ProtectBottomPieces(this, damage);
        base.Break(damage, pieceDestroyCallback);
    }

    protected override void Spread()
    {
        // GridPosition is the bush's upper left cell, so starting one cell up and left makes the
        // square cover offsets -1 to 2 both ways.
        var corner = GridPosition + GridPosition.UpLeft;
        for (int x = 0; x < SpreadSize; x++)
        for (int y = 0; y < SpreadSize; y++)
        {
            // Offset from the square's centre, with y upwards. Its rounded-up length gives 1 for
            // the four middle cells, 3 for the corners (2.12) and 2 for the others (1.58).
            var fromMiddle = new Vector2(x - 1.5f, 1.5f - y);
            boardManager.SpawnBottomPiece(
                corner + new GridPosition(x, y),
                SpreadPieceId,
                GrassHeight,
                fromMiddle,
                (int)MathF.Ceiling(fromMiddle.Length())
            );
        }
    }
}
