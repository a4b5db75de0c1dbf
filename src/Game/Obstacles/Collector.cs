using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>
/// An obstacle that damage cannot harm: it catches cleared pieces of its colour until it has as many as its hits. Its link row is
/// [x, y, layer, x and y of its <see cref="LastCell"/>].
/// </summary>
public abstract class Collector : Obstacle
{
    private static readonly string[] colorNames = ["red", "yellow", "blue", "green", "purple"];

    private GridPosition reach;
    private int collectingCount;
    private bool isComplete;

    /// <summary>The pieces that have still to arrive.</summary>
    public int displayClearNum { get; private set; }

    /// <summary>The index of its colour.</summary>
    public int ColorIndex => pieceColorsList.FirstOrDefault();

    protected string ColorName => colorNames[ColorIndex];

    public override GridPosition LastCell => GridPosition + reach;
    public override GridPosition OrderIconPosition => LastCell;

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        reach = GridPosition.Zero;
        collectingCount = 0;
        displayClearNum = ClearNum;
        isComplete = false;
    }

    public override void SetLinkInfo(int[] linkInfo, Grid board) => SetLastCell(new(linkInfo[3], linkInfo[4]));

    protected void SetLastCell(GridPosition cell) => reach = cell - GridPosition;

    public override int[] GetLinkInfo() => [GridPosition.X, GridPosition.Y, (int)PieceLayer, LastCell.X, LastCell.Y];

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) => false;

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) => UnselectableScore;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority = SlotFlyBombPriority.Unselectable;
        return UnselectableScore;
    }

    public override bool CollectCheck(int pieceID) => collectingCount < displayClearNum && CollectCheck2(pieceID);

    public override bool CollectCheck2(int pieceID)
    {
        // During the payout a complete collector stays in the board's list.
        if (isComplete || pieceID != ColorIndex + 1)
            return false;
        collectingCount++;
        return true;
    }

    public override bool CollectFinishCheck() => collectingCount >= displayClearNum;

    public override void Collect()
    {
        collectingCount--;
        displayClearNum = Math.Max(0, displayClearNum - 1);
        if (CanPlayTapFeedback)
        {
            Visual.Play("collect");
            Visual.Queue("idle", loop: true);
        }
        ShowArrival();
        isComplete = collectingCount == 0 && displayClearNum == 0;
        if (isComplete)
            Complete();
    }

    /// <summary>Called when a piece has arrived and was counted.</summary>
    protected abstract void ShowArrival();

    /// <summary>Called once, when it has all its pieces and no more are on their way.</summary>
    protected abstract void Complete();
}
