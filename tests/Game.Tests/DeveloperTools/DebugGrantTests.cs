/*
 * Checks what debug mode hands to the player on loading, on winning and at the start of a card
 * season. The flags live on the shared GameSDKConfig.Instance, so each test sets them before the
 * load or win it measures. EventPlayer and its like then bring the player to the right level, and
 * the amounts are read back from the shared data managers.
 */
using Gemvault.Events;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.DeveloperTools.Tests;

public sealed class DebugGrantTests
{
    private readonly Driver driver = new();

    [Fact]
    public void Every_load_sets_coins_stars_and_stock()
    {
        GameSDKConfig.Instance.debugMode = true;
        EventPlayer.LoadAtLevel(12);
        // Saving and then forcing InitCheck makes a further load. The amounts come out as fixed
        // totals and do not pile up from load to load.
        UserDataManager.SaveToFile();
        UserDataManager.Instance.InitCheck(force: true);
        var player = UserDataManager.Instance.userData;
        Assert.Equal((50000, 100, 12), (player.coins, player.stars, UserDataManager.StartItemCount(2)));
        Assert.Empty(driver.Errors);
    }

    [Theory]
    [InlineData(false, true, 1)]
    [InlineData(true, false, 1)]
    [InlineData(true, true, 100)]
    public void The_token_boost_needs_both_flags(bool isDebug, bool isBoosted, int keys)
    {
        EventPlayer.LoadAtLevel(48);
        EventPlayer.RecordWin();
        // The flags change after the first win, so the number read below belongs to the second
        // one.
        GameSDKConfig.Instance.debugMode = isDebug;
        GameSDKConfig.Instance.tokenBoostMode = isBoosted;
        EventPlayer.RecordWin();
        Assert.Equal(keys, BattlePassDataMgr.Instance.LastWinPropNum);
    }

    [Fact]
    public void The_token_boost_counts_two_thousand_pieces_for_the_collect_event()
    {
        GameSDKConfig.Instance.debugMode = true;
        GameSDKConfig.Instance.tokenBoostMode = true;
        EventPlayer.LoadAtLevel(48);
        CollectRun.MoveTo(box: 0, pieces: 0);
        CollectRun.Clear(7);
        EventPlayer.RecordWin();
        CollectDataMgr.Instance.CreditWin();
        // The boost replaces the count: seven cleared pieces give 2000, not 2007.
        Assert.Equal(2000, CollectDataMgr.Instance.eventData.progress);
    }

    [Fact]
    public void A_win_gives_story_tokens_up_to_the_most_that_can_be_spent()
    {
        GameSDKConfig.Instance.debugMode = true;
        StoryPlayer.Prepare(chapter: 0, built: 0);
        EventPlayer.RecordWin();
        var story = BuildEventDataMgr.Instance.EventData;
        // The grant is 500 but stops at the cap, so a maxToken of 300 would leave 300.
        Assert.Equal(Math.Min(500, story.maxToken), story.tokenCount);
    }

    [Fact]
    public void A_card_season_starts_with_stars()
    {
        GameSDKConfig.Instance.debugMode = true;
        EventPlayer.LoadAtLevel(60);
        Assert.InRange(CardSeason.Start().ownedStars, 900, 920);
    }
}
