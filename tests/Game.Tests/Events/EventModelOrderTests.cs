/*
 * Pins down the order in which the event models subscribe to a won level and read their records.
 * One test reads the subscribers out of UserDataManager by reflection, the other makes each record
 * unreadable and compares where the complaints stand in the log. Both use the same Order array, so
 * a change to the models' start order has to be repeated there.
 */
using System.Reflection;
using Gemvault.Player;
using Gemvault.Testing.Samples;
using static Gemvault.Events.EventType;

namespace Gemvault.Events.Tests;

/// <summary>The order of the real event models, after a real start of the game.</summary>
public sealed class EventModelOrderTests
{
    private static readonly EventType[] Order =
    [
        KartRace,
        TrophyHunt,
        BattlePass,
        EventType.DailyBonus,
        ChampionsLeague,
        EventType.SuperRainbow,
        WeeklyLeader,
        EventType.BuildEvent,
        CardCollect,
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(AllEvents.Level)]
    public void Each_hears_a_win_once_and_in_its_turn_even_after_the_save_is_loaded_again(int level)
    {
        var player = new EventPlayer(level, prepare: driver => driver.AttachKit());
        player.Game.Seconds(1);
        // Loads the save a second time; a model that subscribed again would appear twice in the
        // list below.
        UserDataManager.Instance.InitCheck(true);
        // The win also creates the two late models, which therefore stand at the end of the
        // expected list.
        EventPlayer.RecordWin();

        // The field is private and found by its name, so renaming it breaks this test only when it
        // runs.
        var field = typeof(UserDataManager).GetField("levelFirstSuccess", BindingFlags.Instance | BindingFlags.NonPublic)!;
        // The invocation list keeps the order of subscription, and each handler's target is the
        // model itself.
        var listeners = ((Delegate)field.GetValue(UserDataManager.Instance)!).GetInvocationList().Select(listener => listener.Target!);
        // The collect event's and the duel's models are created later, by their first caller.
        Assert.Equal(
            [.. Order, EventType.Collect, OneToOne],
            listeners.Select(model => (EventType)model.GetType().GetProperty("eventID")!.GetValue(model)!)
        );
    }

    [Fact]
    public void They_read_their_records_in_that_order_and_an_unreadable_one_stops_none()
    {
        var player = new EventPlayer(AllEvents.Level);
        // An opening brace alone is not valid JSON, so each model must report its record.
        foreach (var type in Order)
            UserDataManager.SaveEventData((int)type, "{");
        UserDataManager.Instance.InitEventDataMgr();
        player.Game.Seconds(1);

        // Joined into one text so that the position of a message tells when it was written.
        string log = string.Join('\n', player.Game.Stage.Log.Lines.Select(line => line.Text));
        int[] readAt = [.. Order.Select(type => log.IndexOf($"The record of {type} can't be read", StringComparison.Ordinal))];
        // Must come first: a missing message gives -1, and a list of nothing but -1 would pass the
        // check of the order.
        Assert.DoesNotContain(-1, readAt);
        Assert.Equal(readAt.Order(), readAt);
        Assert.Empty(player.Game.Errors);
    }
}
