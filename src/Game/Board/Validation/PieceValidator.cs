using System.Collections.Frozen;
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>
/// What a level file must state about a kind of piece, and what the kind yields. A class that needs more than these defaults has a
/// subclass named after it, which is found by that name: <c>DrillValidator</c> for <c>Drill</c>.
/// </summary>
public class PieceValidator
{
    /// <summary>The yield of a piece that never runs out.</summary>
    public const int Unlimited = int.MaxValue;

    private static readonly PieceValidator defaults = new();
    private static readonly FrozenDictionary<string, PieceValidator> byName = typeof(PieceValidator)
        .Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(PieceValidator)) && !type.IsAbstract)
        .ToFrozenDictionary(type => type.Name, type => (PieceValidator)Activator.CreateInstance(type)!);

    public static PieceValidator Of(RegisteredPiece kind) => byName.GetValueOrDefault($"{kind.piecePrefab}Validator", defaults);

    /// <summary>True for kinds that catch cleared pieces, and so have an order row.</summary>
    public virtual bool IsCollector => false;

    /// <summary>True for kinds that can't be cleared.</summary>
    public virtual bool StaysForEver => false;

    /// <summary>The numbers in its link row; 0 for kinds that need none.</summary>
    protected virtual int LinkLength => 0;

    /// <summary>All cells that the piece covers.</summary>
    public virtual IEnumerable<GridPosition> CellsOf(LevelPiece piece)
    {
        int[] size = piece.Kind.pieceInsArgs.pieceSize;
        return GridMath.CellsBetween(piece.Cell, piece.Cell + new GridPosition(size[0] - 1, size[1] - 1));
    }

    /// <summary>
    /// The goals that the piece gives to, and how much. What it spreads has the count 0, since spreading raises the goal.
    /// </summary>
    public virtual IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) => [(piece.Goal, 1)];

    public void Validate(LevelPiece piece, LevelLayout layout)
    {
        ValidatePlacement(piece, layout);
        ValidateKind(piece, layout);
    }

    /// <summary>Checks the rules of all pieces: layer, hits, link row and cells.</summary>
    public void ValidatePlacement(LevelPiece piece, LevelLayout layout)
    {
        var kind = piece.Kind.pieceInsArgs;
        piece.Require(kind.pieceLayer == piece.Layer, $"belongs in the layer {kind.pieceLayer}");
        piece.Require(piece.Hits > 0 || kind.pieceClearNum == 0, "has no hits");
        piece.Require(piece.Hits <= kind.pieceMaxClearNum, $"has {piece.Hits} hits, but {kind.pieceMaxClearNum} at most are possible");
        piece.Require((piece.Link?.Length ?? 0) >= LinkLength, $"needs a link row of {LinkLength} numbers");
        piece.Require(GridMath.IsPositionOnGrid(piece.LinkedCell, layout.Level.xMax, layout.Level.yMax), "is linked off the board");
        foreach (var cell in CellsOf(piece))
        {
            piece.Require(layout.IsActive(cell) || piece.Layer == PieceLayer.Upper, $"lies over the hole at {cell}");
            // Kinds with a link row take their other cells themselves.
            if (cell != piece.Cell && LinkLength == 0)
                piece.Require(RootOf(cell, layout) == piece.Cell, $"is not entered in its cell {cell}");
        }
    }

    /// <summary>Checks the kind's own rules with <see cref="LevelPiece.Require"/>, after those of all pieces.</summary>
    protected virtual void ValidateKind(LevelPiece piece, LevelLayout layout) { }

    private static GridPosition? RootOf(GridPosition cell, LevelLayout layout)
    {
        layout.Level.GetDataByGridPositon(cell, out _, out int[]? row, out _);
        return row is [_, _, 0, var x, var y] ? new GridPosition(x, y) : null;
    }
}
