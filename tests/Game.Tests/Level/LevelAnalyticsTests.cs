/*
 * Loses, wins and quits levels and compares the analytics log with the exact names, order and
 * parameters expected. Names picks events by the start of their name, in the order logged, and
 * Keys joins an event's parameter names into one string. Renaming or moving a parameter therefore
 * breaks these tests, even if its value is right.
 */
using Gemvault.Events;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>The analytics events of won and lost levels.</summary>
public class LevelAnalyticsTests
{
    private readonly Driver game = new();

    [Fact]
    public void A_lost_level_is_logged_from_its_first_swap_to_its_end()
    {
        var player = LevelPlayer.Enter(game);
        // The swap is made first because level_start is logged by the first swap, not on entering.
        player.Move();
        player.RunOut();
        game.WaitFor("RevivePopup");
        game.Seconds(1);
        MainGameUIManager.OnLevelFailed(quitEvent: false);
        Assert.Equal(["level_start", "level_out_moves", "level_end_fail"], Names("level_"));

        var start = Analytics.Log.Last("level_start")!;
        Assert.Equal(
            "level level_name level_type start_type level_booster level_booster_ad level_start_bagoftricks "
                + "level_fail_times level_extra_weights SR_effect",
            Keys(start)
        );
        Assert.Equal("0_0_0", start["level_booster"]);
        var end = Analytics.Log.Last("level_end_fail")!;
        // The level is logged as text and the count of failures as a number, and this first loss
        // is already included.
        Assert.Equal(("1", 1), (end["level"], end["level_fail_times"]));
        // The analytics bridge would drop a 64-bit number.
        Assert.IsType<int>(end["level_duration"]);
    }

    [Fact]
    public void A_won_level_is_logged_under_its_own_number()
    {
        LevelPlayer.Enter(game).Win(2);
        game.WaitFor("SuccessPopup");
        var end = Analytics.Log.Last("level_end_success")!;
        Assert.Equal("1", end["level"]);
        // The coins logged must be the same amount that the player is about to receive.
        Assert.Equal(UserDataManager.NewCoinToAdd, end["level_coins"]);
    }

    [Fact]
    public void A_round_of_the_league_is_logged_as_such()
    {
        LevelPlayer.Enter(game).Wait();
        // The league is switched on after the level is ready, and the log methods are called
        // directly, so no moves are needed.
        ChampionsLeagueDataMgr.Instance.activityState = EChampionsLeagueState.InActivity;
        LevelAnalytics.LogStart();
        LevelAnalytics.LogQuit();
        Assert.Equal(["JC_round_start", "JC_round_quit"], Names("JC_"));
        // Only the beginning of the list is fixed here. The start event has JC_duration_days
        // before start_type; the quit event goes straight on to it.
        Assert.StartsWith("JC_round JC_round_level JC_season_id JC_duration_days start_type", Keys(Analytics.Log.Last("JC_round_start")!));
        Assert.StartsWith("JC_round JC_round_level JC_season_id start_type", Keys(Analytics.Log.Last("JC_round_quit")!));
    }

    private static IEnumerable<string> Names(string beginning) =>
        Analytics.Log.Events.Select(logged => logged.Name).Where(name => name.StartsWith(beginning));

    private static string Keys(AnalyticsEvent logged) => string.Join(' ', logged.Parameters.Select(parameter => parameter.Key));
}
