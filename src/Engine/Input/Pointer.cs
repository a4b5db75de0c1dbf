using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The pointer as the things under it see it.</summary>
public sealed class Pointer
{
    /// <summary>Where it is, in interface units from the middle of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where it was pressed.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>How far it moved since the last event; for the wheel, how far it turned.</summary>
    public Vector2 Delta { get; internal set; }
    public int Button { get; internal set; }
    public bool IsDown { get; internal set; }

    /// <summary>The thing that it was pressed on.</summary>
    public Node? Pressed { get; internal set; }

    /// <summary>The thing that it drags.</summary>
    public Node? Dragged { get; internal set; }
}
