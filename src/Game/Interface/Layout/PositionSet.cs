namespace Gemvault.Interface;

/// <summary>A start position and a list of slots to lay things out on.</summary>
public sealed class PositionSet : Node
{
    public Node? startPos { get; set; }
    public Node[] posList { get; set; } = [];

    /// <summary>The start, in world coordinates.</summary>
    public Vector2 StartPos => (startPos ?? this).WorldPosition;
    public int PosCount => posList.Length;

    /// <summary>The world position of a slot, or of the set itself for an index past the last slot.</summary>
    public Vector2 Pos(int index) => PosTransform(index).WorldPosition;

    public Node PosTransform(int index) => index < posList.Length ? posList[index] : this;
}
