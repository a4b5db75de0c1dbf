using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The keys that the game reacts to.</summary>
public enum Key
{
    Back,
    Left,
    Right,
    Up,
    Down,
    Enter,
    Backspace,
    Delete,
    Home,
    End,
    R,
    F3,
}

/// <summary>The type of an <see cref="InputEvent"/>. <see cref="Cancel"/> releases the pointer without a click.</summary>
public enum InputKind
{
    Down,
    Move,
    Up,
    Wheel,
    KeyDown,
    KeyUp,
    Text,
    Cancel,

    /// <summary>The mouse has left the window.</summary>
    Leave,
}

/// <summary>A mouse or keyboard event. Positions are in interface units from the centre of the screen.</summary>
public readonly record struct InputEvent(
    InputKind Kind,
    Vector2 Position = default,
    int Button = 0,
    Key Key = default,
    char Character = default
);
