using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Testing.Days;

/// <summary>A far-advanced player: the save of day 40 of a <see cref="DaysRun"/>, with which every event can run.</summary>
public static class Day40
{
    /// <summary>The files, and the clock of the next morning, when cave and duel are open again.</summary>
    public static (MemoryFolder Disk, DeviceClock Clock) Read()
    {
        var (disk, clock) = SavedDay.Read(Path.Combine(AppContext.BaseDirectory, "Days", "Day40"));
        clock.Skip(TimeSpan.FromDays(0.5));
        return (disk, clock);
    }

    /// <summary>Enters the events that wait for a click.</summary>
    public static void JoinAllEvents()
    {
        KartRaceDataMgr.Instance.StartEvent();
        CaveVentureDataMgr.Instance.StartEvent();
        OneToOneDataMgr.Instance.StartEvent();
    }

    /// <summary>Closes popups until home has nothing more to show.</summary>
    public static void ClosePopups(Driver game, Action? everyStep = null) =>
        game.Until(
            () =>
            {
                everyStep?.Invoke();
                if (PopupManager.IsOpen && EventPlayer.CanClick)
                    game.Press(Key.Back);
                return HomeSceneManager.HasArrived && EventPlayer.CanClick && !PopupManager.IsOpen;
            },
            seconds: 120
        );
}
