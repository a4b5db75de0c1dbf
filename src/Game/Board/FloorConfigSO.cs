namespace Gemvault.Board;

/// <summary>Cell size and floor tiles of the playing field.</summary>
public sealed class FloorConfigSO
{
    /// <summary>Width of a cell in interface units.</summary>
    public float spritePixels { get; init; } = 116;

    /// <summary>Alternates with <see cref="floorPrefabAlternate"/> in a chessboard pattern.</summary>
    public string floorPrefab { get; init; } = "";
    public string floorPrefabAlternate { get; init; } = "";
}
