/*
 * Plays a shopper through wins, restarts and purchases on a controlled clock, and checks which
 * offer popups open by themselves and which offer buttons home still has. The story tests begin
 * with Arrive from Shopper, which sets up Player, Kit and the local time. Player.CloseAllPopups is
 * both a step and a probe: it clears the way and returns the names of what it closed, so these
 * calls cannot be dropped or reordered. The tests over a whole year and over the festival list
 * build a Driver of their own and ask the event classes or configs directly.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop.Tests;

/// <summary>When the starter, weekend and festival offers come and go.</summary>
public sealed class OfferTests : Shopper
{
    [Fact]
    public void The_starter_offer_comes_when_it_opens_then_daily_after_two_wins_and_ends_with_a_purchase()
    {
        Arrive(level: 20);
        Assert.Empty(Player.CloseAllPopups());
        Assert.Equal([ShopPages.Starter], AfterWin());
        Assert.Empty(AfterWin());
        // On the new day one win is not enough: the first brings nothing, the second brings the
        // page.
        Player.Restart(daysLater: 1);
        Assert.Empty(Player.CloseAllPopups());
        Assert.Empty(AfterWin());
        Assert.Equal([ShopPages.Starter], AfterWin());

        WaitFor("Home");
        Game.Tap("StarterBundleButton");
        WaitFor(ShopPages.Starter);
        Buy();
        // Buy has already closed the thank-you popup, so only the rewards are left to close.
        Assert.Equal(["CommonRewardPopup"], Player.CloseAllPopups());
        Assert.Null(Game.Find("StarterBundleButton"));
        Player.Restart(daysLater: 1);
        Player.CloseAllPopups();
        Assert.Null(Game.Find("StarterBundleButton"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_weekend_offer_comes_daily_until_it_is_bought_and_again_with_the_next_week(bool buysInShop)
    {
        // A Friday, seven hours after the weekend opens at 06:00. The restarts below lead to
        // Saturday and Sunday at about the same hour, and then half a day further.
        Arrive(level: 120, "2030-03-08 13:00");
        Assert.Contains(ShopPages.Weekend, Player.CloseAllPopups());
        Player.Restart();
        Assert.Empty(Player.CloseAllPopups());
        Player.Restart(daysLater: 1);
        Assert.Equal([ShopPages.Weekend], Player.CloseAllPopups());
        WaitFor("Home");
        if (buysInShop)
            HomeSceneUIManager.Instance!.OnClickCoinBtn();
        else
            Game.Tap("WeekendBundleButton");
        WaitFor(buysInShop ? ShopPages.Shop : ShopPages.Weekend);
        // The shop shows several cards, so the bundle is named there; on the offer's own page the
        // foremost buy button will do.
        Buy(buysInShop ? "WeekendBundle" : null);
        WaitFor("CommonRewardPopup");
        Game.Tap(Vector2.Zero);
        WaitFor("Home");
        Assert.Null(Game.Find("WeekendBundleButton"));
        Player.Restart(daysLater: 1);
        Assert.Empty(Player.CloseAllPopups());
        // Monday 01:00 is in the old window but in a new week.
        Player.Restart(daysLater: 0.5);
        Assert.Equal([ShopPages.Weekend], Player.CloseAllPopups());
    }

    [Fact]
    public void The_festival_waits_for_the_starter_and_comes_once_on_each_of_its_days()
    {
        Arrive(level: 47, "2026-12-21 12:00");
        Assert.Equal([ShopPages.Starter], Player.CloseAllPopups());
        Assert.Equal([ShopPages.Festival], AfterWin());
        Player.Restart(daysLater: 1);
        Assert.Empty(Player.CloseAllPopups());
        // This is 24 December. The restart before it landed on the 22nd, which brought no popup.
        Player.Restart(daysLater: 2);
        Assert.Equal([ShopPages.Festival], Player.CloseAllPopups());
        Player.Restart();
        Assert.Empty(Player.CloseAllPopups());

        Game.Tap("FestivalBundleButton");
        WaitFor(ShopPages.Festival);
        Buy();
        Player.CloseAllPopups();
        Assert.Equal("gemvault.christmas_bundle", Analytics.Log.Last("purchase_success")!["product_id"]);
        // Unlike the starter and weekend buttons, this one stays after a purchase.
        Assert.NotNull(Game.Find("FestivalBundleButton"));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Through_a_year_each_offer_runs_in_its_hours()
    {
        var zone = TimeZones.Find("Europe/Berlin");
        // The clock skips real hours, so in this zone the local hour jumps at both daylight-saving
        // changes, and the windows are checked there too. Starting at half past keeps each sample
        // off the edges of an hour.
        var game = new Driver(clock: new DeviceClock(new(2027, 1, 5, 0, 30, 0, TimeSpan.Zero), zone));
        EventPlayer.LoadAtLevel(120);
        HashSet<EProductKey> festivals = [];
        for (int hour = 0; hour < 365 * 24; hour++, game.Clock.Skip(TimeSpan.FromHours(1)))
        {
            var now = game.Stage.Clock.LocalNow;
            // Counts hours from Monday 00:00. DayOfWeek starts with Sunday as 0, so Friday 06:30
            // gives (5 + 6) % 7 = 4 days and 4 * 24 + 6 = 102.
            int weekHour = ((int)now.DayOfWeek + 6) % 7 * 24 + now.Hour;
            // The weekend wraps around the end of the count: Friday 06:00 to Monday 02:00. Chain 2
            // runs from Monday 06:00 to Friday 02:00, which leaves two gaps of four hours with no
            // chain.
            bool isWeekend = weekHour is < 2 or >= 4 * 24 + 6;
            string chain =
                isWeekend ? "1"
                : weekHour is >= 6 and < 4 * 24 + 2 ? "2"
                : "none";
            var endless = new EndlessPackEvent();
            // The time stands on both sides so that a failure names the hour at which it happened.
            Assert.Equal(
                (now, isWeekend, chain),
                (now, new WeekendBundleEvent().ActiveCheck(), endless.ActiveCheck() ? endless.ID : "none")
            );
            var festival = new FestivalBundleEvent();
            if (festival.ActiveCheck() && festival.IsThanksGivingDay() >= 0)
                festivals.Add(festival.GetProductKey());
        }
        Assert.Equal(10, festivals.Count);
    }

    [Fact]
    public void Every_festival_has_its_pictures_and_lies_around_its_days()
    {
        var game = new Driver();
        foreach (var festival in Configs.Get<FestivalList>())
        {
            Assert.Contains(festival.stall, Configs.Get<OfferSettings>().stalls.Keys);
            foreach (string? picture in new[] { festival.protoDisplayer, festival.shopIcon, festival.shopBg })
                Assert.EndsWith(festival.stall, picture);
            // Noon of each listed day, in local time, must lie within the festival's window.
            foreach (var (year, month, day) in festival.festivalDays)
                Assert.InRange(game.Stage.Clock.ToUnix(new DateTime(year, month, day, 12, 0, 0)), festival.startTime, festival.endTime);
        }
    }

    /// <summary>
    /// The first record is not valid JSON, and the second has a null id and extreme times. The
    /// third parses, and its window in Unix seconds covers the test's date, so it looks current.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("""{"id":null,"rewardId":7,"endTime":9000000000,"lastLogTime":9000000000000000000,"lastPopupData":-9000000000000000000}""")]
    [InlineData("""{"id":"2","rewardId":2,"curClaimIndex":99,"startTime":1798000000,"endTime":1798400000}""")]
    public void A_damaged_record_costs_no_offer(string text)
    {
        // A Saturday after Christmas, when all four offers run. Arrive drops the endless pack from
        // the events unless it is asked for.
        Arrive(level: 120, "2026-12-26 12:00", events: EventType.EndlessPack);
        EventType[] offers = [EventType.StarterBundle, EventType.EndlessPack, EventType.FestivalBundle, EventType.WeekendBundle];
        Player.CloseAllPopups();
        foreach (var offer in offers)
            UserDataManager.SaveEventData((int)offer, text);
        AfterWin();
        Assert.All(offers, offer => Assert.NotNull(Game.Find($"{offer}Button")));
        Assert.Empty(Game.Errors);
    }

    private List<string> AfterWin()
    {
        Player.Win();
        return Player.CloseAllPopups();
    }
}
