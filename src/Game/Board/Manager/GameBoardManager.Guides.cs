using System.Diagnostics.CodeAnalysis;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Powerups that are worth a lesson: what they would hit where they lie must be worth hitting.
public partial class GameBoardManager
{
    private const int WorthHitting = -4999;

    /// <summary>A new powerup that would do some good right where it lies.</summary>
    public bool PowerupClickGuideCheck([NotNullWhen(true)] out Slot? guideSlot)
    {
        selectRandom.UpdateSlotScore(FlyBombSelectStrategy.FlyBombScoreMode.Single);
        guideSlot = newPowerupList.Find(IsWorthATap)?.MovingToSlot;
        return guideSlot is not null;
    }

    private bool IsWorthATap(Piece powerup)
    {
        var (x, y) = (powerup.LogicPosition.X, powerup.LogicPosition.Y);
        return powerup switch
        {
            FlyBomb => true,
            Bomb => HasWorth(x - 2, y - 2, x + 2, y + 2),
            Rocket { IsVertical: true } => HasWorthInColumns(x, x),
            Rocket => HasWorthInRows(y, y),
            _ => false,
        };
    }

    /// <summary>Two powerups beside each other.</summary>
    public bool PowerupSwapGuideCheck([NotNullWhen(true)] out Slot? guideSlotA, [NotNullWhen(true)] out Slot? guideSlotB)
    {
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
        (guideSlotA, guideSlotB) = (null, null);
        return false;
    }

    /// <param name="slotB">The cell to the right of the first one, or below it.</param>
    public bool PowerupSwapGuideCheckSub(Slot slotA, Slot slotB)
    {
        var (a, b) = (slotA.GridPosition, slotB.GridPosition);
        return (slotA.nextPiece, slotB.nextPiece) switch
        {
            (Powerup, Rainbow or FlyBomb) or (Rainbow or FlyBomb, Powerup) => true,
            (Bomb, Bomb) => HasWorth(a.X - 4, a.Y - 4, b.X + 4, b.Y + 4),
            (Rocket, Rocket) => HasWorthInRows(a.Y, b.Y) || HasWorthInColumns(a.X, b.X),
            (Bomb, Rocket) or (Rocket, Bomb) => HasWorthInRows(a.Y - 1, b.Y + 1) || HasWorthInColumns(a.X - 1, b.X + 1),
            _ => false,
        };
    }

    private bool HasWorthInRows(int top, int bottom) => HasWorth(0, top, BoardWidth - 1, bottom);

    private bool HasWorthInColumns(int left, int right) => HasWorth(left, 0, right, BoardHeight - 1);

    private bool HasWorth(int left, int top, int right, int bottom)
    {
        foreach (var slot in slotGrid)
            if (
                slot is { IsActive: true, FlyBombScore: >= WorthHitting }
                && slot.GridPosition is var (x, y)
                && x >= left
                && x <= right
                && y >= top
                && y <= bottom
            )
                return true;
        return false;
    }
}
