namespace Gemvault.Interface;

/// <summary>Named places on a page: where something starts, and a row of slots.</summary>
public sealed class PositionSet : Node
{
    public Node? startPos { get; set; }
    public Node[] posList { get; set; } = [];

    /// <summary>Where on the stage things start.</summary>
    public Vector2 StartPos => (startPos ?? this).WorldPosition;
    public int PosCount => posList.Length;

    /// <summary>Where on the stage a slot is; past the last one, the set's own place.</summary>
    public Vector2 Pos(int index) => PosTransform(index).WorldPosition;

    public Node PosTransform(int index) => index < posList.Length ? posList[index] : this;
}
