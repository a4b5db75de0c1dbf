using System.Numerics;

namespace Gemvault.Engine;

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

/// <summary>Cancel lets go of whatever is held, and nothing comes of it.</summary>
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
}

/// <summary>One thing that a hand did. Places are in interface units from the middle of the screen.</summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Place = default, int Button = 0, Key Key = default, char Letter = default);
