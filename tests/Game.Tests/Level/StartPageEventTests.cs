/*
 * Checks which event the popup before a level advertises, and the tip that lists the token
 * multiplier for the running events. The player's level and a recorded win come first, then the
 * home scene, then the events that are to be running, and the popup last, because it picks its
 * strip from that state.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Level.Tests;

/// <summary>The events on the popup before a level.</summary>
public class StartPageEventTests
{
    private readonly Driver game = new();

    /// <summary>
    /// Level 45 only has the race, level 62 has both events. There a running duel gives way to a
    /// race that can still be started, but when both are running the duel wins.
    /// </summary>
    [Theory]
    [InlineData(10, false, false, null)]
    [InlineData(45, false, false, typeof(KartRaceBottomCom))]
    [InlineData(45, false, true, typeof(KartRaceBottomCom))]
    [InlineData(62, false, false, typeof(OneToOneEventBottomCom))]
    [InlineData(62, false, true, typeof(OneToOneEventBottomCom))]
    [InlineData(62, true, false, typeof(KartRaceBottomCom))]
    [InlineData(62, true, true, typeof(OneToOneEventBottomCom))]
    public void The_strip_prefers_an_event_that_can_be_started_and_then_the_duel(int level, bool isInDuel, bool isInRace, Type? strip)
    {
        EventPlayer.LoadAtLevel(level);
        EventPlayer.RecordWin();
        SampleHome.Open(game);
        if (isInRace)
            KartRaceDataMgr.Instance.StartEvent();
        if (isInDuel)
        {
            // The opponent needs an icon and a name before the duel starts.
            OneToOneDataMgr.Instance.MakeRobotIconAndName();
            OneToOneDataMgr.Instance.StartEvent();
        }
        game.Await(PopupManager.ShowPopPageAsync("StartPopup"));
        game.Seconds(1);
        // SingleOrDefault also fails the test if both strips are shown at once.
        Assert.Equal(strip, game.Shown().SingleOrDefault(node => node is KartRaceBottomCom or OneToOneEventBottomCom)?.GetType());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_tip_shows_the_multiplier_on_each_running_event_and_a_second_click_closes_it()
    {
        Testing.Samples.StartPopup.MultipliedEvents(game);
        var tip = game.Find<DoubleTipDisplayer>()!;
        string[] running = [.. DoubleTipDisplayer.RunningEvents()];
        // The lower bound keeps the comparison of counts below from passing with no events at all.
        Assert.InRange(running.Length, 5, int.MaxValue);
        Assert.Equal(running.Length, tip.SelfAndDescendants().OfType<Label>().Count(label => label.Text == "×10"));
        // The sample has already opened the tip, so this is the second click.
        game.Tap(game.Find<DoubleInfoDisplayer>()!.Find<SimpleButton>()!);
        game.Seconds(0.5f);
        Assert.Null(game.Find<DoubleTipDisplayer>());
        Assert.Empty(game.Errors);
    }
}
