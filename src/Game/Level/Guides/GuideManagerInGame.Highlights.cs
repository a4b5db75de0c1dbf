using Gemvault.Board;

namespace Gemvault.Level;

// What a lesson lifts out of the dark: the whole board, or some cells as one field with round corners, and the pieces on them.
public sealed partial class GuideManagerInGame
{
    /// <summary>Corners of a cell in the order of their bits, each between its first side and the next: right top, right bottom, left bottom, left top.</summary>
    private static readonly GridPosition[] sides = [GridPosition.Up, GridPosition.Right, GridPosition.Down, GridPosition.Left];

    /// <summary>How to put back what still shines while the dark goes.</summary>
    private readonly List<Action> highlights = [];

    private void SetSortingGroup()
    {
        var lesson = curGuideData!;
        MainGameUIManager.LiftHelper(lesson.highLightCharacter);
        if (lesson.highLightBoard)
        {
            MainGameUIManager.LiftBoard(true);
            return;
        }
        HashSet<GridPosition> field = [.. CellsOf(lesson.highLightSlots).Select(slot => slot.GridPosition)];
        foreach (var cell in field)
        {
            var (joints, bends) = CornersOf(cell, field);
            Board.slotGrid[cell].SetGuideMode(joints, bends);
            highlights.Add(Board.slotGrid[cell].LeaveGuideMode);
        }
        foreach (var slot in CellsOf(lesson.highLightPieces))
            Lift(slot.nextPiece);
        foreach (var slot in CellsOf(lesson.highLightBottomPieces))
            Lift(slot.bottomPiece);
        foreach (var slot in CellsOf(lesson.highLightUpperPieces))
            Lift(slot.upperPiece);
    }

    private void ResetSortingGroup()
    {
        MainGameUIManager.LiftHelper(false);
        MainGameUIManager.LiftBoard(false);
    }

    /// <summary>The codes of the corners at which the field goes on beside a cell, and of those round which it bends.</summary>
    public static (int Joints, int Bends) CornersOf(GridPosition cell, IReadOnlySet<GridPosition> field)
    {
        var (joints, bends) = (0, 0);
        for (int i = 0; i < 4; i++)
        {
            var (side, next) = (sides[i], sides[(i + 1) % 4]);
            bool goesOn = field.Contains(cell + side),
                alsoNext = field.Contains(cell + next);
            if (goesOn || alsoNext)
                joints |= 1 << i;
            if (goesOn && alsoNext && !field.Contains(cell + side + next))
                bends |= 1 << i;
        }
        return (joints, bends);
    }

    /// <summary>The cells of rectangles that are given by two corners each.</summary>
    private static IEnumerable<Slot> CellsOf(GridPosition[] corners) =>
        from pair in corners.Chunk(2)
        where pair.Length == 2
        from x in Between(pair[0].X, pair[1].X)
        from y in Between(pair[0].Y, pair[1].Y)
        where GridMath.IsPositionOnBoard(Board.slotGrid, new(x, y))
        select Board.slotGrid[x, y];

    private static IEnumerable<int> Between(int a, int b) => Enumerable.Range(Math.Min(a, b), Math.Abs(a - b) + 1);

    private void Lift(Piece? piece)
    {
        if (piece is null)
            return;
        int life = piece.Generation;
        piece.SetGuideMode();
        highlights.Add(() =>
        {
            if (piece.Generation == life)
                piece.LeaveGuideMode();
        });
    }

    private void LetGoOfHighlights()
    {
        highlights.ForEach(putBack => putBack());
        highlights.Clear();
    }

    /// <summary>The dark over everything that the lesson is not about.</summary>
    private sealed class MaskSprite : Sprite
    {
        public MaskSprite()
            : base("") =>
            (Fill, Tint, Layer, Order, Alpha, IsActive) = (
                Vector2.Zero,
                Interface.Theme.Night.Fade(Darkness),
                Engine.Layer.GuideLayer,
                BehindAll,
                0,
                false
            );

        public void Show(bool catchesPresses)
        {
            // What can't be seen at all can't be felt either.
            (IsActive, IsTouchable, Alpha) = (true, catchesPresses, MathF.Max(Alpha, 0.01f));
            Stage!.Tweens.Kill(this);
            this.FadeTo(1, MaskSeconds);
        }

        public void Hide(Action? then = null)
        {
            IsTouchable = false;
            Stage!.Tweens.Kill(this);
            this.FadeTo(0, BrightSeconds)
                .OnEnd(() =>
                {
                    IsActive = false;
                    then?.Invoke();
                });
        }
    }
}
