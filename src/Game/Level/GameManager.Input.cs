using Gemvault.Board;

namespace Gemvault.Level;

// What the player's hand does on the board.
public sealed partial class GameManager : IStep
{
    /// <summary>Seconds for which a tap or a swap waits for pieces that are just landing.</summary>
    private const double Patience = 0.3;

    private CanvasInputSystem? canvasInputSystem;
    private IInputSystem? inputSystem;
    private int muteInput;
    private bool isListening;

    /// <summary>The cell of the last press, and whether that may still become a tap or a swap.</summary>
    private GridPosition downPosition;
    private bool downMode,
        dragMode;

    /// <summary>Where the pressed piece is to go as soon as it can; its own cell for a tap.</summary>
    private (GridPosition Cell, double Until)? goal;

    /// <summary>The next swap is the first of this try.</summary>
    private bool startFlag;

    /// <summary>Half the size of the screen, in world units: things that fly in begin there.</summary>
    public float ScreenWidth => canvasInputSystem!.ScreenWidth;
    public float ScreenHeight => canvasInputSystem!.ScreenHeight;

    /// <summary>True while somebody keeps the player's hands off the board.</summary>
    public bool IsInputMuted => muteInput > 0;

    private static GuideManagerInGame Guide => GuideManagerInGame.Instance;

    /// <summary>A lesson that ends when the player does something else. One about a powerup holds him instead.</summary>
    private static bool IsGuideLeft => GuideManagerInGame.IsGuiding && !GuideManagerInGame.IsPowerupGuiding;

    /// <summary>Keeps the player's hands off the board until everybody who has done so lets them back.</summary>
    public void MutePlayerInputOnGameBoard()
    {
        if (muteInput++ == 0)
            Listen(false);
    }

    public void ReceivePlayerInputOnGameBoard()
    {
        muteInput = Math.Max(muteInput - 1, 0);
        if (muteInput == 0)
            Listen(true);
    }

    private void Listen(bool listen)
    {
        if (inputSystem is null || isListening == listen)
            return;
        isListening = listen;
        if (listen)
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

    /// <summary>Does what the hand wanted a little early.</summary>
    public void Step()
    {
        if (goal is not { } wanted)
            return;
        bool isReady = Board.IsSlotDragable(downPosition) && Board.IsSlotSwappable(wanted.Cell);
        if (!isReady && Stage!.Clock.Time < wanted.Until)
            return;
        goal = null;
        if (!isReady || IsInputMuted)
            return;
        if (wanted.Cell == downPosition)
            Click(wanted.Cell);
        else
            Swap(wanted.Cell);
    }

    /// <summary>A hand is quicker than the eye: what it does with pieces that are just landing waits for them, but not for long.</summary>
    private bool ComesEarly(GridPosition to)
    {
        if (!Board.IsSlotLanding(downPosition) && !Board.IsSlotLanding(to) || !IsFree(downPosition) || !IsFree(to))
            return false;
        goal = (to, Stage!.Clock.Time + Patience);
        downMode = dragMode = false;
        return true;

        static bool IsFree(GridPosition cell) => Board.IsSlotSwappable(cell) || Board.IsSlotLanding(cell);
    }

    private void OnPointerDown(object? sender, PointerEventArgs pointer)
    {
        downMode = dragMode = false;
        goal = null;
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
            (downMode, dragMode) = (isLanding || Board.IsSlotSelectable(cell), isLanding || Board.IsSlotDragable(cell));
            if (downMode || dragMode)
                Board.slotGrid[cell].currentPiece?.Press();
        }
    }

    private void OnPointerUp(object? sender, PointerEventArgs pointer)
    {
        if (
            !downMode
            || !Board.IsPointerOnBoard(pointer.WorldPosition, out var cell)
            || cell != downPosition
            || ComesEarly(cell)
            || !Board.IsSlotSelectable(cell)
        )
            return;
        Click(cell);
        downMode = dragMode = false;
    }

    private void Click(GridPosition cell)
    {
        if (IsTaught(cell))
            Board.QueueClick(cell);
        else if (IsGuideLeft)
            GuideManagerInGame.OnOpOutOfGuide(false);
    }

    /// <summary>A drag becomes a swap as soon as the pointer is over a neighbour that can be swapped.</summary>
    private void OnPointerDrag(object? sender, PointerEventArgs pointer)
    {
        if (!dragMode)
            return;
        bool isOnBoard = Board.IsPointerOnBoard(pointer.WorldPosition, out var cell);
        bool isBeside = GridMath.IsPositionDiagonal(downPosition, cell);
        if (isOnBoard && isBeside && ComesEarly(cell))
            return;
        bool isNeighbour = isBeside && Board.IsSlotSwappable(downPosition);
        if (isOnBoard && !isNeighbour)
            return;

        if (isOnBoard && Board.IsSlotSwappable(cell))
            Swap(cell);
        else if (IsGuideLeft)
            GuideManagerInGame.OnOpOutOfGuide(false);
        else if (isNeighbour && (!isOnBoard || Board.IsSlotBlockDrag(cell)))
            Board.OnDragBlocked(downPosition, cell);
        else
            return;
        downMode = dragMode = false;
    }

    private void Swap(GridPosition cell)
    {
        if (IsTaught(cell))
        {
            Board.QueueSwap(downPosition, cell);
            if (startFlag)
                LevelReport.Start();
            startFlag = false;
        }
        else if (IsGuideLeft)
            GuideManagerInGame.OnOpOutOfGuide(false);
        else
            Board.OnDragBlocked(downPosition, cell);
    }

    /// <summary>Any move is good while no lesson runs. In a lesson only the one that is taught, and that ends it.</summary>
    private bool IsTaught(GridPosition cell)
    {
        if (!GuideManagerInGame.IsGuiding)
            return true;
        if (!Guide.GuideMoveCheck(downPosition, cell))
            return false;
        Guide.OverGuide(false);
        return true;
    }
}
