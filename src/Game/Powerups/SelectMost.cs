using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>Target selection for a fly-bomb with a load: the cell whose row, column or square has the highest total score.</summary>
public sealed class SelectMost(GameBoardManager board) : FlyBombSelectStrategy(board)
{
    /// <summary>What the load will clear.</summary>
    public enum SelectType
    {
        Row,
        Column,
        Square,
    }

    public SelectType Type { get; set; }

    public override Slot? SelectTarget(GridPosition startPosition)
    {
        UpdateSlotScore(
            Type switch
            {
                SelectType.Row => FlyBombScoreMode.Rocket_H,
                SelectType.Column => FlyBombScoreMode.Rocket_V,
                _ => FlyBombScoreMode.Single,
            }
        );
        List<Slot> best = [];
        int highest = Worthless;
        for (int x = 0; x < Board.BoardWidth; x++)
        for (int y = 0; y < Board.BoardHeight; y++)
        {
            var slot = Board.slotGrid[x, y];
            int value = slot.IsActive ? ValueOf(slot) : Piece.UnselectableScore;
            if (value > highest)
            {
                best.Clear();
                highest = value;
            }
            if (value == highest && value > Worthless)
                best.Add(slot);
        }
        Slot[] far = [.. best.Where(slot => IsFar(slot, startPosition))];
        return PickOne(far.Length > 0 ? far : best);
    }

    private int ValueOf(Slot slot)
    {
        if (slot.FlyBombScore < 1)
            return slot.FlyBombScore;
        var (x, y) = (slot.GridPosition.X, slot.GridPosition.Y);
        return Type switch
        {
            SelectType.Row => Sum(0, y, Board.BoardWidth, 1),
            SelectType.Column => Sum(x, 0, 1, Board.BoardHeight),
            _ => Sum(x - 2, y - 2, 5, 5),
        };
    }

    private int Sum(int left, int top, int width, int height)
    {
        int sum = 0;
        for (int x = left; x < left + width; x++)
        for (int y = top; y < top + height; y++)
            if (GridMath.IsPositionOnBoard(Board.slotGrid, new(x, y), out var slot) && slot.FlyBombScore >= Selectable)
                sum += slot.FlyBombScore;
        return sum;
    }
}
