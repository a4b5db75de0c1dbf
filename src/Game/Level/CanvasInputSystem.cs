using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>What a pointer does over the board.</summary>
public interface IInputSystem
{
    event EventHandler<PointerEventArgs>? PointerDown,
        PointerDrag,
        PointerUp;
}

/// <param name="WorldPosition">Where on the stage.</param>
/// <param name="Button">0 left, 1 right, 2 middle.</param>
public sealed record PointerEventArgs(Vector2 WorldPosition, int Button);

/// <summary>Feels the pointer wherever no button lies in front. While nobody listens, presses are lost and not kept.</summary>
public sealed class CanvasInputSystem : Node, IInputSystem
{
    public CanvasInputSystem() => (Fill, IsTouchable, IsDraggable) = (Vector2.Zero, true, true);

    public event EventHandler<PointerEventArgs>? PointerDown,
        PointerDrag,
        PointerUp;

    /// <summary>Half the size of the screen, in world units.</summary>
    public float ScreenWidth => Stage!.Screen.Size.X / 2 / GameBoardManager.WorldUnit;
    public float ScreenHeight => Stage!.Screen.Size.Y / 2 / GameBoardManager.WorldUnit;

    protected override void OnPointerDown(Pointer pointer) => Raise(PointerDown, pointer);

    protected override void OnDrag(Pointer pointer) => Raise(PointerDrag, pointer);

    protected override void OnPointerUp(Pointer pointer) => Raise(PointerUp, pointer);

    private void Raise(EventHandler<PointerEventArgs>? listeners, Pointer pointer) =>
        listeners?.Invoke(this, new PointerEventArgs(pointer.Position, pointer.Button));
}
