using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>Counts the days of play since each event has last said something: with a page that opened by itself, a dot or a waiting prize.</summary>
public sealed class Silence
{
    /// <summary>Longer than the longest run, which is a month of the pass.</summary>
    private const int LongestDays = 35;

    /// <summary>From this level on, every event is unlocked.</summary>
    private const int FirstLevel = 62;

    private readonly Dictionary<EventType, int> silentDays = new()
    {
        [EventType.DailyBonus] = 0,
        [EventType.Collect] = 0,
        [EventType.WeeklyLeader] = 0,
        [EventType.TrophyHunt] = 0,
        [EventType.KartRace] = 0,
        [EventType.BattlePass] = 0,
        [EventType.CaveVenture] = 0,
        [EventType.OneToOne] = 0,
    };
    private DateTime lastDay;

    /// <summary>Looks at the screen. A page that opens before the arrival is over was not opened by the player.</summary>
    public void Watch()
    {
        if (HomeSceneUIManager.Instance is not { } home)
            return;
        if (!HomeSceneManager.HasArrived)
        {
            if (PopupManager.CurrentPage is { IsShown: true } page)
                Hear(page);
            return;
        }
        if (PopupManager.IsOpen)
            return;
        home.All<EventButton>().FindAll(button => button.RedDot.IsShown || button.Shows("events/home_plate_ready")).ForEach(Hear);
        string[] marks = ["ui/badge_red", "ui/badge_green", "ui/button_yellow"];
        if (marks.Any(home.Tabs.Shows))
            silentDays[EventType.WeeklyLeader] = 0;
    }

    /// <summary>Call after a visit with play. Returns the events that have become too silent.</summary>
    public List<string> EndVisit()
    {
        var today = Stage.Current.Clock.LocalNow.Date;
        if (today == lastDay || UserDataManager.NextLevelID < FirstLevel)
            return [];
        lastDay = today;
        foreach (var type in silentDays.Keys)
            silentDays[type]++;
        return
        [
            .. silentDays.Where(days => days.Value == LongestDays).Select(days => $"{days.Key} was silent for {LongestDays} days of play."),
        ];
    }

    /// <summary>The classes of an event begin with its name.</summary>
    private void Hear(Node node)
    {
        foreach (var type in silentDays.Keys.Where(type => node.GetType().Name.StartsWith($"{type}")))
            silentDays[type] = 0;
    }
}
