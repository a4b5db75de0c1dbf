using Gemvault.Board;

namespace Gemvault.Level;

// What the player's hand does on the board.
public sealed partial class GameManager
{
    private IInputSystem? inputSystem;
    private int muteInput;
    private bool isListening;

    /// <summary>The cell of the last press, and whether that may still become a tap or a swap.</summary>
    private GridPosition downPosition;
    private bool downMode, dragMode;

    /// <summary>True while somebody keeps the player's hands off the board.</summary>
    public bool IsInputMuted => muteInput > 0;

    /// <summary>Keeps the player's hands off the board until everybody who has done so lets them back.</summary>
    public void MutePlayerInputOnGameBoard()
    {
        if (muteInput++ == 0) Listen(false);
    }

    public void ReceivePlayerInputOnGameBoard()
    {
        muteInput = Math.Max(muteInput - 1, 0);
        if (muteInput == 0) Listen(true);
    }

    private void Listen(bool listen)
    {
        if (inputSystem is null || isListening == listen) return;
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

    private void OnPointerDown(object? sender, PointerEventArgs pointer)
    {
        downMode = dragMode = false;
        if (!Board.IsPointerOnBoard(pointer.WorldPosition, out var cell))
        {
            MainGameUIManager.OnPointerDownOutOfBoard();
            return;
        }
        downPosition = cell;
        (downMode, dragMode) = (Board.IsSlotSelectable(cell), Board.IsSlotDragable(cell));
    }

    private void OnPointerUp(object? sender, PointerEventArgs pointer)
    {
        if (!downMode || !Board.IsPointerOnBoard(pointer.WorldPosition, out var cell) || cell != downPosition || !Board.IsSlotSelectable(cell)) return;
        Board.QueueClick(cell);
        downMode = dragMode = false;
    }

    /// <summary>A drag becomes a swap as soon as the pointer is over a neighbour.</summary>
    private void OnPointerDrag(object? sender, PointerEventArgs pointer)
    {
        if (!dragMode) return;
        bool isOnBoard = Board.IsPointerOnBoard(pointer.WorldPosition, out var cell);
        if (!GridMath.IsPositionDiagonal(downPosition, cell) || !Board.IsSlotSwappable(downPosition)) return;
        if (isOnBoard && Board.IsSlotSwappable(cell)) Board.QueueSwap(downPosition, cell);
        else if (!isOnBoard || Board.IsSlotBlockDrag(cell)) Board.OnDragBlocked(downPosition, cell);
        else return;
        downMode = dragMode = false;
    }
}
