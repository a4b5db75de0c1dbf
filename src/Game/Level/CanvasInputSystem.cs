using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>Pointer events over the board.</summary>
public interface IInputSystem
{
    event EventHandler<PointerEventArgs>? PointerDown;
    event EventHandler<PointerEventArgs>? PointerDrag;
    event EventHandler<PointerEventArgs>? PointerUp;
}

/// <param name="WorldPosition">The pointer's position in world coordinates.</param>
/// <param name="Button">0 left, 1 right, 2 middle.</param>
public sealed record PointerEventArgs(Vector2 WorldPosition, int Button);

/// <summary>Receives the pointer input that no button takes. Events are not buffered: without a subscriber they are dropped.</summary>
public sealed class CanvasInputSystem : Node, IInputSystem
{
    public CanvasInputSystem()
    {
        Fill = Vector2.Zero;
        IsTouchable = true;
        IsDraggable = true;
    }

    public event EventHandler<PointerEventArgs>? PointerDown;
    public event EventHandler<PointerEventArgs>? PointerDrag;
    public event EventHandler<PointerEventArgs>? PointerUp;

    /// <summary>Half the size of the screen, in world units.</summary>
    public float ScreenWidth => Stage!.Screen.Size.X / 2 / GameBoardManager.WorldUnit;
    public float ScreenHeight => Stage!.Screen.Size.Y / 2 / GameBoardManager.WorldUnit;

    protected override Node? HoverTarget(Vector2 position) => Stage!.Find<GameManager>()?.PieceToGrab(position);

    /// <summary>Converts a position in window pixels.</summary>
    public Vector2 GetWorldPosition(Vector2 screenPosition) => Stage!.Screen.FromWindow(screenPosition);

    protected override void OnPointerDown(Pointer pointer) => Raise(PointerDown, pointer);

    protected override void OnDrag(Pointer pointer) => Raise(PointerDrag, pointer);

    protected override void OnPointerUp(Pointer pointer) => Raise(PointerUp, pointer);

    private void Raise(EventHandler<PointerEventArgs>? handlers, Pointer pointer) =>
        handlers?.Invoke(this, new PointerEventArgs(pointer.Position, pointer.Button));
}
