/*
 * Checks a level in stages and throws at the first one that fails. EnsurePlayable tests the shape
 * and ranges of the raw tables, then the piece kinds they name, then where those pieces lie, and
 * last the goals and spawner rules, by building the runtime objects from them. Later stages index
 * rows and look up pieces without checks of their own, relying on the earlier ones, so the order
 * must hold.
 */
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>Validates that a level file can be played.</summary>
public static class LevelValidator
{
    /// <summary>Upper limit of moves, goal counts and weights, so that their sums cannot overflow.</summary>
    private const int MaxAmount = 1_000_000;

    /// <summary>Throws for the first error that makes the level unplayable.</summary>
    public static void EnsurePlayable(GameLevel? level, PieceConfigSO pieces)
    {
        // The chain stops at the first false, and its order matters: the pattern rejects null
        // tables, RowsAreComplete makes the column indexes valid, and CellsAreComplete guarantees
        // the row that CanBeFilled looks up with First.
        Ensure(
            level is { slotInfo: not null, bottomInfo: not null, pieceInfo: not null, upperInfo: not null, xMax: > 0, yMax: > 0 }
                && RowsAreComplete(level)
                && AmountsAreInRange(level)
                && ColorsExist(level)
                && CellsAreComplete(level)
                && ReferencedPiecesExist(level)
                && CanBeFilled(level)
        );
        // A placed piece must be registered and implemented. A spawned id that is not registered
        // is let through; only registered ones are tested for an implementation.
        if (
            !Pieces(level!).All(row => IsImplemented(row[2]))
            || !Spawned(level!).Select(pair => pair[0]).Where(pieces.allRegisteredPieces.ContainsKey).All(IsImplemented)
        )
            throw new NullReferenceException("Unregistered Piece while initializing");
        Ensure(
            ArePlacedValidly(level!.bottomInfo!, PieceLayer.Bottom)
                && ArePlacedValidly(level.pieceInfo!, PieceLayer.Piece)
                && ArePlacedValidly(level.upperInfo!, PieceLayer.Upper)
        );
        // Built only for its constructor, which throws on a repeated collect id or more than four
        // goals; rows with id 0 are not counted.
        _ = new LevelTarget(level.targetInfo, pieces);
        EnsureSpawnersHaveRules(level);

        static void Ensure(bool condition)
        {
            if (!condition)
                throw new InvalidOperationException("Game level config is invalid");
        }

        bool IsImplemented(int id) => pieces.allRegisteredPieces.TryGetValue(id, out var kind) && PieceKinds.Exists(kind.piecePrefab);

        // Rows without a piece or off the board are skipped. The size test uses the far edge: a
        // piece two wide at column 7 of a board eight wide fails, since 7 + 2 > 8.
        bool ArePlacedValidly(int[][] rows, PieceLayer layer) =>
            rows.Where(row => row[2] != 0 && IsOnBoard(row, level))
                .All(row => IsPlacedValidly(row, pieces.allRegisteredPieces[row[2]].pieceInsArgs, layer, level));
    }

    /// <summary>True when a piece is in its kind's layer, fits on the board, and has hits left if its kind takes damage.</summary>
    private static bool IsPlacedValidly(int[] row, PieceInsArgs kind, PieceLayer layer, GameLevel level) =>
        kind.pieceLayer == layer
        && row[0] + kind.pieceSize[0] <= level.xMax
        && row[1] + kind.pieceSize[1] <= level.yMax
        && (row[3] > 0 || kind.pieceClearNum == 0);

    private static bool IsOnBoard(int[] row, GameLevel level) => GridMath.IsPositionOnGrid(new(row[0], row[1]), level.xMax, level.yMax);

    private static IEnumerable<int[]> Pieces(GameLevel level) =>
        level.bottomInfo!.Concat(level.pieceInfo!).Concat(level.upperInfo!).Where(row => row[2] != 0);

    private static IEnumerable<int[]> ActiveCells(GameLevel level) => level.slotInfo!.Where(row => row[2] == 1 && IsOnBoard(row, level));

    /// <summary>
    /// Pieces reads the third column, so it must follow the length checks of the three layers. Only
    /// rows with a piece need a sixth column.
    /// </summary>
    private static bool RowsAreComplete(GameLevel level) =>
        HaveLength(level.slotInfo, 4)
        && HaveLength(level.bottomInfo, 5)
        && HaveLength(level.pieceInfo, 5)
        && HaveLength(level.upperInfo, 5)
        && Pieces(level).All(row => row.Length >= 6)
        && HaveLength(level.targetInfo, 2)
        && HaveLength(level.spawnerRuleAllocation, 3)
        && HaveLength(level.pieceLinkInfo, 3)
        && HaveLength(level.pieceOrderInfo, 3);

    /// <summary>
    /// A rule of odd length leaves a single value in its last chunk, which the two-element pattern
    /// rejects: [3, 10, 4] gives [3, 10] and [4].
    /// </summary>
    private static bool AmountsAreInRange(GameLevel level) =>
        level.steps is > 0 and <= MaxAmount
        && (level.targetInfo ?? []).All(goal => goal[1] is >= 0 and <= MaxAmount)
        && Spawned(level).All(pair => pair is [_, >= 0 and <= MaxAmount]);

    /// <summary>The [piece id, weight] pairs of all spawner rules.</summary>
    private static IEnumerable<int[]> Spawned(GameLevel level) => (level.spawnerRuleInfo ?? []).SelectMany(rule => rule.rule.Chunk(2));

    /// <summary>
    /// A null table passes here. LevelSpawnerRule later rejects a missing allocation table, while
    /// missing goals, links and orders stay valid.
    /// </summary>
    private static bool HaveLength(int[][]? rows, int length) => rows is null || rows.All(row => row.Length >= length);

    /// <summary>True when the colours of all pieces and of the initial fill are within 1 to 5.</summary>
    private static bool ColorsExist(GameLevel level) =>
        Pieces(level).SelectMany(row => row.Skip(6)).All(IsColor)
        && (level.emptyFillRule ?? []).Chunk(2).All(pair => pair is [var color, _] && IsColor(color));

    private static bool IsColor(int color) => Constants.BasicPieceIds.Contains(color);

    /// <summary>Every cell of the board is listed, and every active one in all three layers.</summary>
    private static bool CellsAreComplete(GameLevel level)
    {
        // The set merges repeated cells and the next line drops those off the board, so the count
        // matches only when no cell is missing. On a 2 by 2 board, (0, 0), (0, 1), (1, 0), (1, 0),
        // (5, 5) leaves 3 of 4 and fails.
        var listed = Positions(level.slotInfo!);
        listed.RemoveWhere(cell => !GridMath.IsPositionOnGrid(cell, level.xMax, level.yMax));
        var bottom = Positions(level.bottomInfo!);
        var piece = Positions(level.pieceInfo!);
        var upper = Positions(level.upperInfo!);
        return listed.Count == level.xMax * level.yMax
            && ActiveCells(level)
                .Select(row => new GridPosition(row[0], row[1]))
                .All(cell => bottom.Contains(cell) && piece.Contains(cell) && upper.Contains(cell));

        static HashSet<GridPosition> Positions(int[][] rows) => [.. rows.Select(row => new GridPosition(row[0], row[1]))];
    }

    private static bool ReferencedPiecesExist(GameLevel level) =>
        (level.pieceLinkInfo ?? [])
            .Concat(level.pieceOrderInfo ?? [])
            .All(row =>
            {
                level.GetDataByGridPositon(new(row[0], row[1]), out int[]? bottom, out int[]? piece, out int[]? upper);
                int[]? referenced = (PieceLayer)row[2] switch
                {
                    PieceLayer.Bottom => bottom,
                    PieceLayer.Upper => upper,
                    _ => piece,
                };
                return referenced is not null && (referenced[2] != 0 || referenced[3] >= 0);
            });

    /// <summary>
    /// Odd indexes of the fill rule hold weights, so [1, 0, 2, 5] passes because of the 5. Without
    /// a positive weight, the first piece row of each active cell must have a nonzero id or a
    /// fourth column of at least 0.
    /// </summary>
    private static bool CanBeFilled(GameLevel level) =>
        (level.emptyFillRule ?? []).Where((weight, i) => i % 2 == 1 && weight > 0).Any()
        || ActiveCells(level)
            .All(cell => level.pieceInfo!.First(row => row[0] == cell[0] && row[1] == cell[1]) is [_, _, not 0, ..] or [_, _, _, >= 0, ..]);

    private static void EnsureSpawnersHaveRules(GameLevel level)
    {
        // The constructor throws when the rules or allocations are null or empty, so even a level
        // without spawners needs both. That also makes spawnerRuleInfo non-null for the last
        // check.
        var rules = new LevelSpawnerRule(level.spawnerRuleInfo, level.spawnerRuleAllocation).SpawnerRuleDic;
        foreach (int[] spawner in ActiveCells(level).Where(row => row[3] == 1))
            if (!rules.ContainsKey(new(spawner[0], spawner[1])))
                throw new NullReferenceException($"Spawner at {new GridPosition(spawner[0], spawner[1])} does not have any SpawnerRule");
        if (level.spawnerRuleInfo!.Any(rule => rule.rule.Count == 0))
            throw new NullReferenceException("Rule is null");
    }
}
