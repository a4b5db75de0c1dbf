/*
 * Checks how the outcome of a level is booked in the player's data: lives, coins, streaks,
 * boosters and reported milestones. Start builds a game over an in-memory folder, so a second call
 * on the same folder plays a restart that finds what SaveToFile wrote. A test opens a level with
 * Begin and then reports LevelSuccess or LevelFailed; a report with no open level is expected to
 * change nothing. Results are read from UserDataManager's static members and from the analytics
 * log.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Tests.Foundation;

public class LevelResultTests
{
    private readonly MemoryFolder folder = new();
    /// <summary>
    /// Holds the manager of the first Start and is not assigned again, so the test that restarts
    /// reads the static members instead.
    /// </summary>
    private readonly UserDataManager player;

    public LevelResultTests()
    {
        player = Start();
    }

    private UserDataManager Start()
    {
        // The driver comes first because Instance is used only once a game exists over the folder.
        _ = new Driver(data: folder);
        UserDataManager.Instance.InitCheck(false);
        UserDataManager.Instance.nextLevel = new() { level = 1 };
        return UserDataManager.Instance;
    }

    private static void Begin() => UserDataManager.UseStartItems(false, false, false, true, -1);

    [Fact]
    public void A_started_level_is_booked_once()
    {
        int won = 0, lost = 0;
        UserDataManager.onLevelFirstSuccess += () => won++;
        UserDataManager.onLevelFailed += () => lost++;
        // No level is open yet, so this loss must not count. After that each Begin accepts one
        // result: the first keeps its win, the second its loss, and the three surplus reports fall
        // away.
        UserDataManager.LevelFailed();
        Begin();
        UserDataManager.LevelSuccess();
        UserDataManager.LevelSuccess();
        UserDataManager.LevelFailed();
        Begin();
        UserDataManager.LevelFailed();
        UserDataManager.LevelSuccess();
        // One win moves the level from 1 to 2, and one loss takes the lives from 5 to 4.
        Assert.Equal((1, 1, 2, 4), (won, lost, UserDataManager.NextLevelID, UserDataManager.Life));
        Assert.Equal((1, 0, 1, 1, 1), (UserDataManager.FirstTryWinNum, player.curSessionWinStreak, player.lastWinStreak, UserDataManager.WinStreakReal, UserDataManager.LoseStreak));
    }

    [Fact]
    public void A_game_closed_inside_a_level_has_lost_it_and_one_closed_in_the_celebration_has_not()
    {
        Begin();
        UserDataManager.SaveToFile();
        Start();
        // The level left open before the restart costs one life in total, even with two more
        // reports of its loss.
        UserDataManager.LevelFailed();
        UserDataManager.LevelFailed();
        Assert.Equal((4, 1), (UserDataManager.Life, UserDataManager.LoseStreak));

        Begin();
        UserDataManager.Instance.EarnCoin(30);
        UserDataManager.LevelSuccess();
        UserDataManager.SaveToFile();
        Start();
        // This level was won before the game closed, so the report must not cost a life. The coins
        // come to 2,000 + 30 = 2,030 once AddNewCoins has run.
        UserDataManager.LevelFailed();
        Assert.True(UserDataManager.LastLevelWinFlag);
        UserDataManager.AddNewCoins();
        Assert.Equal((4, 2030, false), (UserDataManager.Life, UserDataManager.Coin, UserDataManager.WinFlag));
        Assert.Equal("none", Analytics.Log.Last("rewards_get")!["reward_get_source"]);
    }

    [Theory]
    [InlineData(0, 0, 20, 60)]
    [InlineData(1, 0, 0, 20)]
    [InlineData(2, 0, 0, 0)]
    [InlineData(4, 20, 40, 60)]
    public void Losses_in_a_row_make_the_next_tries_easier(int levelType, int afterOne, int afterTwo, int afterThree)
    {
        player.nextLevel = new() { levelType = levelType };
        foreach (int weight in (int[])[afterOne, afterTwo, afterThree])
        {
            Begin();
            UserDataManager.LevelFailed();
            Assert.Equal(weight, UserDataManager.RecentlyWeight);
        }
        Begin();
        UserDataManager.LevelSuccess();
        // A win takes 20 off the weight but never goes below zero: level type 0 falls from 60 to
        // 40, and type 2 stays at 0.
        Assert.Equal(Math.Max(0, afterThree - 20), UserDataManager.RecentlyWeight);
    }

    [Fact]
    public void Start_boosters_come_out_of_stock_unless_their_time_runs()
    {
        Begin();
        Assert.Equal(("0_0_0", 0), (UserDataManager.LevelLog.level_booster, UserDataManager.boostPowerups.Count));
        UserDataManager.AddStartItemTime(2, 10, true);
        // Booster 2 is not chosen here, but its time is running, so it joins in anyway and is
        // logged as 2 instead of 1.
        UserDataManager.UseStartItems(true, true, false, true, 1);
        Assert.Equal("1_1_2", UserDataManager.LevelLog.level_booster);
        Assert.Contains(UserDataManager.boostPowerups[0], new[] { Constants.PieceHRocketId, Constants.PieceVRocketId });
        Assert.Equal([Constants.PieceBombId, Constants.PieceBombId, Constants.PieceRainbowId], UserDataManager.boostPowerups.Skip(1));
        // The two chosen boosters each lose one from stock, while the timed one keeps its 3.
        Assert.Equal((2, 2, 3), (UserDataManager.StartItemCount(0), UserDataManager.StartItemCount(1), UserDataManager.StartItemCount(2)));
        UserDataManager.ClearBoostPowerups();
        UserDataManager.UseStartItems(false, false, true, true, -1);
        // With the fourth argument false, the chosen booster is not taken from stock, so booster 0
        // stays at 2.
        UserDataManager.UseStartItems(true, false, false, false, -1);
        Assert.Equal((2, 3), (UserDataManager.StartItemCount(0), UserDataManager.StartItemCount(2)));
    }

    [Fact]
    public void During_a_season_a_win_moves_everything_but_the_level()
    {
        ChampionsLeagueDataMgr.Instance.activityState = EChampionsLeagueState.InActivity;
        Begin();
        UserDataManager.LevelSuccess();
        // The win counts for the session's streak, but the next level stays 1 and no milestone is
        // reported.
        Assert.Equal((1, 1, "JC"), (UserDataManager.NextLevelID, player.curSessionWinStreak, UserDataManager.LogEventUserType()));
        Assert.Empty(Analytics.Log.Milestones);
    }

    [Fact]
    public void Milestones_are_reported_at_their_levels()
    {
        for (int level = 1; level <= 2000; level++)
        {
            // Sets the level directly, so the loop does not depend on the win before it to move
            // on.
            player.userData.nextLevel = level;
            Begin();
            UserDataManager.LevelSuccess();
        }
        // The steps widen: tens up to 100, fifties up to 250, then hundreds from 300 to 1,500. The
        // loop runs on to 2,000 to show that nothing follows.
        int[] expected = [1, 2, 3, 5, .. Enumerable.Range(1, 10).Select(ten => ten * 10), 150, 200, 250, .. Enumerable.Range(3, 13).Select(hundred => hundred * 100)];
        Assert.Equal(expected.Select(level => $"user_level_complete_{level}"), Analytics.Log.Milestones);
        // All levels are won within moments, so every time limit is met. The slice cuts off the
        // six characters of "first_".
        Assert.Equal(["10level_24h", "15level_24h", "25level_24h", "40level_24h", "50level_72h", "70level_72h", "100level_72h", "120level_168h", "150level_168h", "200level_168h"],
            Analytics.Log.Events.Where(entry => entry.Name.StartsWith("first_")).Select(entry => entry.Name[6..]));
    }

    [Theory]
    [InlineData(31, 9, 0)]
    [InlineData(32, 9, 1)]
    [InlineData(33, 9, 2)]
    [InlineData(60, 9, 3)]
    [InlineData(60, 2, 2)]
    public void The_streak_counts_from_its_unlock_and_up_to_three(int level, int wins, int streak)
    {
        (player.userData.nextLevel, player.userData.winStreak) = (level, wins);
        // The cases fit the smallest of three numbers: the wins, the level minus 31, and 3. Level
        // 33 with 9 wins gives 2.
        Assert.Equal(streak, UserDataManager.WinStreak);
    }
}
