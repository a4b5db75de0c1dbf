/*
 * Covers and locks a rectangle of cells until its collector count is complete, then plays an
 * opening and frees them. SetLinkInfo gives the size, enters the curtain as upper piece of each
 * cell and locks the cells. The inherited counting calls ShowArrival for each piece and Complete
 * at the end, which adds the curtain to the board's actions. Tick then runs the opening by elapsed
 * time and ends in Release, which takes back what SetLinkInfo set up.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>Seals a rectangle of cells from above until it has collected enough of its colour; then it rises.</summary>
public sealed class Curtain : Collector, IGameBoardAction
{
    private const float finishDelayTime = 0.5f;
    private const float textFadeTime = 0.3f;
    private const float baseFinishTime = 0.1f;

    /// <summary>Seconds of the lift for each row beyond the second.</summary>
    private const float finishSpeed = 0.08f;
    private const float ChainTop = 26;
    private const string LiftSound = "b_curtain_pack";

    private readonly CurtainView view = new();
    private readonly CurtainCollect curtainCollect = new();
    private readonly Sprite chain = new("obstacles/curtain_chain") { Repeats = true, Pivot = new(0.5f, 1) };
    private float openingTime;
    private bool isLifting;

    /// <summary>
    /// Both end cells count, hence the added one: from column 2 to column 4 the curtain is 3 wide.
    /// </summary>
    private int sizeX => LastCell.X - GridPosition.X + 1;
    private int sizeY => LastCell.Y - GridPosition.Y + 1;
    /// <summary>
    /// Two rows lift in 0.1 seconds and five in 0.1 + 0.08 * 3 = 0.34. A single row still gives
    /// 0.02, so the division in Tick never meets zero.
    /// </summary>
    private float finishTime => baseFinishTime + finishSpeed * (sizeY - 2);

    public override Vector2 CollectPosition => curtainCollect.WorldPosition;

    protected override string VisualFile => "obstacles/curtain";
    protected override string ClickSound => "b_curtain_click";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/curtain");

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        Children.Insert(0, view);
        Visual.Part("chain").Children.Add([chain, curtainCollect]);
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        curtainCollect.UpdateCount(ClearNum, isInit: true);
        // The size is still one cell here. Colour and size arrive separately through SetColors and
        // SetLinkInfo, so each of them lays the curtain out again.
        LayOut();
    }

    public override void SetColors(IEnumerable<int> colors)
    {
        base.SetColors(colors);
        Stage.Current.Log.Info($"{pieceColorsList.Count}");
        LayOut();
    }

    public override void SetLinkInfo(int[] linkInfo, Grid board)
    {
        base.SetLinkInfo(linkInfo, board);
        foreach (var cell in Cells)
        {
            board[cell].upperPiece = this;
            // Each lock raised here is matched by one decrease in Release; in the editor the cells
            // stay free.
            if (!IsInEditor)
                board[cell].IncreaseEnterAndLeaveLock();
        }
        LayOut();
    }

    private void LayOut()
    {
        const float Cell = GameBoardManager.CellSide;
        view.Build(ColorName, sizeX, sizeY);
        // The curtain's own position is the centre of its first cell, so a width of 3 moves the
        // picture one cell sideways to the middle, and half a cell up leads to the top edge.
        Visual.Position = new((sizeX - 1) * Cell / 2, Cell / 2 - ChainTop);
        curtainCollect.SetColor(ColorIndex);
        // Adding ChainTop cancels the offset of the parent, so the counter hangs 12 below the
        // middle of the curtain. Its Y is negative, and the chain takes the same length to reach
        // it from above.
        curtainCollect.Y = ChainTop - sizeY * Cell / 2 - 12;
        chain.Height = -curtainCollect.Y;
    }

    public override bool CanBeHit(Piece? bottom) => false;

    /// <summary>
    /// Damage never counts; the only progress comes from collected pieces.
    /// </summary>
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;

    protected override void ShowArrival()
    {
        AudioManager.PlayAudio("b_curtain_flyIn");
        curtainCollect.UpdateCount(displayClearNum, isInit: false);
    }

    protected override void Complete()
    {
        openingTime = 0;
        isLifting = false;
        Visual.Play("finish");
        AudioManager.PlayAudio("b_curtain_chain");
        curtainCollect.OnFinish();
        boardManager.AddAction(this);
    }

    /// <summary>The opening: a pause while the chain is pulled, the lift, and the release.</summary>
    public bool Tick()
    {
        openingTime += Stage.Current.Clock.Delta;
        // The number fades from the first step: it is half gone after 0.15 seconds and invisible
        // after 0.3, before the lift begins at 0.5.
        curtainCollect.SetTextAlpha(MathF.Max(0, 1 - openingTime / textFadeTime));
        float liftTime = openingTime - finishDelayTime;
        if (liftTime < 0)
            return true;
        // The flag is still down only in the first step of the lift, so the loop is started once.
        if (!isLifting)
            AudioManager.PlayLoopAudio(LiftSound);
        isLifting = true;
        if (liftTime < finishTime)
        {
            view.Lift(liftTime / finishTime);
            return true;
        }
        Release();
        return false;
    }

    private void Release()
    {
        StopLiftSound();
        AudioManager.PlayAudio("b_curtain_break");
        view.ShowBreak(ColorName);
        foreach (var cell in Cells)
        {
            var slot = boardManager.slotGrid[cell];
            slot.DecreaseEnterAndLeaveLock();
            // Only the curtain's own cell releases the piece itself; the others just give up their
            // position. A curtain of 3 by 2 makes six calls, five of them for the position only.
            boardManager.ReleasePiece(this, cell, releasePositionOnly: cell != GridPosition);
            boardManager.OnTopPieceDestroy(slot);
        }
        // Called once after the loop, when all cells are unlocked, so the board is not updated
        // with the rectangle half open.
        boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
    }

    private void StopLiftSound()
    {
        // Release and OnDestroyed can both get here; lowering the flag makes the second call do
        // nothing.
        if (isLifting)
            AudioManager.StopLoopAudio(LiftSound);
        isLifting = false;
    }

    /// <summary>Stops the sound loop when the level is left during the lift.</summary>
    protected override void OnDestroyed() => StopLiftSound();
}
