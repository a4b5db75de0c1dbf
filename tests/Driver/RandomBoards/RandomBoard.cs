/*
 * Builds a level as character grids, one for each piece layer plus one for spawners, with a shared
 * legend that gives each placed entry its letter. The constructor fills the grids in a fixed
 * order, and obstacle supports call back into TryPlace to draw on them. ToFixture then joins the
 * rows into text and hands the grids and the legend to the fixture.
 */
using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>Draws a random board for <see cref="BoardPlayer"/>: holes, powerups, spawners and some of the playable obstacles.</summary>
public sealed class RandomBoard
{
    private const string Powerups = "-|ox*";
    private const int MostObstacleKinds = 8;

    private readonly Legend legend = new();
    private readonly Dictionary<PieceLayer, char[][]> layers = [];
    private readonly char[][] spawners;
    private readonly string colors;

    public RandomBoard(RandomSource random)
    {
        // Random, Width and Height come first because the grids are sized from them and obstacle
        // supports read them while the constructor still runs.
        Random = random;
        Width = random.Int(4, 11);
        Height = random.Int(4, 12);
        colors = "RYBGP"[..random.IntInclusive(2, 5)];
        layers[PieceLayer.Bottom] = Filled(Legend.Empty);
        layers[PieceLayer.Piece] = Filled(Legend.AnyPiece);
        layers[PieceLayer.Upper] = Filled(Legend.Empty);
        spawners = Filled(Legend.Empty);
        // The share is 0 or 0.1, so about half of the boards get no spawner letters.
        Sprinkle(spawners, Legend.Empty, "v", random.Int(2) * 0.1f);
        // Holes must be there before obstacles, since TryPlace refuses cells that are holes.
        if (random.Int(3) > 0)
            Sprinkle(layers[PieceLayer.Piece], Legend.AnyPiece, $"{Legend.Hole}", random.Float(0, 0.3f));
        if (random.Int(4) > 0)
            PlaceObstacles();
        // Powerups come last and replace only cells still marked AnyPiece, so they overwrite
        // neither holes nor obstacles.
        if (random.Int(3) == 0)
            Sprinkle(layers[PieceLayer.Piece], Legend.AnyPiece, Powerups, random.Float(0, 0.5f));
    }

    public RandomSource Random { get; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>The goals that its obstacles need in order to work, by collect id.</summary>
    public Dictionary<int, int> Goals { get; } = [];

    public GridPosition RandomCell() => new(Random.Int(Width), Random.Int(Height));

    /// <summary>Draws a piece with its upper left cell at <paramref name="corner"/>; false when it does not fit there.</summary>
    public bool TryPlace(LegendEntry entry, GridPosition corner)
    {
        var layer = layers[entry.Kind.pieceInsArgs.pieceLayer];
        var (width, height) = entry.CellSize;
        var cells = from x in Enumerable.Range(corner.X, width) from y in Enumerable.Range(corner.Y, height) select new GridPosition(x, y);
        // The whole rectangle is checked before anything is written, so a refused piece leaves no
        // partial drawing and adds no legend entry.
        if (!cells.All(cell => IsFree(layer, cell)))
            return false;
        char letter = legend.GetOrAdd(entry);
        foreach (var cell in cells)
            layer[cell.Y][cell.X] = letter;
        return true;
    }

    public BoardFixture ToFixture(int[][] goals, Driver driver) =>
        new(
            ToText(layers[PieceLayer.Piece]),
            colors,
            ToText(layers[PieceLayer.Bottom]),
            ToText(layers[PieceLayer.Upper]),
            ToText(spawners),
            goals,
            driver: driver,
            legend: legend
        );

    public override string ToString() => $"{colors}\n{ToText(layers[PieceLayer.Piece])}\n{legend}";

    private void PlaceObstacles()
    {
        RegisteredPiece[] kinds = [.. ObstacleSupport.PlayableObstacles];
        Random.Shuffle(kinds);
        foreach (var kind in kinds.Take(Random.IntInclusive(1, MostObstacleKinds)))
            ObstacleSupport.Of(kind).Place(this, kind);
    }

    /// <summary>
    /// The grid check must stay first, as it guards the indexing. Holes are looked up in the piece
    /// layer whichever layer is drawn on, so bottom and upper pieces avoid them too.
    /// </summary>
    private bool IsFree(char[][] layer, GridPosition cell) =>
        GridMath.IsPositionOnGrid(cell, Width, Height)
        && layers[PieceLayer.Piece][cell.Y][cell.X] != Legend.Hole
        && layer[cell.Y][cell.X] is Legend.Empty or Legend.AnyPiece;

    /// <summary>Replaces a share of the <paramref name="free"/> cells with random letters.</summary>
    private void Sprinkle(char[][] layer, char free, string letters, float share)
    {
        foreach (char[] row in layer)
            for (int x = 0; x < Width; x++)
                if (row[x] == free && Random.Chance(share))
                    row[x] = letters[Random.Int(letters.Length)];
    }

    private char[][] Filled(char letter) => [.. Enumerable.Range(0, Height).Select(_ => new string(letter, Width).ToCharArray())];

    private static string ToText(char[][] layer) => string.Join('\n', layer.Select(row => new string(row)));
}
