/*
 * Feeds goal and reward changes straight to the HUD, without playing moves, and reads back its
 * counters. Enter replaces the level's goals with pairs of a piece id and an amount. Negative
 * changes bring a goal closer and positive ones add to what is left.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Level.Tests;

/// <summary>The counters above the board.</summary>
public class GoalDisplayTests
{
    private const int Lawn = 109;
    private const int Grass = 102;
    private const int Crate = 101;

    private readonly Driver game = new();

    private static MainGameUIManager Display => MainGameUIManager.Instance;

    private void Enter(params int[][] goals) => LevelPlayer.Enter(game, change: level => level.targetInfo = goals);

    [Fact]
    public void What_a_goal_may_still_bring_is_done_only_after_it()
    {
        Enter([Lawn, 1], [Grass, 2]);
        Display.SetTargetLock(Lawn, Grass);
        // The lock is set twice on purpose: finishing the lawn once must still release the grass.
        Display.SetTargetLock(Lawn, Grass);
        // Grass falls from 2 to 0 but stays open, as the unfinished lawn may bring more. It does,
        // so grass is back at 1 when the lawn is done and needs one more.
        Display.UpdateLevelTargetDisplay(Grass, -2);
        Assert.False(MainGameUIManager.TargetComplete(Grass));
        Display.UpdateLevelTargetDisplay(Grass, 1);
        Display.UpdateLevelTargetDisplay(Lawn, -1);
        Assert.True(MainGameUIManager.TargetComplete(Lawn));
        Assert.False(Display.IsAllLevelTargetDisplayCompleted);
        Display.UpdateLevelTargetDisplay(Grass, -1);
        Assert.True(MainGameUIManager.TargetComplete(Grass));
        Assert.True(Display.IsAllLevelTargetDisplayCompleted);
    }

    [Fact]
    public void Analytics_list_the_goals_by_their_slots_in_the_file()
    {
        Enter([0, 0], [Crate, 5], [Grass, 3]);
        Display.UpdateLevelTargetDisplay(Crate, -2);
        // The empty first slot and the missing fourth give -1; the crates have 5 - 2 = 3 left and
        // the grass its 3.
        Assert.Equal([-1, 3, 3, -1], MainGameUIManager.RemainGoals());
    }

    [Fact]
    public void A_reward_level_counts_coins_and_forgives_goals_in_its_file()
    {
        LevelPlayer.Enter(
            game,
            change: level =>
            {
                level.levelType = GameLevel.Reward;
                level.targetInfo =
                [
                    [Crate, 5],
                ];
            }
        );
        Display.UpdateLevelTargetDisplay(Crate, -1);
        Assert.Equal([-1, -1, -1, -1], MainGameUIManager.RemainGoals());
        Display.UpdateRewardDisplay(Constants.PieceCoinId, 7, forceSet: false, lockDisplay: false);
        // The forced value of 20 replaces the 7 and locks the display, so the coin that follows
        // does not make it 21.
        Display.UpdateRewardDisplay(Constants.PieceCoinId, 20, forceSet: true, lockDisplay: true);
        Display.UpdateRewardDisplay(Constants.PieceCoinId, 1, forceSet: false, lockDisplay: false);
        Assert.Contains("20", game.Texts);
    }
}
