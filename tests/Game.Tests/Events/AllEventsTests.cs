/*
 * Drives the game with the sample events running through clock jumps and damaged saves, and checks
 * that the home screen can still be reached. Playing builds a player who has won twice and has
 * started the kart race; each test then disturbs the clock or the records. ArriveAtHome is both
 * the step that clears the screen and the check, so a test passes when each call to it succeeds.
 */
using Gemvault.Home;
using Gemvault.Player;
using Gemvault.Testing.Samples;

namespace Gemvault.Events.Tests;

/// <summary>What holds for every event and offer, with all of them running at once.</summary>
[Trait("Speed", "Slow")]
public sealed class AllEventsTests
{
    [Theory]
    [InlineData("2027-03-27T21:30Z", "Europe/Berlin")] // An hour is skipped.
    [InlineData("2026-10-24T21:30Z", "Europe/Berlin")] // An hour is repeated.
    [InlineData("2026-09-06T03:00Z", "America/Santiago")] // Midnight itself is skipped.
    [InlineData("2026-12-31T10:30Z", "Pacific/Auckland")]
    public void Home_is_reached_whatever_the_clock_does(string start, string zone)
    {
        var player = Playing(new DeviceClock(DateTimeOffset.Parse(start), TimeZones.Find(zone)));
        // The jumps add up on one player, each being applied three times. The 3.5 thus moves the
        // clock by 10.5 hours in all, -72 turns it back by nine days, and 24 * 40 goes forty days
        // ahead each time.
        foreach (double hours in new[] { 1, 3.5, 24, -72, 24 * 40 })
        {
            // First while home is open, then during a level, then with the game closed.
            player.SkipDays(hours / 24);
            // Home is still open here, so without this wait ArriveAtHome could return at its first
            // check, before the game has reacted to the new time.
            player.Game.Seconds(1.1f);
            ArriveAtHome(player);
            player.SkipDays(hours / 24);
            player.Win();
            ArriveAtHome(player);
            player.Restart(hours / 24);
            ArriveAtHome(player);
        }
    }

    [Theory]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("{}")]
    [InlineData("""{"state":2,"activityState":2,"startTime":-9223372036854775808,"endTime":9223372036854775807,"robotInfos":[null,{}]}""")]
    [InlineData("""{"state":1,"startTime":"x","endTime":1,"robotInfos":null,"curWeeklyData":null,"lastWeeklyData":{"robotInfos":null}}""")]
    public void Damaged_records_cost_neither_the_start_nor_the_home_screen(string record)
    {
        var player = Playing();
        // The same text goes under each event type, so most events also meet fields that are not
        // theirs.
        foreach (var type in Enum.GetValues<EventType>())
            UserDataManager.SaveEventData((int)type, record);
        player.Game.Step();
        player.Restart();
        ArriveAtHome(player);
        player.Win();
        ArriveAtHome(player);
    }

    private static EventPlayer Playing(DeviceClock? clock = null)
    {
        var player = new EventPlayer(AllEvents.Level, clock: clock, prepare: driver => driver.AttachKit());
        EventPlayer.SkipTutorials();
        ArriveAtHome(player);
        player.Win();
        ArriveAtHome(player);
        KartRaceDataMgr.Instance.StartEvent();
        player.Win();
        ArriveAtHome(player);
        return player;
    }

    /// <summary>Dismisses popups with the back key, and presentations that are no popups with a click.</summary>
    internal static void ArriveAtHome(EventPlayer player)
    {
        // Gives up after 300 rounds of 0.4 seconds, which is two minutes of game time.
        for (int round = 0; round < 300 && !IsAtHome(); round++)
        {
            if (Interface.PopupManager.IsOpen)
                player.Game.Press(Key.Back);
            // Clicks only in rounds 3, 7, 11 and so on. Home is checked again because the back key
            // may just have closed the last popup, and the click would then land on the home
            // screen.
            if (round % 4 == 3 && !IsAtHome())
                player.Game.Tap(new Vector2(0, -760));
            player.Game.Seconds(0.4f);
        }
        // Comes before the check for home, so that an error in the game is reported rather than
        // the page it got stuck on.
        Assert.True(!player.Game.Errors.Any(), player.Game.Errors.FirstOrDefault());
        Assert.True(IsAtHome(), $"Stuck on {EventPlayer.Top}: {string.Join(", ", player.Game.Texts)}");

        static bool IsAtHome() => HomeSceneManager.HasArrived && EventPlayer.CanClick && !Interface.PopupManager.IsOpen;
    }
}
