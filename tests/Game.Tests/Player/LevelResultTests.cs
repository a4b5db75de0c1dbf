/*
 * Checks what starting, winning and losing a level do to lives, streaks, boosters, the difficulty
 * weight and the logged events. xUnit builds a new instance for each test, and its constructor
 * starts a game over an empty MemoryFolder. A test then calls Begin, reports LevelSuccess or
 * LevelFailed, and reads the outcome from the static members of UserDataManager. A result counts
 * only while a started level is open, and the first one closes it. Calling Start again on the same
 * folder plays the part of a restart.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Kit;
using static Gemvault.Player.UserDataManager;

namespace Gemvault.Player.Tests;

public class LevelResultTests
{
    private readonly MemoryFolder folder = new();
    private readonly UserDataManager player;

    public LevelResultTests()
    {
        player = Start();
    }

    /// <summary>
    /// The player field keeps the instance of the first start, so a test that restarts reads
    /// Instance or the static members afterwards.
    /// </summary>
    private UserDataManager Start()
    {
        _ = new Driver(data: folder);
        Instance.InitCheck(false);
        Instance.nextLevel = new() { level = 1 };
        return Instance;
    }

    /// <summary>
    /// Opens a level without any booster; LevelSuccess and LevelFailed have no effect until this
    /// has run.
    /// </summary>
    private static void Begin() => UseStartItems(false, false, false, true, -1);

    [Fact]
    public void A_started_level_is_recorded_once()
    {
        int won = 0;
        int lost = 0;
        onLevelFirstSuccess += () => won++;
        onLevelFailed += () => lost++;
        // No level is open yet, so this must change nothing. Of the six results reported here two
        // count: the first win (level 1 to 2) and the loss right after the second Begin (lives 5
        // to 4).
        LevelFailed();
        Begin();
        LevelSuccess();
        LevelSuccess();
        LevelFailed();
        Begin();
        LevelFailed();
        LevelSuccess();
        Assert.Equal((1, 1, 2, 4), (won, lost, NextLevelID, Life));
        Assert.Equal((1, 0, 1, 1, 1), (FirstTryWinNum, player.curSessionWinStreak, player.lastWinStreak, WinStreakReal, LoseStreak));
    }

    [Fact]
    public void A_game_closed_inside_a_level_has_lost_it_and_one_closed_in_the_celebration_has_not()
    {
        Begin();
        SaveToFile();
        // The save holds a level that was started but not ended. The restart and the two reports
        // after it cost one life together, 5 to 4.
        Start();
        LevelFailed();
        LevelFailed();
        Assert.Equal((4, 1), (Life, LoseStreak));

        Begin();
        Instance.EarnCoin(30);
        LevelSuccess();
        // This save falls between the win and the payout. After the restart a reported loss takes
        // no life, and AddNewCoins still pays the 30 earned coins, 2000 to 2030, and leaves
        // WinFlag down.
        SaveToFile();
        Start();
        LevelFailed();
        Assert.True(LastLevelWinFlag);
        AddNewCoins();
        Assert.Equal((4, 2030, false), (Life, Coin, WinFlag));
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
            LevelFailed();
            Assert.Equal(weight, RecentlyWeight);
        }
        Begin();
        LevelSuccess();
        // One win takes 20 off the weight but not below zero: 60 becomes 40, and 0 stays 0 for
        // level type 2.
        Assert.Equal(Math.Max(0, afterThree - 20), RecentlyWeight);
    }

    [Fact]
    public void Start_boosters_come_out_of_stock_unless_their_time_runs()
    {
        Begin();
        Assert.Equal(("0_0_0", 0), (LevelLog.level_booster, boostPowerups.Count));
        AddStartItemTime(2, 10, true);
        UseStartItems(true, true, false, true, 1);
        // A booster taken from stock is logged as 1 and one whose time runs as 2, even though the
        // third was not picked in the call.
        Assert.Equal("1_1_2", LevelLog.level_booster);
        Assert.Contains(boostPowerups[0], new[] { Constants.PieceHRocketId, Constants.PieceVRocketId });
        Assert.Equal([Constants.PieceBombId, Constants.PieceBombId, Constants.PieceRainbowId], boostPowerups.Skip(1));
        Assert.Equal((2, 2, 3), (StartItemCount(0), StartItemCount(1), StartItemCount(2)));
        ClearBoostPowerups();
        UseStartItems(false, false, true, true, -1);
        // The fourth argument is false here, and the picked rocket stays in stock at 2. The call
        // before it picked the third booster while its time ran, which leaves that stock at 3.
        UseStartItems(true, false, false, false, -1);
        Assert.Equal((2, 3), (StartItemCount(0), StartItemCount(2)));
    }

    [Fact]
    public void During_a_season_a_win_moves_everything_but_the_level()
    {
        // While the season is active the win still raises the session streak, but NextLevelID
        // stays at 1 and no milestone is logged.
        ChampionsLeagueDataMgr.Instance.activityState = EChampionsLeagueState.InActivity;
        Begin();
        LevelSuccess();
        Assert.Equal((1, 1, "JC"), (NextLevelID, player.curSessionWinStreak, LogEventUserType()));
        Assert.Empty(Analytics.Log.Milestones);
    }

    [Fact]
    public void Milestones_are_logged_at_their_levels()
    {
        for (int level = 1; level <= 2000; level++)
        {
            // Set by hand so that the level played equals the loop counter, whatever the previous
            // win did to it.
            player.userData.nextLevel = level;
            Begin();
            LevelSuccess();
        }
        int[] expected =
        [
            1,
            2,
            3,
            5,
            10,
            20,
            30,
            40,
            50,
            60,
            70,
            80,
            90,
            100,
            150,
            200,
            250,
            300,
            400,
            500,
            600,
            700,
            800,
            900,
            1000,
            1100,
            1200,
            1300,
            1400,
            1500,
        ];
        Assert.Equal(expected.Select(level => $"user_level_complete_{level}"), Analytics.Log.Milestones);
        // The test never moves the clock, so even the 24 hour limits are met. The slice [6..] cuts
        // off "first_".
        Assert.Equal(
            [
                "10level_24h",
                "15level_24h",
                "25level_24h",
                "40level_24h",
                "50level_72h",
                "70level_72h",
                "100level_72h",
                "120level_168h",
                "150level_168h",
                "200level_168h",
            ],
            Analytics.Log.Events.Where(entry => entry.Name.StartsWith("first_")).Select(entry => entry.Name[6..])
        );
    }

    [Theory]
    [InlineData(31, 9, 0)]
    [InlineData(32, 9, 1)]
    [InlineData(33, 9, 2)]
    [InlineData(60, 9, 3)]
    [InlineData(60, 2, 2)]
    public void The_streak_counts_from_its_unlock_and_up_to_three(int level, int wins, int streak)
    {
        // Levels 32 and 33 allow a streak of 1 and 2, and later ones at most 3, so nine wins at
        // level 33 read as 2. Fewer wins than that limit read as they are.
        player.userData.nextLevel = level;
        player.userData.winStreak = wins;
        Assert.Equal(streak, WinStreak);
    }
}
