/*
 * Turns the "goals" line into rows of goal id and count, and refuses a goal that the level could
 * not meet. ToRows resolves each name through GoalOf, then takes the count from Stated if a number
 * is given, or else from All. All three ask the layout what the level supplies, so the layout must
 * already hold the board, its pieces and its spawners.
 */
using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>Reads the line "goals crate, red 20". A goal without a number asks for all that the drawn pieces yield.</summary>
internal sealed class DrawnGoals(SourceLine line, LevelLayout layout, PieceConfigSO config)
{
    public const int MaxGoals = 4;

    public int[][] ToRows()
    {
        string[][] items = line.ItemsAfter(1);
        line.Require(items.All(item => item.Length is 1 or 2), "expected goals with commas between them, as in \"crate, red 20\"");
        int[] goals = [.. items.Select(item => GoalOf(item[0]))];
        line.Require(goals.Length <= MaxGoals && goals.Distinct().Count() == goals.Length, $"give up to {MaxGoals} different goals");
        // With 12 crates drawn, "crate, red 20" gives the row of crate's id and 12, then the row
        // of red's id and 20.
        return
        [
            .. items.Zip(
                goals,
                (item, goal) => new[] { goal, item is [_, var number] ? Stated(item[0], goal, number) : All(item[0], goal, goals) }
            ),
        ];
    }

    private int GoalOf(string name)
    {
        // The id is that of the piece's target, so two names whose pieces share a target count as
        // one goal, and ToRows refuses the pair.
        int goal = config.allRegisteredPieces[PieceNames.IdOf(name, line)].pieceTargetReference.collectId;
        line.Require(goal != 0 && name != "coin", $"\"{name}\" cannot be a goal");
        line.Require(layout.SupplyOf(goal) is not null, $"nothing in the level yields \"{name}\"");
        return goal;
    }

    private int Stated(string name, int goal, string number)
    {
        int count = line.ToNumber(number);
        line.Require(count > 0, $"\"{name}\" needs a number above 0");
        line.Require(count <= layout.SupplyOf(goal), $"the level yields only {layout.SupplyOf(goal)} of \"{name}\"");
        return count;
    }

    private int All(string name, int goal, int[] goals)
    {
        // This check comes first because the yield below is used without a test for null.
        line.Require(layout.SupplyOf(goal) != PieceValidator.Unlimited, $"\"{name}\" never runs out, so it needs a number");
        int count = layout.YieldOf(goal)!.Value;
        // A goal that starts at 0 is met until something spreads it, so the level could be won without.
        bool sourceIsGoal = layout.Pieces.Any(piece =>
            goals.Contains(piece.Goal) && piece.Validator.YieldOf(piece).Any(yield => yield.Goal == goal)
        );
        line.Require(count > 0 || sourceIsGoal, $"no \"{name}\" is drawn, so what spreads it must be a goal too");
        return count;
    }
}
