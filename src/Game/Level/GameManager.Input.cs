using Gemvault.Board;

namespace Gemvault.Level;

// Turns pointer input on the board into clicks and swaps.
public sealed partial class GameManager : IStep
{
    /// <summary>Seconds for which a tap or a swap is buffered while its pieces are landing.</summary>
    private const double InputBufferSeconds = 0.3;

    private CanvasInputSystem? canvasInputSystem;
    private IInputSystem? inputSystem;
    private int muteInput;
    private bool isSubscribed;

    /// <summary>The cell of the last press.</summary>
    private GridPosition downPosition;

    /// <summary>Whether the last press may still become a tap.</summary>
    private bool downMode;

    /// <summary>Whether the last press may still become a swap.</summary>
    private bool dragMode;

    /// <summary>The target cell of the buffered move (the pressed cell for a tap), and when it expires.</summary>
    private (GridPosition Cell, double Until)? bufferedMove;

    /// <summary>The piece that the player holds.</summary>
    private Piece? lifted;

    /// <summary>The next swap is the first of this attempt.</summary>
    private bool startFlag;

    /// <summary>Half the size of the screen, in world units.</summary>
    public float ScreenWidth => canvasInputSystem!.ScreenWidth;
    public float ScreenHeight => canvasInputSystem!.ScreenHeight;

    public Vector2 GetWorldPosition(Vector2 screenPosition) => canvasInputSystem!.GetWorldPosition(screenPosition);

    /// <summary>True while at least one <see cref="MutePlayerInputOnGameBoard"/> is in effect.</summary>
    public bool IsInputMuted => muteInput > 0;

    private static GuideManagerInGame Guide => GuideManagerInGame.Instance;

    /// <summary>True during a level or prop tutorial, which other input may dismiss; false during a powerup tutorial.</summary>
    private static bool IsNonPowerupGuiding => GuideManagerInGame.IsGuiding && !GuideManagerInGame.IsPowerupGuiding;

    /// <summary>Blocks input on the board. Calls nest: each needs its own <see cref="ReceivePlayerInputOnGameBoard"/>.</summary>
    public void MutePlayerInputOnGameBoard()
    {
        muteInput++;
        if (muteInput == 1)
            SetSubscribed(false);
    }

    public void ReceivePlayerInputOnGameBoard()
    {
        muteInput = Math.Max(muteInput - 1, 0);
        if (muteInput == 0)
            SetSubscribed(true);
    }

    private void SetSubscribed(bool subscribe)
    {
        if (inputSystem is null || isSubscribed == subscribe)
            return;
        isSubscribed = subscribe;
        if (subscribe)
        {
            inputSystem.PointerDown += OnPointerDown;
            inputSystem.PointerUp += OnPointerUp;
            inputSystem.PointerDrag += OnPointerDrag;
        }
        else
        {
            inputSystem.PointerDown -= OnPointerDown;
            inputSystem.PointerUp -= OnPointerUp;
            inputSystem.PointerDrag -= OnPointerDrag;
        }
    }

    /// <summary>The piece that the player holds, or else the one that a press at this point would take.</summary>
    public Piece? PieceToGrab(Vector2 worldPoint)
    {
        if (lifted is not null || !isSubscribed || !Board.IsPointerOnBoard(worldPoint, out var cell))
            return lifted;
        bool isAllowed = !GuideManagerInGame.IsGuiding || Guide.GuideDownCheck(cell);
        bool answers = CurrentProp == UsingProp.None ? isAllowed && Board.IsSlotDragable(cell) : Board.IsSlotSelectable(cell);
        return answers ? Board.slotGrid[cell].currentPiece : null;
    }

    public void Step()
    {
        LiftHeldPiece();
        PerformBufferedMove();
    }

    private void LiftHeldPiece()
    {
        bool isHeld = dragMode && isSubscribed && Stage!.Input.Pointer.IsDown && Board.IsSlotDragable(downPosition);
        var held = isHeld ? Board.slotGrid[downPosition].currentPiece : null;
        if (held == lifted)
            return;
        lifted?.SetLifted(false);
        held?.SetLifted(true);
        lifted = held;
    }

    /// <summary>Performs the buffered move once its pieces have landed, or drops it when it expires.</summary>
    private void PerformBufferedMove()
    {
        if (bufferedMove is not { } move)
            return;
        bool isReady = Board.IsSlotDragable(downPosition) && Board.IsSlotSwappable(move.Cell);
        if (!isReady && Stage!.Clock.Time < move.Until)
            return;
        bufferedMove = null;
        if (!isReady || IsInputMuted)
            return;
        if (move.Cell == downPosition)
            Click(move.Cell);
        else
            Swap(move.Cell);
    }

    /// <summary>Buffers a move on pieces that are still landing, so that fast input is not lost. Returns true if it did.</summary>
    private bool TryBufferMove(GridPosition to)
    {
        if (!Board.IsSlotLanding(downPosition) && !Board.IsSlotLanding(to) || !IsFree(downPosition) || !IsFree(to))
            return false;
        bufferedMove = (to, Stage!.Clock.Time + InputBufferSeconds);
        downMode = false;
        dragMode = false;
        return true;

        static bool IsFree(GridPosition cell) => Board.IsSlotSwappable(cell) || Board.IsSlotLanding(cell);
    }

    private void OnPointerDown(object? sender, PointerEventArgs pointer)
    {
        downMode = false;
        dragMode = false;
        bufferedMove = null;
        if (!Board.IsPointerOnBoard(pointer.WorldPosition, out var cell))
        {
            if (GuideManagerInGame.IsGuiding)
                GuideManagerInGame.OnOpOutOfGuide(false);
            else
                MainGameUIManager.OnPointerDownOutOfBoard();
        }
        else if (GuideManagerInGame.IsPowerupGuiding && !Guide.GuideDownCheck(cell))
        {
            GuideManagerInGame.OnOpOutOfGuide(false);
        }
        else
        {
            downPosition = cell;
            bool isLanding = Board.IsSlotLanding(cell);
            downMode = isLanding || Board.IsSlotSelectable(cell);
            dragMode = isLanding || Board.IsSlotDragable(cell);
        }
    }

    private void OnPointerUp(object? sender, PointerEventArgs pointer)
    {
        if (!downMode || !Board.IsPointerOnBoard(pointer.WorldPosition, out var cell) || cell != downPosition)
            return;
        if (TryBufferMove(cell) || !Board.IsSlotSelectable(cell))
            return;
        Click(cell);
        downMode = false;
        dragMode = false;
    }

    private void Click(GridPosition cell)
    {
        if (TryAcceptMove(cell))
            Board.QueueClick(cell);
        else if (IsNonPowerupGuiding)
            GuideManagerInGame.OnOpOutOfGuide(false);
    }

    /// <summary>A drag becomes a swap as soon as the pointer is over a neighbour that can be swapped.</summary>
    private void OnPointerDrag(object? sender, PointerEventArgs pointer)
    {
        if (!dragMode)
            return;
        bool isOnBoard = Board.IsPointerOnBoard(pointer.WorldPosition, out var cell);
        bool isBeside = GridMath.IsPositionDiagonal(downPosition, cell);
        if (isOnBoard && isBeside && TryBufferMove(cell))
            return;
        bool isNeighbour = isBeside && Board.IsSlotSwappable(downPosition);
        if (isOnBoard && !isNeighbour)
            return;

        if (isOnBoard && Board.IsSlotSwappable(cell))
            Swap(cell);
        else if (IsNonPowerupGuiding)
            GuideManagerInGame.OnOpOutOfGuide(false);
        else if (isNeighbour && (!isOnBoard || Board.IsSlotBlockDrag(cell)))
            Board.OnDragBlocked(downPosition, cell);
        else
            return;
        downMode = false;
        dragMode = false;
    }

    private void Swap(GridPosition cell)
    {
        if (TryAcceptMove(cell))
        {
            Board.QueueSwap(downPosition, cell);
            if (startFlag)
                LevelAnalytics.LogStart();
            startFlag = false;
        }
        else if (IsNonPowerupGuiding)
            GuideManagerInGame.OnOpOutOfGuide(false);
        else
            Board.OnDragBlocked(downPosition, cell);
    }

    /// <summary>Accepts any move outside a tutorial. In a tutorial it accepts only the taught move, and ends the tutorial.</summary>
    private bool TryAcceptMove(GridPosition cell)
    {
        if (!GuideManagerInGame.IsGuiding)
            return true;
        if (!Guide.GuideMoveCheck(downPosition, cell))
            return false;
        Guide.OverGuide(false);
        return true;
    }
}
