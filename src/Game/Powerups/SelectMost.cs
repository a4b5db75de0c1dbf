using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Powerups;

/// <summary>Target selection for a fly-bomb with a load: the cell whose row, column or square has the highest total score.</summary>
public sealed class SelectMost(GameBoardManager board) : FlyBombSelectStrategy(board), IDisposable
{
    /// <summary>What the load will clear.</summary>
    public enum SelectType
    {
        Undefined,
        Row,
        Column,
        Square,
    }

    private SelectType _type;

    /// <summary>Sets the area for the next selection only.</summary>
    public void SetSelectType(SelectType type) => _type = type;

    public void Dispose() => _type = SelectType.Undefined;

    /// <summary>The cell for a fly-bomb that starts here; null when there is none.</summary>
    public Slot? SelectTargetTest(GridPosition startPosition, int lowPriorityRange)
    {
        var type = TakeType();
        UpdateSlotScore(
            type switch
            {
                SelectType.Row => FlyBombScoreMode.Rocket_H,
                SelectType.Column => FlyBombScoreMode.Rocket_V,
                _ => FlyBombScoreMode.Single,
            }
        );
        return PickBest(
            startPosition,
            lowPriorityRange,
            slot => slot.FlyBombScore < 1 ? slot.FlyBombScore : AreaOf(slot, type).Sum(ScoreOf)
        );

        static int ScoreOf(Slot slot) => slot.FlyBombScore >= Selectable ? slot.FlyBombScore : 0;
    }

    /// <summary>A goal piece from the area that holds most of them, or else any free basic piece.</summary>
    public override Piece? SelectTarget(Vector2 flyBombActionWorldPosition)
    {
        var type = TakeType();
        var goals = GameManager.LevelTarget.GetRemainTargetPiecesId();
        Piece[] candidates = [.. type == SelectType.Square ? CentersOfFullestSquares() : PiecesOfFullestLine()];
        return candidates.Length > 0 ? Stage.Current.Random.Pick(candidates) : SelectRandomBasicPiece(1).FirstOrDefault();

        IEnumerable<Piece> PiecesOfFullestLine()
        {
            var firstCells = Board.slotGrid.Where(slot => (type == SelectType.Row ? slot.GridPosition.X : slot.GridPosition.Y) == 0);
            return AreaOf(firstCells.MaxBy(CountAround)!, type).SelectMany(CountedIn);
        }

        IEnumerable<Piece> CentersOfFullestSquares()
        {
            var fullest = Board.slotGrid.Where(slot => CountedIn(slot).Any()).GroupBy(CountAround).MaxBy(group => group.Key);
            return fullest?.Select(slot => CountedIn(slot).First()) ?? [];
        }

        int CountAround(Slot slot) => AreaOf(slot, type).SelectMany(CountedIn).Count();

        IEnumerable<Piece> CountedIn(Slot slot) => Uncovered(slot).Where(piece => goals.Contains(piece.id) && !piece.SelectedToReplace);
    }

    private static IEnumerable<Piece> Uncovered(Slot slot)
    {
        if (slot.upperPiece is { } cover)
        {
            yield return cover;
            yield break;
        }
        if (slot.bottomPiece is { } bottom && Constants.BottomPieceIds.Contains(bottom.id))
            yield return bottom;
        if (slot.nextPiece is { } piece)
            yield return piece;
    }

    private SelectType TakeType()
    {
        var type = _type;
        if (type == SelectType.Undefined)
            throw new InvalidOperationException("Call SetSelectType(SelectType type) before to specify which area you want to serach for");
        Dispose();
        return type;
    }

    /// <summary>The active cells of the row, the column or the 5 × 5 square of a cell.</summary>
    private IEnumerable<Slot> AreaOf(Slot center, SelectType type)
    {
        var (column, row) = center.GridPosition;
        var (left, top, width, height) = type switch
        {
            SelectType.Row => (0, row, Board.BoardWidth, 1),
            SelectType.Column => (column, 0, 1, Board.BoardHeight),
            _ => (column - 2, row - 2, 5, 5),
        };
        for (int x = left; x < left + width; x++)
        for (int y = top; y < top + height; y++)
            if (GridMath.IsPositionOnBoard(Board.slotGrid, new(x, y), out var slot))
                yield return slot;
    }
}
