using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The state of the mouse pointer, as passed to input handlers.</summary>
public sealed class Pointer
{
    /// <summary>In interface units from the centre of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where it was pressed.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>When it was pressed, in seconds of the clock.</summary>
    public double StartTime { get; internal set; }

    /// <summary>How far it moved since the last event; for the wheel, how far it turned.</summary>
    public Vector2 Delta { get; internal set; }
    public int Button { get; internal set; }
    public bool IsDown { get; internal set; }

    /// <summary>The node that received the current press.</summary>
    public Node? Pressed { get; internal set; }

    /// <summary>The node that receives the current drag.</summary>
    public Node? Dragged { get; internal set; }
}
