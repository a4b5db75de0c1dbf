/*
 * Turns drawn pieces into integer rows that begin with root X, root Y and layer; Row adds whatever
 * data the caller supplies. The validator of a piece's kind decides which rows it gets. Collectors
 * and timbersaws link to their own last cell, linked tiles to a core cell found among their
 * neighbours, and order rows number the collectors from 0.
 */
using Gemvault.Board;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>Derives the link and order rows of a level file from its drawn pieces.</summary>
public static class LinkRows
{
    public static bool FormsGroups(RegisteredPiece kind) => PieceValidator.Of(kind) is LinkedTileValidator;

    /// <summary>The rows of <see cref="GameLevel.pieceLinkInfo"/>.</summary>
    public static int[][] LinksOf(IReadOnlyList<DrawnPiece> pieces)
    {
        // Keyed by root so that LinkOf can look up neighbours; two linked tiles with the same root
        // would make ToDictionary throw.
        var tiles = pieces.Where(piece => FormsGroups(piece.Kind)).ToDictionary(piece => piece.Root);
        var extended = pieces.Where(piece => PieceValidator.Of(piece.Kind) is CollectorValidator or TimbersawValidator);
        return [.. extended.Select(piece => Row(piece, piece.Last.X, piece.Last.Y)), .. tiles.Values.Select(tile => LinkOf(tile, tiles))];
    }

    /// <summary>The rows of <see cref="GameLevel.pieceOrderInfo"/>, in the order of the pieces.</summary>
    public static int[][] OrdersOf(IEnumerable<DrawnPiece> pieces) =>
        [.. pieces.Where(piece => PieceValidator.Of(piece.Kind).IsCollector).Select((piece, index) => Row(piece, index))];

    private static int[] LinkOf(DrawnPiece tile, Dictionary<GridPosition, DrawnPiece> tiles)
    {
        // Tuples compare X before Y: of (2,1), (2,2) and (1,2), the core is (1,2).
        var core = GridMath.ConnectedCells(tile.Root, IsInGroup).MinBy(cell => (cell.X, cell.Y));
        return Row(tile, core.X, core.Y, Flag(GridPosition.Right), Flag(GridPosition.Down));

        bool IsInGroup(GridPosition cell) => tiles.TryGetValue(cell, out var other) && other.Kind == tile.Kind && other.Group == tile.Group;
        int Flag(GridPosition step) => IsInGroup(tile.Root + step) ? 1 : 0;
    }

    private static int[] Row(DrawnPiece piece, params int[] data) => [piece.Root.X, piece.Root.Y, piece.Layer, .. data];
}
