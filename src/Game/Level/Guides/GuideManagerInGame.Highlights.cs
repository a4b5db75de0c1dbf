using Gemvault.Board;

namespace Gemvault.Level;

// What a tutorial draws above its mask: the whole board, or a region of cells with rounded corners and the pieces on them.
public sealed partial class GuideManagerInGame
{
    /// <summary>
    /// Corner i of a cell lies between side i and the next. The corner bits are: top right, bottom right, bottom left, top left.
    /// </summary>
    private static readonly GridPosition[] sides = [GridPosition.Up, GridPosition.Right, GridPosition.Down, GridPosition.Left];

    /// <summary>The actions that undo the current highlights; they run after the mask has faded out.</summary>
    private readonly List<Action> highlights = [];

    private void SetSortingGroup()
    {
        var tutorial = curGuideData!;
        MainGameUIManager.HighlightHelper(tutorial.highLightCharacter);
        if (tutorial.highLightBoard)
        {
            MainGameUIManager.HighlightBoard(true);
            return;
        }
        HashSet<GridPosition> region = [.. CellsOf(tutorial.highLightSlots).Select(slot => slot.GridPosition)];
        foreach (var cell in region)
        {
            var (joints, bends) = CornersOf(cell, region);
            Board.slotGrid[cell].SetGuideMode(joints, bends);
            highlights.Add(Board.slotGrid[cell].LeaveGuideMode);
        }
        foreach (var slot in CellsOf(tutorial.highLightPieces))
            Highlight(slot.nextPiece);
        foreach (var slot in CellsOf(tutorial.highLightBottomPieces))
            Highlight(slot.bottomPiece);
        foreach (var slot in CellsOf(tutorial.highLightUpperPieces))
            Highlight(slot.upperPiece);
    }

    private void ResetSortingGroup()
    {
        MainGameUIManager.HighlightHelper(false);
        MainGameUIManager.HighlightBoard(false);
    }

    /// <summary>
    /// Two corner bit masks of a cell: where it joins a neighbour of the region, and where the region has an inner corner.
    /// </summary>
    public static (int Joints, int Bends) CornersOf(GridPosition cell, IReadOnlySet<GridPosition> region)
    {
        int joints = 0;
        int bends = 0;
        for (int i = 0; i < 4; i++)
        {
            var side = sides[i];
            var next = sides[(i + 1) % 4];
            bool hasSide = region.Contains(cell + side);
            bool hasNext = region.Contains(cell + next);
            if (hasSide || hasNext)
                joints |= 1 << i;
            if (hasSide && hasNext && !region.Contains(cell + side + next))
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

    private void Highlight(Piece? piece)
    {
        if (piece is null)
            return;
        int generation = piece.Generation;
        piece.SetGuideMode();
        highlights.Add(() =>
        {
            if (piece.Generation == generation)
                piece.LeaveGuideMode();
        });
    }

    private void ClearHighlights()
    {
        highlights.ForEach(undo => undo());
        highlights.Clear();
    }

    /// <summary>Dims everything that the tutorial does not highlight.</summary>
    private sealed class MaskSprite : Sprite
    {
        public MaskSprite()
            : base("")
        {
            Fill = Vector2.Zero;
            Tint = Interface.Theme.DarkNavy.WithAlpha(MaskAlpha);
            Layer = Engine.Layer.GuideLayer;
            Order = BehindAll;
            Alpha = 0;
            IsActive = false;
        }

        public void Show(bool catchesPresses)
        {
            // A fully transparent node receives no input.
            IsActive = true;
            IsTouchable = catchesPresses;
            Alpha = MathF.Max(Alpha, 0.01f);
            Stage!.Tweens.Kill(this);
            this.FadeTo(1, MaskFadeInSeconds);
        }

        public void Hide(Action? then = null)
        {
            IsTouchable = false;
            Stage!.Tweens.Kill(this);
            this.FadeTo(0, MaskFadeOutSeconds)
                .Ease(Ease.InOutSine)
                .OnEnd(() =>
                {
                    IsActive = false;
                    then?.Invoke();
                });
        }
    }
}
