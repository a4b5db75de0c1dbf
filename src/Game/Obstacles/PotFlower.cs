/*
 * Plants a three by three flower field, centred on the pot, when Spreader ticks the broken pot;
 * the pot is collected only after that.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A flower pot. When it breaks, a flower field grows under the nine cells around it.</summary>
public sealed class PotFlower : Spreader
{
    private const int FieldSize = 3;

    protected override HitRule HitRule => HitRule.SplashOnce;
    protected override string VisualFile => "obstacles/flowerpot";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/flowerpot", "flowerpot", "petalTap");

    protected override string ClickSound => $"b_FLOWER_click{ClearNum}";
    protected override string HitSound => ClearNum == 0 ? "b_FLOWER_break1" : "b_FLOWER_break2";
    protected override int SpreadPieceId => Constants.PieceFlowerFieldId;

    protected override void Spread()
    {
        var grassPosition = LogicPosition + GridPosition.UpLeft;
        for (int x = 0; x < FieldSize; x++)
        for (int y = 0; y < FieldSize; y++)
        {
            var outward = new Vector2(x - 1, 1 - y);
            // Rounds the distance from the centre to a delay, so the field grows outwards: 0 for
            // the pot's own cell, 1 for the sides (1 + 0.6) and 2 for the corners (1.41 + 0.6).
            int delay = (int)(outward.Length() + 0.6f);
            boardManager.SpawnBottomPiece(grassPosition + new GridPosition(x, y), SpreadPieceId, 1, outward, delay);
        }
    }
}
