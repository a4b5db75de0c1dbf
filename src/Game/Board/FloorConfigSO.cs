namespace Gemvault.Board;

/// <summary>The look of the playing field.</summary>
public sealed class FloorConfigSO
{
    /// <summary>Width of a cell in interface units.</summary>
    public float spritePixels { get; init; } = 116;

    /// <summary>The two tiles that take turns like the fields of a chessboard.</summary>
    public string floorPrefab { get; init; } = "";
    public string floorPrefabAlternate { get; init; } = "";
}
