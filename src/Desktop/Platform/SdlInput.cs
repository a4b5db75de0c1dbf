/*
 * Turns SDL events into the engine's InputEvents. SDL calls the static OnEvent, which finds the
 * object through a GCHandle and passes the event to the instance method; that one fills the queue,
 * and SendTo empties it into the stage. Mouse moves wait in mousePosition and hasMoved until
 * FlushMove queues them. Only one mouse button counts at a time, the one in heldButton.
 * Full-screen keys bypass the queue and are fetched with TakeFullScreenRequest.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Queues SDL's mouse, keyboard and window events, so that none is lost between two frames.</summary>
public sealed unsafe class SdlInput : IDisposable
{
    /// <summary>
    /// Covers the bits of the left and the right Alt key, so a test for != 0 accepts either.
    /// </summary>
    private const ushort Alt = 0x300;
    private const int F11 = 68;
    private const int Enter = 40;

    private readonly Queue<InputEvent> queue = new();
    /// <summary>
    /// Keeps this object alive while SDL holds a pointer to it, so it is not collected before
    /// Dispose.
    /// </summary>
    private GCHandle self;
    /// <summary>
    /// SDL's number of the pressed button; 0 means none.
    /// </summary>
    private byte heldButton;
    private Vector2 mousePosition;
    private bool hasMoved;
    private bool isFullScreenRequested;

    public SdlInput()
    {
        self = GCHandle.Alloc(this);
        Sdl.AddEventWatch(&OnEvent, GCHandle.ToIntPtr(self));
    }

    public bool IsMinimized { get; private set; }

    /// <summary>Returns true once after F11 or Alt+Enter was pressed.</summary>
    public bool TakeFullScreenRequest()
    {
        bool wasRequested = isFullScreenRequested;
        isFullScreenRequested = false;
        return wasRequested;
    }

    /// <summary>Sends the queued events to the stage, in interface units.</summary>
    public void SendTo(Stage stage)
    {
        // A move with no other event after it is still waiting outside the queue.
        FlushMove();
        while (queue.TryDequeue(out var next))
            if (next.Kind == InputKind.Move)
                stage.Input.SendMove(stage.Screen.FromWindow(next.Position));
            else
                stage.Input.Send(
                    next.Kind is InputKind.Down or InputKind.Up ? next with { Position = stage.Screen.FromWindow(next.Position) } : next
                );
    }

    public void Dispose()
    {
        // The watch goes first: a later event would otherwise look up a handle that is already
        // freed.
        Sdl.RemoveEventWatch(&OnEvent, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly]
    private static int OnEvent(nint data, Sdl.Event* sdlEvent)
    {
        if (GCHandle.FromIntPtr(data).Target is SdlInput input)
            input.OnEvent(*sdlEvent);
        // SDL ignores what a watch returns.
        return 0;
    }

    private void OnEvent(in Sdl.Event sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case Sdl.EventType.Motion:
                mousePosition = new(sdlEvent.X, sdlEvent.Y);
                hasMoved = true;
                break;
            // While one button is held, others are ignored. Left down, right down, right up, left
            // up gives one Down and one Up, both for the left button.
            case Sdl.EventType.ButtonDown when heldButton == 0:
                heldButton = sdlEvent.Button;
                Add(new InputEvent(InputKind.Down, new(sdlEvent.X, sdlEvent.Y), ButtonOf(heldButton)));
                break;
            // After a Cancel heldButton is 0, so the late release of that button queues nothing.
            case Sdl.EventType.ButtonUp when heldButton == sdlEvent.Button:
                heldButton = 0;
                Add(new InputEvent(InputKind.Up, new(sdlEvent.X, sdlEvent.Y)));
                break;
            case Sdl.EventType.Wheel:
                Add(new InputEvent(InputKind.Wheel, new(sdlEvent.WheelX, sdlEvent.WheelY)));
                break;
            // Must stand before the general key case, or Alt+Enter would also reach the game as a
            // press of Enter.
            case Sdl.EventType.KeyDown when sdlEvent.Scancode == F11 || sdlEvent.Scancode == Enter && (sdlEvent.Modifiers & Alt) != 0:
                // Repeats of a held key don't count, or the window would switch back and forth.
                isFullScreenRequested |= sdlEvent.Repeat == 0;
                break;
            case Sdl.EventType.KeyDown or Sdl.EventType.KeyUp:
                // Keys that the game doesn't use give null and are dropped.
                if (KeyOf(sdlEvent.Scancode) is { } key)
                    Add(new InputEvent(sdlEvent.Type == Sdl.EventType.KeyDown ? InputKind.KeyDown : InputKind.KeyUp, Key: key));
                break;
            case Sdl.EventType.Text:
                // Sends one event per UTF-16 unit, so an emoji outside the basic plane arrives as
                // two events.
                fixed (byte* text = sdlEvent.Text)
                    foreach (char letter in Encoding.UTF8.GetString(MemoryMarshal.CreateReadOnlySpanFromNullTerminated(text)))
                        Add(new InputEvent(InputKind.Text, Character: letter));
                break;
            case Sdl.EventType.Window:
                OnWindowEvent(sdlEvent.Window);
                break;
        }
    }

    private void OnWindowEvent(Sdl.WindowChange change)
    {
        // Other changes, such as a lost focus, leave the value as it was.
        IsMinimized = change switch
        {
            Sdl.WindowChange.Minimized or Sdl.WindowChange.Hidden => true,
            Sdl.WindowChange.Restored or Sdl.WindowChange.Shown => false,
            _ => IsMinimized,
        };
        // With a button held, a drag may go on outside the window, so no Leave is sent.
        if (change == Sdl.WindowChange.MouseLeft && heldButton == 0)
            Add(new InputEvent(InputKind.Leave));
        // A window that loses focus gets no button-up event, so the press is cancelled.
        if (change != Sdl.WindowChange.FocusLost || heldButton == 0)
            return;
        heldButton = 0;
        Add(new InputEvent(InputKind.Cancel));
    }

    private void Add(InputEvent next)
    {
        // Keeps the order of events: moves to (10, 10) and (20, 20) and then a press are queued as
        // one Move to (20, 20) and a Down.
        FlushMove();
        queue.Enqueue(next);
    }

    /// <summary>Queues the last of a series of mouse moves. Called once a frame, and before any other event.</summary>
    private void FlushMove()
    {
        if (hasMoved)
            queue.Enqueue(new InputEvent(InputKind.Move, mousePosition));
        hasMoved = false;
    }

    /// <summary>Maps SDL's button numbers to 0 (left), 1 (right) and 2 (any other).</summary>
    private static int ButtonOf(byte button) =>
        button switch
        {
            1 => 0,
            3 => 1,
            _ => 2,
        };

    /// <summary>
    /// Scancodes name a key's place on the keyboard, not its letter, so Key.R stays in the same
    /// place on each layout. Two codes in one line are two keys with the same effect.
    /// </summary>
    private static Key? KeyOf(int scancode) =>
        scancode switch
        {
            41 or 270 => Key.Back,
            40 or 88 => Key.Enter,
            42 => Key.Backspace,
            76 => Key.Delete,
            74 => Key.Home,
            77 => Key.End,
            79 => Key.Right,
            80 => Key.Left,
            81 => Key.Down,
            82 => Key.Up,
            21 => Key.R,
            60 => Key.F3,
            _ => null,
        };
}
