/*
 * Checks how the league data manager turns a JSON list of seasons into its state and into the
 * limit of the main levels, with no home screen involved. Season writes one entry, Send passes a
 * list to the manager, and Enter goes on until the season runs. The manager is a singleton, so the
 * constructor loads a fresh player before each test, at level 201, one past the 200 that Season
 * asks for by default.
 */
using Gemvault.Player;
using static Gemvault.Events.EChampionsLeagueState;

namespace Gemvault.Events.Tests;

/// <summary>How the champions league reads the kit's status list, and how it limits the main levels.</summary>
public sealed class ChampionsSeasonTests
{
    private readonly Driver driver = new();

    public ChampionsSeasonTests() => EventPlayer.LoadAtLevel(201);

    private static ChampionsLeagueDataMgr League => ChampionsLeagueDataMgr.Instance;

    [Fact]
    public void The_main_levels_end_where_the_running_season_asks_and_then_where_the_next_does()
    {
        Assert.Equal(2500, UserDataManager.MaxLevel);
        Enter(Season("7", level: 150));
        Assert.True(UserDataManager.MaxLevelReached);
        Assert.InRange(League.NextLevelId, 1, 150);

        // The new list alone does not move the limit. It stays at 150 until the tick settles
        // season 7, and only then does season 8 raise it to 300, which gives a player at level 201
        // main levels again.
        Send(Season("7", level: 150, isEnabled: false), Season("8", level: 300));
        Assert.Equal(150, UserDataManager.MaxLevel);
        League.TickRefreshData();
        Assert.Equal((Reward, 300), (League.activityState, UserDataManager.MaxLevel));

        League.ClaimRewardSettle();
        Assert.Equal((Normal, 201), (League.activityState, UserDataManager.CurrentLevelID));
    }

    [Fact]
    public void A_season_that_was_closed_without_a_prize_stays_closed_before_the_next_is_known()
    {
        Enter(Season("7"));
        // With 10 crowns for each robot and none for the player, the season ends as Finished
        // instead of Reward.
        League.AllRobotInfo.ForEach(robot => robot.winPropCount = 10);
        Send(Season("7", isEnabled: false));
        League.TickRefreshData();
        Assert.Equal(Finished, League.activityState);
        League.FailSettle();
        UserDataManager.Instance.InitEventDataMgr();
        Assert.Equal(Normal, League.activityState);
    }

    [Fact]
    public void Seasons_that_are_over_are_listed_once_and_never_announced()
    {
        // One season is over by its date, the other by its flag. Season 11 then returns with an
        // end nine days ahead and is still not announced.
        string[] over = [Season("11", days: -1), Season("1", isEnabled: false)];
        Send([.. over, .. over, Season("11"), Season("0")]);
        Assert.Equal(("11,200|1,200", 0), (League.eventData.finishedChamps, League.eventData.nextChampId));
    }

    [Theory]
    [InlineData("x")]
    [InlineData("99999999999")]
    public void An_id_that_is_no_integer_ends_the_list(string id)
    {
        Send(Season("7"), Season(id), Season("9"));
        League.OnGetRemoteEventData("[{");
        Assert.Equal(7, League.eventData.nextChampId);
        Assert.Empty(driver.Errors);
    }

    /// <summary>
    /// The outer ranges equal the middle one scaled by 1.25 and by 0.5 and rounded down: 35 × 1.25
    /// = 43.75 gives 43, and 35 × 0.5 = 17.5 gives 17.
    /// </summary>
    [Theory]
    [InlineData(250, 43, 50)]
    [InlineData(0, 35, 40)]
    [InlineData(-250, 17, 20)]
    public void The_keenest_robot_adapts_its_day_to_the_players_lead(int lead, int least, int most)
    {
        var robots = ChampionsRobotInfo.MakeRobotData(playerScore: lead);
        Assert.InRange(robots[0].targetRounds, least, most);
        Assert.All(robots.Where(robot => robot.strategyIndex == 4), robot => Assert.InRange(robot.targetRounds, 5, 10));
    }

    private static void Send(params string[] seasons) => League.OnGetRemoteEventData($"[{string.Join(',', seasons)}]");

    private static void Enter(string season)
    {
        // The order matters: the list makes the season known, the check unlocks it, and only then
        // can it start.
        Send(season);
        League.CheckNeedUnlockChamp();
        League.StartNewChampionsLeague();
    }

    private string Season(string id, int level = 200, int days = 9, bool isEnabled = true) =>
        Json.Write(
            new ChampionsRemoteData
            {
                eventType = 1,
                isEnable = isEnabled,
                effectiveEndTime = driver.Clock.UtcNow.AddDays(days).ToUnixTimeMilliseconds(),
                metadata = [new("RaceId", id), new("RequestLvId", $"{level}")],
            }
        );
}
