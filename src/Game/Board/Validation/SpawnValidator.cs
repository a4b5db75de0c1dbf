/*
 * Refuses a level whose spawners drop pieces that cannot fall, or would keep the board moving
 * without end. LevelValidator first makes sure that each spawner has a rule, because
 * LastingKindsOf looks it up by cell and throws without one. One pass over the spawners tests
 * where their columns end and notes the cells fed with a single colour; a second pass looks for
 * three such cells in line.
 */
using Gemvault.Foundation;
using Gemvault.Obstacles;
using static Gemvault.Board.LevelValidator;

namespace Gemvault.Board;

/// <summary>Validates that what the spawners drop can fall and come to rest. A level can't end while its board moves.</summary>
internal static class SpawnValidator
{
    public static void Validate(LevelLayout layout)
    {
        var spawns = layout.Spawns;
        foreach (var kind in spawns.Kinds)
            Require(
                kind.pieceInsArgs is { pieceCanMove: true, pieceSize: [1, 1], pieceLayer: PieceLayer.Piece },
                $"a spawn rule has the {kind.piecePrefab}, which cannot fall"
            );

        var onlyColors = new Dictionary<GridPosition, int>();
        foreach (var spawner in LevelLayout.SpawnersOf(layout.Level))
        {
            var kinds = spawns.LastingKindsOf(spawner);
            var column = ColumnOf(spawner);
            // A column without active cells counts as ending at the spawner itself.
            if (column.LastOrDefault(spawner) is var end && DropItemValidator.BottomBelow(end, layout) == end)
                Require(
                    kinds.Any(kind => PieceValidator.Of(kind) is not DropItemValidator),
                    $"the spawner at {spawner} has only drop items, which would be collected for ever"
                );
            if (kinds is [{ pieceId: var color }] && Constants.BasicPieceIds.Contains(color))
                foreach (var cell in column)
                    onlyColors[cell] = color;
        }
        // Looking right and down from each cell is enough, since every line of three has a first
        // cell: (2, 5), (3, 5) and (4, 5) are found from (2, 5).
        foreach (var (cell, color) in onlyColors)
        foreach (var step in new[] { GridPosition.Right, GridPosition.Down })
            Require(
                new[] { cell + step, cell + step + step }.Any(other => onlyColors.GetValueOrDefault(other) != color),
                $"only one colour falls to {cell}, {cell + step} and {cell + step + step}, where it would match for ever"
            );

        // The active cells that it will fill, once all obstacles that can be cleared are.
        GridPosition[] ColumnOf(GridPosition spawner) =>
            [
                .. Enumerable
                    .Range(spawner.Y, layout.Level.yMax - spawner.Y)
                    .Select(y => new GridPosition(spawner.X, y))
                    .TakeWhile(cell =>
                        (cell == spawner || !spawns.HasRule(cell)) && layout.PieceAt(cell) is not { Validator.StaysForEver: true }
                    )
                    .Where(layout.IsActive),
            ];
    }
}
