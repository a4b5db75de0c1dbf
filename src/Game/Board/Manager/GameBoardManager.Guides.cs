/*
 * Looks for a new powerup to tap or a pair of neighbours to swap. Both checks turn the types of
 * the powerups into rectangles of cells, and HasTargetIn then looks there for an active cell with
 * a high enough FlyBombScore. The tap check refreshes those scores first, while the swap check
 * reads them as they stand.
 */
using System.Diagnostics.CodeAnalysis;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Finding powerups for the tutorial to point at. They must have something worth hitting in range.
public partial class GameBoardManager
{
    /// <summary>
    /// The limit is inclusive: a score of -4999 is a target and -5000 is not.
    /// </summary>
    private const int MinTargetScore = -4999;

    /// <summary>Finds a newly created powerup that is still there and worth tapping where it is.</summary>
    public bool PowerupClickGuideCheck([NotNullWhen(true)] out Slot? guideSlot)
    {
        selectRandom.UpdateScore();
        // A listed powerup counts only while the slot it belongs to still holds it. Without a slot
        // the comparison is null against the powerup, which fails.
        guideSlot = newPowerupList.Find(powerup => powerup.MovingToSlot?.nextPiece == powerup && IsWorthATap(powerup))?.MovingToSlot;
        return guideSlot is not null;
    }

    private bool IsWorthATap(Piece powerup)
    {
        var (x, y) = powerup.LogicPosition;
        // A bomb at (3, 4) looks at columns 1 to 5 and rows 2 to 6. The vertical rocket must be
        // tested before the plain Rocket arm, which would match it too.
        return powerup switch
        {
            FlyBomb => true,
            Bomb => HasTargetIn(x - 2, y - 2, x + 2, y + 2),
            Rocket { IsVertical: true } => HasTargetInColumns(x, x),
            Rocket => HasTargetInRows(y, y),
            _ => false,
        };
    }

    /// <summary>Finds two adjacent powerups that are worth swapping.</summary>
    public bool PowerupSwapGuideCheck([NotNullWhen(true)] out Slot? guideSlotA, [NotNullWhen(true)] out Slot? guideSlotB)
    {
        // Looking right and down meets each adjacent pair once, and gives the second check its
        // cells in the order it needs.
        for (int x = 0; x < BoardWidth; x++)
        for (int y = 0; y < BoardHeight; y++)
            foreach (var direction in (ReadOnlySpan<GridPosition>)[GridPosition.Right, GridPosition.Down])
            {
                guideSlotA = slotGrid[x, y];
                if (
                    GridMath.IsPositionOnBoard(slotGrid, new GridPosition(x, y) + direction, out guideSlotB)
                    && PowerupSwapGuideCheckSub(guideSlotA, guideSlotB)
                )
                    return true;
            }
        // The loop leaves the last pair it tried in the out parameters, so they are cleared on
        // failure.
        guideSlotA = null;
        guideSlotB = null;
        return false;
    }

    /// <param name="slotB">The cell to the right of the first one, or below it.</param>
    public bool PowerupSwapGuideCheckSub(Slot slotA, Slot slotB)
    {
        var a = slotA.GridPosition;
        var b = slotB.GridPosition;
        // The ranges run from a to b, so a reversed pair could give an empty one. Two bombs at (3,
        // 3) and (4, 3) cover columns -1 to 8 and rows -1 to 7.
        return (slotA.nextPiece, slotB.nextPiece) switch
        {
            (Powerup, Rainbow or FlyBomb) or (Rainbow or FlyBomb, Powerup) => true,
            (Bomb, Bomb) => HasTargetIn(a.X - 4, a.Y - 4, b.X + 4, b.Y + 4),
            (Rocket, Rocket) => HasTargetInRows(a.Y, b.Y) || HasTargetInColumns(a.X, b.X),
            (Bomb, Rocket) or (Rocket, Bomb) => HasTargetInRows(a.Y - 1, b.Y + 1) || HasTargetInColumns(a.X - 1, b.X + 1),
            _ => false,
        };
    }

    private bool HasTargetInRows(int top, int bottom) => HasTargetIn(0, top, BoardWidth - 1, bottom);

    private bool HasTargetInColumns(int left, int right) => HasTargetIn(left, 0, right, BoardHeight - 1);

    private bool HasTargetIn(int left, int top, int right, int bottom)
    {
        // Walks the existing cells rather than the coordinates, so the inclusive bounds may reach
        // past the board's edge.
        foreach (var slot in slotGrid)
        {
            var (x, y) = slot.GridPosition;
            bool isInside = x >= left && x <= right && y >= top && y <= bottom;
            if (isInside && slot is { IsActive: true, FlyBombScore: >= MinTargetScore })
                return true;
        }
        return false;
    }
}
