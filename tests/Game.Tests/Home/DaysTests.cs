/*
 * Runs simulated days of play and checks both that the game shows no faults and that the
 * simulation would notice one. The later tests plant a fault through Prepare and expect exactly
 * that one to be reported.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Player;
using Gemvault.Testing.Days;

namespace Gemvault.Home.Tests;

/// <summary>The first days of the long run of tools/days.cs.</summary>
public class DaysTests
{
    [Fact, Trait("Speed", "Slow")]
    public void Four_days_of_play_meet_the_events_without_a_fault_and_the_books_balance()
    {
        var run = new DaysRun(2);
        while (run.Day < 4)
            run.PlayDay();
        Assert.True(run.Faults.Count == 0, string.Join('\n', run.Faults));
        // The first set is the required minimum; other popups may appear too.
        Assert.Superset(
            new HashSet<string> { "DailyBonusPopup", "KartRaceMainPopup", "BattlePassMainPopup", "DrawCardPopup", "RevivePopup" },
            run.Sights.Popups.Keys.ToHashSet()
        );
        // Guards against a run that looks faultless only because the books were hardly ever
        // checked.
        Assert.True(run.Ledger.Checks > run.Standings[^1].Wins / 2);
    }

    [Theory]
    [InlineData(2, "+3 Hammers")]
    [InlineData(0, "-3 Hammers")]
    public void The_books_notice_a_gift_that_is_granted_twice_or_not_at_all(int times, string difference)
    {
        var run = new DaysRun(3) { Habits = new(Skill: 1, Buys: false, TriesADay: 22), Prepare = Plant };
        // This one day has to reach level 12, or nothing is planted and Single fails.
        run.PlayDay();
        Assert.Contains($"The books are off by {difference} after", Assert.Single(run.Faults));

        void Plant(Driver game) =>
            game.Stage.NodeStarted += node =>
            {
                // Changes the stock behind the books' back: 3 × (2 − 1) adds three hammers, 3 × (0
                // − 1) takes three away.
                if (node is PropUnlockPopupDisplayer && UserDataManager.NextLevelID == 12)
                    UserDataManager.Instance.userData.gameItems[0] += 3 * (times - 1);
            };
    }

    [Fact, Trait("Speed", "Slow")]
    public void A_visitor_notices_an_event_that_has_fallen_silent_and_no_other_fault()
    {
        var visitor = new VisitorRun(3)
        {
            Prepare = _ => Configs.Get<EventOrder>().events = [.. Configs.Get<EventOrder>().events.Except([EventType.DailyBonus])],
        };
        while (visitor.Visits < 60)
            visitor.Visit();
        // Single also proves that the missing event causes no second report.
        Assert.Contains("DailyBonus was silent for 35 days of play", Assert.Single(visitor.Faults));
    }
}
