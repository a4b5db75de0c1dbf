/*
 * Checks the ranking from the service's text to the rows on the page. Table feeds text straight
 * into LeaderboardPageData and LeaderboardTable, without a screen, while the other tests start an
 * EventPlayer, turn to the ranking tab with Turn and use the attached kit as the service. The
 * kit's answers reach the page through static callbacks, which some tests raise themselves.
 */
using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>The leaderboard: reading the service's pages, the order of players, and the page with and without a connection.</summary>
public sealed class LeaderboardTests
{
    private const string Offline = "RankingPage_Offline_Text";

    /// <summary>
    /// Filled by the prepare callback while a player starts, so it is null until then, and again
    /// after a start without a kit.
    /// </summary>
    private TestKit? kit;

    /// <summary>
    /// Sorting values may be nested or flat, and numbers may come as text. In the flat form cup_2
    /// goes before cup: 7 counts and not 1. In the last case the null record is passed over and the
    /// unreadable avatar becomes 0 and 0.
    /// </summary>
    [Theory]
    [InlineData("""{"records":[{"userId":"a","username":"Ada","avatarData":"3|2","sortData":{"cup":7,"level":50,"levelTime":9}}]}""", 3, 2)]
    [InlineData("""{"size":1,"records":[{"_id":"a","Name":"Ada","Avatar":"3|2","level":"50","cup":1,"cup_2":"7"}]}""", 3, 2)]
    [InlineData("""{"location":null,"records":[null,{"_id":"a","Name":"Ada","Avatar":"x","level":50,"cup":7,"levelTime":[]}]}""", 0, 0)]
    public void Both_forms_of_a_page_are_read(string text, int avatar, int frame)
    {
        Assert.Equal(new RankEntry(1, "Ada", avatar, frame, 50) { Cups = 7 }, Table(text)[0]);
    }

    [Theory]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("""{"page":1,"records":"none"}""")]
    public void An_unreadable_answer_leaves_the_cached_list(string text)
    {
        var player = Connected();
        Turn(player);
        // Read after the page has loaded, so it holds the good answer that the unreadable one must
        // not replace.
        string? cached = UserDataManager.CurrentLocalRankDataCache.globalRankData;
        Kit.GameSDKCallbackListener.OnGetRankDataSuccessEvent!(text);
        Assert.Equal(cached, UserDataManager.CurrentLocalRankDataCache.globalRankData);
        Assert.Equal(100, player.Game.Find<RankingList>()!.Rows.Count);
    }

    [Fact]
    public void Players_rank_by_level_then_crowns_then_time_and_the_own_record_is_brought_up_to_date()
    {
        const string page = """
            {"records":[{"_id":"1","Name":"late","level":23,"levelTime":9},{"_id":"me","Name":"old","level":2,"levelTime":5},
            {"_id":"2","Name":"early","level":23,"levelTime":1},{"_id":"3","Name":"crowned","level":23,"cup":1,"levelTime":99},
            {"_id":"4","Name":"ahead","level":24}]}
            """;
        // The own record is found by the id "me" and takes the current name and progress in place
        // of "old" and level 2. It then stands at 23, as the next level is 24, without crowns, and
        // between the times 1 and 9.
        Assert.Equal(["ahead", "crowned", "early", "Robin", "late"], Table(page).Select(entry => entry.Name));
    }

    [Fact]
    public void A_player_below_place_100_is_not_listed()
    {
        // A hundred records at level 99 fill the table, so the player at level 24 would come 101st
        // and is cut off.
        var table = Table($$"""{"records":[{{string.Join(',', Enumerable.Repeat("""{"_id":"a","level":99}""", 100))}}]}""");
        Assert.Equal((100, false), (table.Length, table.Any(entry => entry.IsPlayer)));
    }

    [Fact]
    public void Each_list_is_asked_for_once_and_a_pull_only_after_a_pause()
    {
        var player = Connected();
        Turn(player);
        foreach (string tab in new[] { "RankingPage_Region_Tab", "RankingPage_World_Tab", "RankingPage_Region_Tab" })
        {
            player.Game.Tap(tab);
            player.Game.Seconds(0.5f);
        }
        // The global list has 100 rows, so 34 shows that the region's list is the one on display
        // after the last tap.
        Assert.Equal(34, player.Game.Find<RankingList>()!.Rows.Count);
        foreach (int pause in new[] { 0, 15, 6 })
        {
            player.Game.Clock.Skip(TimeSpan.FromSeconds(pause));
            player.Game.Drag(new(0, 300), new(0, -200));
            player.Game.Seconds(1);
        }
        // Opening the page, three taps and three pulls are seven occasions to ask, yet five
        // requests go out.
        var requests = kit!.Calls.Where(call => call.Name.EndsWith("getRankData")).Select(call => (bool)call.Args[3]);
        Assert.Equal([false, false, true, true, true], requests);
    }

    [Fact]
    public void Without_a_kit_the_cached_list_is_shown_and_otherwise_the_tip()
    {
        bool hasKit = true;
        // The callback reads hasKit whenever the game starts: the first start has a kit and fills
        // the cache, and the restart, after the variable was changed, has none.
        var player = new EventPlayer(24, prepare: driver => kit = hasKit ? driver.AttachKit() : null);
        player.CloseAllPopups();
        hasKit = false;
        player.Restart();
        Turn(player);
        Assert.Null(player.Game.Find(Offline));

        // A tap on the pinned row scrolls to the player's own row, which makes the pinned copy
        // needless. The arrow leads back to the top, where it is needed again.
        player.Game.Tap("PinnedRow");
        player.Game.Seconds(0.5f);
        Assert.Null(player.Game.Find("PinnedRow"));
        Assert.NotNull(player.Game.Find("Robin"));
        player.Game.Tap("ui/arrow_up");
        player.Game.Seconds(2.5f);
        Assert.NotNull(player.Game.Find("PinnedRow"));
        Assert.Null(player.Game.Find("ui/arrow_down"));

        // This list was not opened while there was a kit, so nothing is cached and the tip has to
        // appear.
        player.Game.Tap("RankingPage_Region_Tab");
        player.Game.WaitFor(Offline, 1);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void A_slow_service_is_not_reported_as_no_connection()
    {
        // A null answer leaves the request open. The tip must wait for the failure callback below
        // and not come from mere silence.
        var player = new EventPlayer(24, prepare: driver => driver.AttachKit().Answers["getRankData"] = null);
        Turn(player);
        Assert.Null(player.Game.Find(Offline));
        Kit.GameSDKCallbackListener.OnGetRankDataFailEvent!(1);
        player.Game.WaitFor(Offline, 1);
    }

    [Fact]
    public void The_champions_robots_join_only_the_global_list()
    {
        Testing.Samples.Champions.Season(new Driver());
        var empty = new LeaderboardPageData();
        var table = LeaderboardTable.Build(empty, isLocal: false);
        // Index 13 is place 14: the service's page is empty, so the other 19 rows are the robots.
        // The local table holds the player alone.
        Assert.Equal((20, 13), (table.Length, Array.FindIndex(table, entry => entry.IsPlayer)));
        Assert.Single(LeaderboardTable.Build(empty, isLocal: true));
    }

    private static RankEntry[] Table(string text)
    {
        // Created for its effect on the static state, which the two calls below fill. The id has
        // to be set before Build, which looks for the own record by it.
        _ = new Driver();
        EventPlayer.LoadAtLevel(24);
        UserDataManager.SetUId("me");
        return LeaderboardTable.Build(LeaderboardPageData.Read(text)!, isLocal: false);
    }

    private static void Turn(EventPlayer player)
    {
        player.CloseAllPopups();
        player.Game.Seconds(0.5f);
        player.Game.Tap("Home_Ranking_Tab");
        player.Game.Seconds(1);
    }

    private EventPlayer Connected() => new(24, prepare: driver => kit = driver.AttachKit());
}
