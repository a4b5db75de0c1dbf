using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>
/// The piece that a letter of a <see cref="Legend"/> draws. Whatever is left unset comes from <see cref="PieceConfigSO"/>.
/// </summary>
public sealed class LegendEntry
{
    private readonly Func<RegisteredPiece, bool> matches;
    private readonly string name;

    /// <summary>The first registered kind of a class: <c>new(nameof(Vase))</c>.</summary>
    public LegendEntry(string className)
    {
        matches = kind => kind.piecePrefab == className;
        name = className;
    }

    /// <summary>A kind by its id, for classes that have several.</summary>
    public LegendEntry(int id)
    {
        matches = kind => kind.pieceId == id;
        name = $"{id}";
    }

    public int? Hits { get; init; }

    /// <summary>In the order of the level file; a colour may repeat.</summary>
    public PieceColors[]? Colors { get; init; }

    /// <summary>For kinds that are as large as the level says, such as curtains.</summary>
    public (int Width, int Height)? Size { get; init; }

    /// <summary>Its root is its lower right cell instead of its upper left one: it points left or up.</summary>
    public bool PointsBack { get; init; }

    /// <summary>Cups or ice are linked where they touch and have the same group; by default that is their letter.</summary>
    public char? Group { get; init; }

    public RegisteredPiece Kind =>
        Configs.Get<PieceConfigSO>().allRegisteredPieces.Values.FirstOrDefault(matches)
        ?? throw new ArgumentException($"PieceConfigSO has no kind \"{name}\".");

    public (int Width, int Height) CellSize => Size ?? (Kind.pieceInsArgs.pieceSize[0], Kind.pieceInsArgs.pieceSize[1]);

    /// <summary>Its row in a layer of the level file, which counts colours from 1.</summary>
    public int[] ToRow(GridPosition root)
    {
        var defaults = Kind.pieceInsArgs;
        var colors = Colors ?? Enum.GetValues<PieceColors>().Where(color => (defaults.pieceColors & color) != 0);
        var colorNumbers = colors.Select(color => BitOperations.Log2((uint)color) + 1);
        return [root.X, root.Y, Kind.pieceId, Hits ?? defaults.pieceClearNum, root.X, root.Y, .. colorNumbers];
    }

    public override string ToString() => $"{Kind.piecePrefab} {Kind.pieceId} {Hits} {string.Join(' ', Colors ?? [])}".TrimEnd();
}
