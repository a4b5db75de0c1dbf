/*
 * Checks how home events share an arrival: popups queue up, a failing event doesn't block the
 * rest, the collect event goes first and one tutorial is shown. Arrive puts the given events in
 * the configured order, registers a TestEvent for each and loses a level to bring the player home,
 * where each piece of work runs as the event's scene start. Two further tests cover the gift popup
 * shown at the start of an event.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>How the events take their turns at an arrival.</summary>
public sealed class EventControlCenterTests
{
    /// <summary>
    /// Shared with the TestEvents, which add to it as they run; xUnit creates the class anew for
    /// each test, so it starts empty.
    /// </summary>
    private readonly List<string> calls = [];

    [Fact]
    public void Popups_of_side_by_side_arrivals_come_in_turn_and_take_input()
    {
        // The third event takes a turn without opening anything, and that empty turn must end too.
        var player = Arrive(
            (EventType.KartRace, () => ShowLocked("SettingPopup")),
            (EventType.OneToOne, () => ShowLocked("ProfilePopup")),
            (EventType.DailyBonus, () => PopupManager.ShowInTurn(() => { }))
        );
        // Each event holds its own touch lock while it waits, so closing these popups also shows
        // that they take input under the locks.
        Assert.Equal(["SettingPopup", "ProfilePopup"], player.CloseAllPopups());
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void A_failing_event_neither_stops_the_others_nor_locks_the_screen()
    {
        var player = Arrive((EventType.KartRace, Fail), (EventType.OneToOne, () => ShowLocked("SettingPopup")));
        Assert.Equal(["SettingPopup"], player.CloseAllPopups());
        // The exception is reported once, and the other event's popup could still be opened and
        // closed.
        Assert.Single(player.Game.Errors);

        static async Flow Fail()
        {
            // Disposed as the exception leaves the method, so the screen is not left locked.
            using var touchLock = new TouchLock();
            await Flow.Delay(0.05f);
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void The_collect_event_runs_alone_the_cave_is_left_out_and_one_tutorial_is_shown()
    {
        EventType[] types = [EventType.Collect, EventType.CaveVenture, EventType.KartRace, EventType.OneToOne];
        Arrive([.. types.Select(type => (type, (Func<Flow>)(() => Work(type))))]).CloseAllPopups();
        // Collect is done before the others begin. The next two both start before either is done,
        // which shows that they run side by side. CaveVenture never appears, and a single guide is
        // called although every TestEvent offers one.
        Assert.Equal(["Collect", "Collect done", "KartRace", "OneToOne", "KartRace done", "OneToOne done", "Collect guide"], calls);

        async Flow Work(EventType type)
        {
            calls.Add($"{type}");
            // The delay keeps each piece of work open long enough for an overlap to show in the
            // order of calls.
            await Flow.Delay(1);
            calls.Add($"{type} done");
        }
    }

    [Fact]
    public void The_start_gift_is_granted_once()
    {
        var game = new Driver();
        Testing.Samples.EventParts.StartGift(game);
        // The second round opens the same popup again after the gift has been taken, and it must
        // close without granting another.
        for (int i = 0; i < 2; i++)
        {
            game.Tap(Vector2.Zero);
            game.Until(() => EventPlayer.CanClick && !PopupManager.IsOpen);
            Assert.True(UserDataManager.InfiniteLife);
            PopupManager.Show(CommonEventStartWithLifeTimePopup.Id);
            game.Seconds(1);
        }
        // Sixteen minutes outlast one gift, so infinite life that still runs would come from time
        // added by a second one.
        game.Clock.Skip(TimeSpan.FromMinutes(16));
        game.Seconds(1);
        Assert.False(UserDataManager.InfiniteLife);
    }

    [Fact]
    public void A_gift_that_is_taken_at_once_never_shows_its_hint()
    {
        var game = new Driver();
        SampleHome.Open(game);
        UserDataManager.Instance.SetEventStartReward(new(RewardType.lifeTime, 15));
        PopupManager.Show(CommonEventStartWithLifeTimePopup.Id);
        game.Seconds(0.45f);
        // Fetched before the tap, because the hint has to be examined after the popup has been
        // dismissed.
        var hint = game.Find<Rewards.TapHint>()!;
        game.Tap(Vector2.Zero);
        game.Seconds(0.7f);
        // A scale of 0 shows that the hint did not grow in after the gift was taken.
        Assert.Equal(0, hint.UniformScale);
    }

    /// <summary>
    /// Holds the touch lock for the whole turn, including the wait for earlier popups.
    /// </summary>
    private static async Flow ShowLocked(string popup)
    {
        using var touchLock = new TouchLock();
        await PopupManager.ShowInTurn(popup);
    }

    /// <summary>
    /// The order and the factories must be in place before the loss, since the arrival it causes is
    /// what creates and runs the events.
    /// </summary>
    private EventPlayer Arrive(params (EventType Type, Func<Flow> Work)[] events)
    {
        var player = new EventPlayer(12);
        Configs.Get<EventOrder>().events = [.. events.Select(entry => entry.Type)];
        foreach (var (type, work) in events)
            HomeEvents.Instance.Register(type, () => new TestEvent(work, calls));
        player.Lose();
        return player;
    }

    private sealed class TestEvent(Func<Flow> work, List<string> calls) : EventBase
    {
        public override bool ActiveCheck() => true;

        /// <summary>
        /// Announces that the event has something to show at this arrival.
        /// </summary>
        public override void ShowMe(Node parent) => bNeedShowFirstPopup = true;

        public override Flow OnSceneStart(CancellationToken cancellation) => work();

        /// <summary>
        /// Returning true claims the tutorial, which is why the guides of later events are not
        /// called.
        /// </summary>
        public override bool ShowIconGuide()
        {
            calls.Add($"{EventID} guide");
            return true;
        }

        public override void SaveEventData() { }
    }
}
