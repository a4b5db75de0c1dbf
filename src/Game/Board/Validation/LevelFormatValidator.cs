/*
 * Checks a level's tables in an order where each step relies on the ones before: first that the
 * layers exist and the board has a size, then that rows are long enough, and only then the
 * colours, cells and kinds, which index into those rows. Validate adds the ranges of the amounts;
 * ValidateTables alone leaves them unchecked. A failed check goes through Require, except for an
 * unknown kind, which throws directly.
 */
using System.Diagnostics.CodeAnalysis;
using Gemvault.Foundation;
using Gemvault.Pieces;
using static Gemvault.Board.LevelValidator;

namespace Gemvault.Board;

/// <summary>Validates the tables of a level file: their rows are complete, and their numbers mean something.</summary>
internal static class LevelFormatValidator
{
    public static void Validate([NotNull] GameLevel? level, PieceConfigSO pieces)
    {
        // Must come first: the amounts are read by index from goal rows whose length is checked
        // here.
        ValidateTables(level, pieces);
        ValidateAmounts(level);
    }

    /// <summary>All but the amounts, which an unfinished level may have wrong.</summary>
    public static void ValidateTables([NotNull] GameLevel? level, PieceConfigSO pieces)
    {
        Require(
            level is { slotInfo: not null, bottomInfo: not null, pieceInfo: not null, upperInfo: not null },
            "the cells or a layer are missing"
        );
        Require(level is { xMax: > 0, yMax: > 0 }, "the board has no size");
        // Keep this ahead of the checks below, which read columns without testing the length.
        ValidateRowLengths(level);
        ValidateColors(level);
        ValidateCells(level);
        ValidateKinds(level, pieces);
    }

    private static void ValidateRowLengths(GameLevel level)
    {
        RequireLength(nameof(level.slotInfo), level.slotInfo, 4);
        RequireLength(nameof(level.bottomInfo), level.bottomInfo, 5);
        RequireLength(nameof(level.pieceInfo), level.pieceInfo, 5);
        RequireLength(nameof(level.upperInfo), level.upperInfo, 5);
        // An empty entry may have 5 numbers, but a piece needs 6: LevelLayout slices its colours
        // with row[6..], which throws on a row of 5 and gives none on a row of 6.
        RequireLength("a piece", PieceRows(level), 6);
        RequireLength(nameof(level.targetInfo), level.targetInfo, 2);
        RequireLength(nameof(level.spawnerRuleAllocation), level.spawnerRuleAllocation, 3);
        RequireLength(nameof(level.pieceLinkInfo), level.pieceLinkInfo, 3);
        RequireLength(nameof(level.pieceOrderInfo), level.pieceOrderInfo, 3);

        static void RequireLength(string table, IEnumerable<int[]>? rows, int length)
        {
            // A missing table passes, as do longer rows. Only the first short row is reported.
            if (rows?.FirstOrDefault(row => row.Length < length) is { } shortRow)
                Require(false, $"the row [{string.Join(", ", shortRow)}] of {table} needs {length} numbers");
        }
    }

    private static void ValidateAmounts(GameLevel level)
    {
        // The level number may be negative, down to -MaxAmount. Both limits are inclusive.
        RequireAmount("the level number", level.level, -MaxAmount);
        RequireAmount("the number of moves", level.steps, 1);
        foreach (int[] goal in level.targetInfo ?? [])
            RequireAmount($"the count of goal {goal[0]}", goal[1], 0);
        foreach (var (id, weight) in LevelLayout.SpawnWeightsOf(level))
            RequireAmount($"the spawn weight of piece {id}", weight, 0);

        static void RequireAmount(string name, int amount, int least) =>
            Require(amount >= least && amount <= MaxAmount, $"{name} is {amount}, not {least} to {MaxAmount}");
    }

    private static void ValidateColors(GameLevel level)
    {
        // Colours start at index 6, so a row of exactly 6 numbers has none and passes.
        foreach (int[] row in PieceRows(level))
            Require(row.Skip(6).All(IsColor), $"the piece at {CellOf(row)} has a colour outside 1 to 5");
        // Chunk leaves an odd last number on its own, which the pair pattern rejects: [1, 10, 3]
        // splits into [1, 10] and [3] and fails. The weight is not checked here.
        Require(
            (level.emptyFillRule ?? []).Chunk(2).All(pair => pair is [var color, _] && IsColor(color)),
            "the fill rule needs pairs of a colour from 1 to 5 and a weight"
        );

        static bool IsColor(int color) => Constants.BasicPieceIds.Contains(color);
    }

    /// <summary>Every cell of the board is listed, and every active one in all three layers.</summary>
    private static void ValidateCells(GameLevel level)
    {
        // Holes need a row too: a board of 2 by 2 needs all four cells listed. Rows for cells off
        // the board are tolerated.
        var listed = level.slotInfo!.Select(CellOf).ToHashSet();
        for (int x = 0; x < level.xMax; x++)
        for (int y = 0; y < level.yMax; y++)
            Require(listed.Contains(new(x, y)), $"({x}, {y}) is missing in {nameof(level.slotInfo)}");
        foreach (var cell in LevelLayout.ActiveCellsOf(level))
        {
            level.GetDataByGridPositon(cell, out int[]? bottom, out int[]? piece, out int[]? upper);
            Require(bottom is not null && piece is not null && upper is not null, $"{cell} is missing in a layer");
        }
    }

    /// <summary>Spawners skip an id that is not registered, so only the board may not have one.</summary>
    private static void ValidateKinds(GameLevel level, PieceConfigSO pieces)
    {
        // A spawned id that passes this filter is registered, so below it can fail only for its
        // prefab. Entries of weight 0 are checked too.
        var spawned = LevelLayout.SpawnWeightsOf(level).Select(pair => pair.Id).Where(pieces.allRegisteredPieces.ContainsKey);
        foreach (int id in PieceRows(level).Select(row => row[2]).Concat(spawned))
            if (!pieces.allRegisteredPieces.TryGetValue(id, out var kind) || !PieceKinds.Exists(kind.piecePrefab))
                throw new NullReferenceException($"Unregistered Piece while initializing: {id}");
    }

    /// <summary>
    /// Id 0 marks an empty entry. The query is lazy, so each use walks the layers again and needs
    /// them to be present, with at least 3 numbers in a row.
    /// </summary>
    private static IEnumerable<int[]> PieceRows(GameLevel level) =>
        level.bottomInfo!.Concat(level.pieceInfo!).Concat(level.upperInfo!).Where(row => row[2] != 0);
}
