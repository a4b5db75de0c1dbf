using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>
/// A saw with a log over several cells. Each damage slides one cell of the log into the saw, which counts when all is cut. Its link
/// row is [x, y, 0, x and y of the log's far end].
/// </summary>
public sealed class Timbersaw : Obstacle, IGameBoardAction
{
    /// <summary>Seconds to cut one cell.</summary>
    private const float slotTime = 0.5f;

    /// <summary>A cell is freed when this share of it is left to cut, in a row and in a column.</summary>
    private const float slotReleasePercentageH = 0.2f;
    private const float slotReleasePercentageV = 0.3f;
    private const string CutSound = "b_WOOD_break2";

    private readonly TimberLog log = new();
    private bool isCutting;
    private float remainTime;

    /// <summary>The next cut sounds when the log is shorter than this many cells.</summary>
    private int audioPos;

    /// <summary>The cells that the log still blocks. <see cref="Piece.ClearNum"/> runs ahead of it while the log slides.</summary>
    public int displayClearNum { get; private set; }

    /// <summary>The step from the saw along the log.</summary>
    public GridPosition headDir { get; private set; }
    public GridPosition headPos => GridPosition + headDir * displayClearNum;
    public bool isHorizontal => headDir.Y == 0;

    public override GridPosition LastCell => headPos;

    protected override HitRule HitRule => HitRule.OncePerDamage;
    protected override string VisualFile => "obstacles/timbersaw";
    protected override string ClickSound => "b_WOOD_click";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/timbersaw");

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        Children.Insert(0, log);
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        isCutting = false;
        displayClearNum = 0;
        log.Build(0);
    }

    public override void SetLinkInfo(int[] linkInfo, Grid board)
    {
        var head = new GridPosition(linkInfo[3], linkInfo[4]);
        headDir = new(Math.Sign(head.X - GridPosition.X), Math.Sign(head.Y - GridPosition.Y));
        ClearNum = DistanceTo(head);
        displayClearNum = ClearNum;
        foreach (var cell in Cells)
            board[cell].SetMiddlePiece(this);
        log.Build(ClearNum);
        Orientation.Point(log, headDir);
    }

    public override int[] GetLinkInfo() => [GridPosition.X, GridPosition.Y, (int)PieceLayer.Piece, headPos.X, headPos.Y];

    public override void PlayClickAnimation()
    {
        if (!isCutting)
            base.PlayClickAnimation();
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (!AcceptsDamage(damage) || ClearNum == 0)
            return false;
        ClearNum--;
        ScoreHit();
        if (isCutting)
            remainTime += slotTime;
        else
            StartCutting();
        return false;
    }

    /// <summary>Cuts one cell, like any other damage.</summary>
    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) => TakeDamage(damage, pieceDestroyCallback);

    private void StartCutting()
    {
        isCutting = true;
        remainTime = slotTime;
        audioPos = ClearNum;
        Visual.Play("start").OnEvent(EmitSawdust);
        Visual.Queue("cut", loop: true).OnEvent(EmitSawdust);
        boardManager.AddAction(this);
        AudioManager.PlayAudio(CutSound);
    }

    private void EmitSawdust(string clipEvent) =>
        boardManager.damageVFXPool.Burst(log.ToWorld(new(GameBoardManager.CellSide / 2, 0)), "sawdust");

    /// <summary>Slides the log. A long step frees every cell that it passes.</summary>
    public bool Tick()
    {
        remainTime = MathF.Max(0, remainTime - Stage.Current.Clock.Delta);
        float length = ClearNum + remainTime / slotTime;
        log.ShowLength(length);
        float releaseShare = isHorizontal ? slotReleasePercentageH : slotReleasePercentageV;
        while (length < displayClearNum - 1 + releaseShare)
            FreeHeadCell();
        if (displayClearNum == 0)
        {
            BreakUp();
            return false;
        }
        if (length < audioPos)
        {
            AudioManager.PlayAudio(CutSound);
            audioPos--;
        }
        if (remainTime == 0)
            StopCutting();
        return isCutting;
    }

    private void FreeHeadCell()
    {
        boardManager.ReleasePiece(this, headPos, releasePositionOnly: true);
        boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
        displayClearNum--;
    }

    private void StopCutting()
    {
        isCutting = false;
        Visual.Play("stop");
        Visual.Queue("idle", loop: true);
    }

    private void BreakUp()
    {
        AudioManager.PlayAudio("b_WOOD_break1");
        boardManager.damageVFXPool.Play(WorldPosition, $"{VisualFile}:boom");
        Collect(() => boardManager.ReleasePiece(this, GridPosition, true));
    }

    // Fly-bombs aim only at cells whose log will still be there, and at the saw only while there is log.

    private int UntargetedHits => ClearNum - SelectedByFlyBomb;

    private bool IsDoneFor(GridPosition cell) => UntargetedHits < Math.Max(1, DistanceTo(cell));

    private int DistanceTo(GridPosition cell) => Math.Abs(cell.X + cell.Y - GridPosition.X - GridPosition.Y);

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        IsDoneFor(targetPosition) ? UnselectableScore
        : UntargetedHits == 1 ? 900
        : 800;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        (priority, int score) =
            IsDoneFor(targetPosition) ? (SlotFlyBombPriority.Unselectable, UnselectableScore)
            : UntargetedHits == 1 ? (SlotFlyBombPriority.High, 800)
            : (SlotFlyBombPriority.Normal, 800);
        return score;
    }

    public override int FlyBombScore_H(bool isLevelTarget, GridPosition targetPosition) =>
        RocketScore(isLevelTarget, targetPosition, isAlongLog: isHorizontal);

    public override int FlyBombScore_V(bool isLevelTarget, GridPosition targetPosition) =>
        RocketScore(isLevelTarget, targetPosition, isAlongLog: !isHorizontal);

    /// <summary>A rocket along the log cuts only once, so all its cells together are worth one hit.</summary>
    private int RocketScore(bool isLevelTarget, GridPosition targetPosition, bool isAlongLog)
    {
        int score = FlyBombScore(isLevelTarget, targetPosition);
        if (score < 0 || !isAlongLog)
            return score;
        return targetPosition == GridPosition ? score - ClearNum : 1;
    }
}
