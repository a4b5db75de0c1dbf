using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Hears what the player does with mouse and keys, and what he does with the window. Nothing is lost between two frames.</summary>
public sealed unsafe class SdlInput : IDisposable
{
    private const ushort Alt = 0x300;
    private const int F11 = 68,
        Enter = 40;

    private readonly Queue<InputEvent> happened = new();
    private GCHandle self;
    private byte held;
    private Vector2 place;
    private bool hasMoved;

    public SdlInput()
    {
        self = GCHandle.Alloc(this);
        Sdl.AddEventWatch(&Hear, GCHandle.ToIntPtr(self));
    }

    /// <summary>True while the window lies in the task bar.</summary>
    public bool IsMinimized { get; private set; }

    /// <summary>True once after the keys for the full screen.</summary>
    public bool WantsFullScreen
    {
        get => field && !(field = false);
        private set;
    }

    /// <summary>Tells the stage what happened since the last time.</summary>
    public void SendTo(Stage stage)
    {
        if (held != 0)
            FinishMove();
        while (happened.TryDequeue(out var next))
            if (next.Kind == InputKind.Move)
                stage.Input.SendMove(stage.Screen.FromWindow(next.Place));
            else
                stage.Input.Send(
                    next.Kind is InputKind.Down or InputKind.Up ? next with { Place = stage.Screen.FromWindow(next.Place) } : next
                );
    }

    public void Dispose()
    {
        Sdl.RemoveEventWatch(&Hear, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly]
    private static int Hear(nint data, Sdl.Event* happened)
    {
        if (GCHandle.FromIntPtr(data).Target is SdlInput hands)
            hands.Hear(*happened);
        return 0;
    }

    private void Hear(in Sdl.Event what)
    {
        switch (what.Type)
        {
            case Sdl.EventType.Motion:
                place = new(what.X, what.Y);
                hasMoved = true;
                break;
            case Sdl.EventType.ButtonDown when held == 0:
                held = what.Button;
                Add(
                    new InputEvent(
                        InputKind.Down,
                        new(what.X, what.Y),
                        held switch
                        {
                            1 => 0,
                            3 => 1,
                            _ => 2,
                        }
                    )
                );
                break;
            case Sdl.EventType.ButtonUp when held == what.Button:
                held = 0;
                Add(new InputEvent(InputKind.Up, new(what.X, what.Y)));
                break;
            case Sdl.EventType.Wheel:
                Add(new InputEvent(InputKind.Wheel, new(what.WheelX, what.WheelY)));
                break;
            case Sdl.EventType.KeyDown when what.Scancode == F11 || what.Scancode == Enter && (what.Modifiers & Alt) != 0:
                WantsFullScreen = true;
                break;
            case Sdl.EventType.KeyDown or Sdl.EventType.KeyUp:
                if (KeyOf(what.Scancode) is { } key)
                    Add(new InputEvent(what.Type == Sdl.EventType.KeyDown ? InputKind.KeyDown : InputKind.KeyUp, Key: key));
                break;
            case Sdl.EventType.Text:
                fixed (byte* text = what.Text)
                    foreach (char letter in Encoding.UTF8.GetString(MemoryMarshal.CreateReadOnlySpanFromNullTerminated(text)))
                        Add(new InputEvent(InputKind.Text, Letter: letter));
                break;
            case Sdl.EventType.Window:
                HearWindow(what.Window);
                break;
        }
    }

    private void HearWindow(Sdl.WindowChange change)
    {
        IsMinimized = change switch
        {
            Sdl.WindowChange.Minimized or Sdl.WindowChange.Hidden => true,
            Sdl.WindowChange.Restored or Sdl.WindowChange.Shown => false,
            _ => IsMinimized,
        };
        // Nobody tells a window that has lost the keyboard when a key or button is let go.
        if (change != Sdl.WindowChange.FocusLost || held == 0)
            return;
        held = 0;
        Add(new InputEvent(InputKind.Cancel));
    }

    private void Add(InputEvent next)
    {
        FinishMove();
        happened.Enqueue(next);
    }

    /// <summary>Of many moves in a row only the last one counts, and only with a button held or before something else happens.</summary>
    private void FinishMove()
    {
        if (hasMoved)
            happened.Enqueue(new InputEvent(InputKind.Move, place));
        hasMoved = false;
    }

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
