/*
 * Plays a won level and records what the home screen then shows, to check the order of popups and
 * coin payment. The constructor sets the clock to the Christmas weekend and clears tutorials and
 * open popups, so that only the arrival under test is recorded. A test prepares the day, calls
 * WinWithCoins and then WatchArrival, which closes popups as they come. Intersect keeps the
 * recorded order but drops repeats and anything the test does not name.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Shop;
using Gemvault.Testing.Samples;

namespace Gemvault.Home.Tests;

/// <summary>The order of an arrival's steps, with every event and offer running.</summary>
public class ArrivalOrderTests
{
    private const string Coins = "coins paid";
    private const int Prize = 95;

    private readonly EventPlayer player;

    public ArrivalOrderTests()
    {
        var clock = new DeviceClock();
        clock.Set(AllEvents.ChristmasWeekend);
        player = new EventPlayer(AllEvents.Level, clock: clock);
        EventPlayer.SkipTutorials();
        player.CloseAllPopups();
    }

    [Fact]
    public void The_cave_comes_first_then_the_coins_the_offer_of_the_day_the_events_and_the_other_popups()
    {
        StartNextDayInCave();
        WinWithCoins();

        string[] order = [CaveVenturePages.Track, Coins, ShopPages.Weekend, DailyBonusPages.Main, "RateUsPopup"];
        Assert.Equal(order, WatchArrival().Intersect(order));
        Assert.True(UserDataManager.Instance.firstEnterHome);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void Only_the_first_arrival_of_a_run_shows_the_offer_of_the_day()
    {
        player.SkipDays(1);
        WinWithCoins();

        Assert.DoesNotContain(ShopPages.Weekend, WatchArrival());
        // The day passed without a restart, so the offer is held back but remains due.
        Assert.True(WeekendBundleEvent.Instance!.NeedShowFirstPopupInFestivalDay());
    }

    [Fact]
    public void A_cave_level_won_before_the_game_was_closed_opens_no_track()
    {
        CaveVentureDataMgr.Instance.StartEvent();
        WinWithCoins();
        player.Restart();

        // The coins outlast the restart and are still paid, but the cave's track is not opened for
        // them.
        Assert.Equal([Coins], WatchArrival().Intersect([CaveVenturePages.Track, Coins]));
    }

    [Fact]
    public void The_question_for_a_rating_does_not_open_under_the_albums_tutorial()
    {
        var collector = new EventPlayer(60, only: EventType.CardCollect, prepare: game => game.AttachKit());
        UserDataManager.Instance.userData.rateUsData = default;

        collector.WaitFor(CardCollectPages.Start);
        // Closes the pages before the tutorial with the back key. The limit of five presses ends
        // the loop if the tutorial never points at anything.
        for (int presses = 0; presses < 5 && !GuideManager.IsPointing; presses++)
        {
            collector.Game.Until(() => EventPlayer.CanClick);
            collector.Game.Press(Key.Back);
            collector.Game.Seconds(5);
        }

        Assert.True(GuideManager.IsPointing);
        Assert.Equal("Home", EventPlayer.Top);
        // The question is still due, so it was held back and not merely already answered.
        Assert.True(UserDataManager.Instance.NeedPopRatePopup());
    }

    /// <summary>Starts the game on Sunday, in a cave run and with the question for a rating due.</summary>
    private void StartNextDayInCave()
    {
        // Reset before saving, because the restart reads the player from the saved data.
        UserDataManager.Instance.userData.rateUsData = default;
        UserDataManager.SaveToFile();
        player.Restart(daysLater: 1);
        CaveVentureDataMgr.Instance.StartEvent();
    }

    private void WinWithCoins()
    {
        // Set before the win, so that the coins are still to be paid when the home screen opens.
        UserDataManager.Instance.gameData.newCoins = Prize;
        player.Win();
    }

    /// <summary>Closes each popup, and returns their ids and the payment of the level's coins in the order in which they came.</summary>
    private List<string> WatchArrival()
    {
        List<string> seen = [];
        // Ends only when the arrival is over and the last popup has closed. Call it after a win
        // whose coins are unpaid: if the win flag is already down, the first pass would record a
        // payment.
        while (!HomeSceneManager.HasArrived || PopupManager.IsOpen)
        {
            player.Game.Until(() => HasJustPaid() || HomeSceneManager.HasArrived || PopupManager.IsOpen && EventPlayer.CanClick);
            // Checked before the popup, so a payment is noted first when both are there. The popup
            // is then picked up in the next pass.
            if (HasJustPaid())
            {
                seen.Add(Coins);
            }
            else if (PopupManager.IsOpen)
            {
                seen.Add(EventPlayer.Top);
                player.Game.Press(Key.Back);
            }
            // Stops a popup that keeps coming back from looping for ever, and lists what was seen.
            Assert.True(seen.Count < 50, string.Join(", ", seen));
        }
        return seen;

        // The win flag falling is the sign of payment. Looking into the list makes it count once.
        bool HasJustPaid() => !UserDataManager.WinFlag && !seen.Contains(Coins);
    }
}
