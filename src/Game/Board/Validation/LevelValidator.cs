using System.Diagnostics.CodeAnalysis;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>Validates that a level file can be played. The rules of each kind of piece are in its <see cref="PieceValidator"/>.</summary>
public static class LevelValidator
{
    /// <summary>Upper limit of level numbers, moves, goal counts and weights, so that their sums cannot overflow.</summary>
    internal const int MaxAmount = 1_000_000;

    /// <summary>Throws for the first error that makes the level unplayable; the message says what is wrong and where.</summary>
    public static void EnsurePlayable(GameLevel? level, PieceConfigSO pieces)
    {
        LevelFormatValidator.Validate(level, pieces);
        _ = new LevelTarget(level.targetInfo, pieces);
        EnsureSpawnersHaveRules(level);
        var layout = new LevelLayout(level, pieces);
        ValidateReferences(layout);
        SpawnValidator.Validate(layout);
        ValidateFill(layout);
        foreach (var piece in layout.Pieces)
            piece.Validator.Validate(piece, layout);
        ValidateGoals(layout);
    }

    /// <summary>Throws unless the level's pieces can be put on a board. An unfinished level, which can't be played yet, passes.</summary>
    public static LevelLayout EnsureWellFormed(GameLevel? level, PieceConfigSO pieces)
    {
        LevelFormatValidator.ValidateTables(level, pieces);
        var layout = new LevelLayout(level, pieces);
        ValidateReferences(layout);
        foreach (var piece in layout.Pieces)
            piece.Validator.ValidatePlacement(piece, layout);
        return layout;
    }

    /// <summary>Whether an exception is one of those by which a level is refused.</summary>
    public static bool IsRefusal(Exception error) => error is InvalidOperationException or NullReferenceException;

    /// <summary>Refuses the level unless the condition holds.</summary>
    internal static void Require([DoesNotReturnIf(false)] bool condition, string problem)
    {
        if (!condition)
            throw new InvalidOperationException($"Game level config is invalid: {problem}");
    }

    private static void EnsureSpawnersHaveRules(GameLevel level)
    {
        var rules = new LevelSpawnerRule(level.spawnerRuleInfo, level.spawnerRuleAllocation).SpawnerRuleDic;
        foreach (var spawner in LevelLayout.SpawnersOf(level))
            if (!rules.ContainsKey(spawner))
                throw new NullReferenceException($"Spawner at {spawner} does not have any SpawnerRule");
        if (level.spawnerRuleInfo!.Any(rule => rule.rule.Count == 0))
            throw new NullReferenceException("Rule is null");
    }

    /// <summary>Every row that refers to a piece finds one.</summary>
    private static void ValidateReferences(LevelLayout layout)
    {
        foreach (int[] row in layout.Level.pieceLinkInfo ?? [])
            Require(layout.Pieces.Any(piece => piece.Link == row), $"the link row for {CellOf(row)} is repeated or has no piece");
        foreach (int[] row in layout.Level.pieceOrderInfo ?? [])
            Require(
                layout.PieceAt(CellOf(row), (PieceLayer)row[2]) is { Validator.IsCollector: true },
                $"the order row for {CellOf(row)} has no piece that collects"
            );
        foreach (int[] row in layout.Level.pieceInfo!)
            if (row is [_, _, 0, >= 0 and var rootX, var rootY] && layout.IsActive(CellOf(row)))
                Require(
                    layout.PieceAt(CellOf(row))?.Cell == new GridPosition(rootX, rootY),
                    $"{CellOf(row)} belongs to a piece at ({rootX}, {rootY}) that does not cover it"
                );
    }

    private static void ValidateFill(LevelLayout layout)
    {
        foreach (var cell in layout.FilledCells)
            Require(layout.FillColors.Any(), $"{cell} is empty, and there is no colour to fill it with");
    }

    private static void ValidateGoals(LevelLayout layout)
    {
        // Its last move wins it, whatever its goals are.
        if (layout.Level.levelType == GameLevel.Reward)
            return;
        int[][] goals = [.. (layout.Level.targetInfo ?? []).Where(goal => goal[0] != 0)];
        // A level without one can't be lost, and its last move ends nothing.
        Require(goals.Any(goal => goal[1] > 0), "there is no goal");
        foreach (int[] goal in goals)
        {
            Require(goal[0] != Constants.PieceCoinId, "coins do not count for a goal");
            int? supply = layout.SupplyOf(goal[0]);
            Require(supply is not null, $"nothing on the board counts for goal {goal[0]}");
            Require(supply >= goal[1], $"goal {goal[0]} asks for {goal[1]}, but the board yields only {supply}");
        }
    }

    internal static GridPosition CellOf(int[] row) => new(row[0], row[1]);
}
