/*
 * Plays the daily bonus, which offers one page per local day and pays the next day of a seven-day
 * cycle when it is claimed. Unlocked wins the level that opens the event and leaves the page to
 * come; the tests then claim, close or restart, often with the clock moved. They check that a day
 * is neither paid twice nor lost, and that the page comes up only at a start of the game.
 */
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>The daily bonus, played at the home screen.</summary>
public sealed class DailyBonusTests
{
    private const string Page = DailyBonusPages.Main;

    private static DailyBonusDataMgr Model => DailyBonusDataMgr.Instance;

    [Fact]
    public void Each_visit_takes_the_next_day_however_many_were_missed()
    {
        var player = new EventPlayer(32, EventType.DailyBonus);
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        player.Win();
        // Seven prizes and the first one again, to show the cycle wrapping around.
        foreach (var (visit, coins) in new[] { 50, 50, 100, 50, 50, 50, 250, 50 }.Index())
        {
            player.WaitFor(Page);
            int before = UserDataManager.Coin;
            player.Game.Tap("Common_Claim_Button");
            player.Game.Seconds(0.2f);
            // A second tap on the button must not claim another day.
            player.Game.Tap("Common_Claim_Button");
            player.WaitFor("CommonRewardPopup");
            player.Game.Tap(Vector2.Zero);
            Assert.Empty(player.CloseAllPopups());
            Assert.Equal(before + coins, UserDataManager.Coin);
            // The first-time event belongs to the first cycle only. The eighth visit asks for day
            // 1 again and must find no entry.
            Assert.Equal(visit < 7, Analytics.Log.Last($"first_DailyBonus_Day{visit % 7 + 1}") is not null);
            Assert.Empty(player.Game.Errors);
            // The gaps are 1, 21 and 41 days in turn, and none of them skips or resets a day.
            player.Restart(daysLater: 1 + visit % 3 * 20);
        }
        // Eight claims are one full cycle and one day, so day 2 is next.
        Assert.Equal((1, 2), (Model.eventData.openCount, Model.CurDayIndex));
    }

    [Fact]
    public void A_page_closed_without_a_claim_returns_at_the_next_start_only()
    {
        var player = Unlocked();
        Assert.Equal([Page], player.CloseAllPopups());
        player.SkipDays(1);
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        player.Restart();
        Assert.Equal([Page], player.CloseAllPopups());
        Assert.Equal(1, Model.CurDayIndex);
    }

    [Fact]
    public void No_click_on_play_opens_a_level_over_it()
    {
        var player = Unlocked();
        bool isOpen = false;
        // Each round presses a little later after the start, until the page is already open when
        // the press begins. This covers a page that opens between press and release.
        for (int delay = 0; !isOpen; delay++)
        {
            player.Restart();
            player.Game.Step(delay);
            isOpen = EventPlayer.Top == Page;
            var play = HomeSceneUIManager.LevelBtn!.WorldPosition;
            player.Game.Stage.Input.Send(new(InputKind.Down, play));
            player.Game.Step(7);
            player.Game.Stage.Input.Send(new(InputKind.Up, play));
            player.Game.Seconds(1);
            // The delay stands on both sides only to appear in the message of a failure.
            Assert.Equal((delay, Page), (delay, EventPlayer.Top));
        }
    }

    /// <summary>
    /// Local dates decide, not 24 hours: the October row spans nearly 25 hours within one day, the
    /// New Year row crosses midnight in three minutes. A clock set back by three days makes nothing
    /// due.
    /// </summary>
    [Theory]
    [InlineData("2030-03-31T00:10+01:00", "2030-03-31T23:59+02:00", false)]
    [InlineData("2030-03-31T00:10+01:00", "2030-04-01T00:01+02:00", true)]
    [InlineData("2030-10-27T00:10+02:00", "2030-10-27T23:59+01:00", false)]
    [InlineData("2030-12-31T23:58+01:00", "2031-01-01T00:01+01:00", true)]
    [InlineData("2030-06-10T12:00+02:00", "2030-06-07T12:00+02:00", false)]
    public void The_next_day_begins_at_local_midnight(string claimed, string restarted, bool isDue)
    {
        var player = Unlocked(new(DateTimeOffset.Parse(claimed).ToUniversalTime(), TimeZones.Find("Europe/Berlin")));
        Assert.True(Model.SignInDay());
        Assert.False(Model.SignInDay());
        player.Game.Step();
        player.Game.Clock.Set(DateTimeOffset.Parse(restarted).ToUniversalTime());
        player.Restart();
        Assert.Equal(isDue, Model.BNeedShowFirstPopup);
    }

    [Fact]
    public void Whenever_the_game_is_closed_the_day_is_paid_once()
    {
        int coins = 0;
        EventPlayer.CloseAtEveryStep(Claim, seconds: 1, CheckPaid, every: 20);

        EventPlayer Claim()
        {
            var player = Unlocked();
            player.WaitFor(Page);
            coins = UserDataManager.Coin;
            player.Game.Tap("Common_Claim_Button");
            // The key follows the tap at once, so claiming and closing compete for the same page.
            player.Game.Press(Key.Back);
            return player;
        }

        void CheckPaid(EventPlayer player)
        {
            // The page returns only if the claim was not saved. It is then claimed here, so both
            // ways must end with one payment.
            if (player.CloseAllPopups().Contains(Page))
                Model.SignInDay();
            Assert.Equal((coins + 50, 2), (UserDataManager.Coin, Model.CurDayIndex));
        }
    }

    private static EventPlayer Unlocked(DeviceClock? clock = null)
    {
        var player = new EventPlayer(60, EventType.DailyBonus, clock);
        player.Win();
        return player;
    }
}
