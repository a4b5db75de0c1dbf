/*
 * Runs the helper alone on the stage and reads which clips his puppet plays. The mood is the
 * puppet's current clip, and gestures run over it on track 1. Time moves only when a test steps
 * the game, so clips can be caught in the middle.
 */
namespace Gemvault.Level.Tests;

/// <summary>The moods and gestures of the helper beside the goals.</summary>
public class HelperTests
{
    private readonly Driver game = new();
    private readonly ExpressionController helper = new();
    private readonly Puppet puppet;

    public HelperTests()
    {
        game.Stage.Root.Children.Add(helper);
        puppet = helper.Find<Puppet>()!;
        helper.Init();
    }

    [Fact]
    public void He_looks_around_once_and_winks_at_other_times()
    {
        List<string> gestures = [];
        // Each run of a clip is noted once, when it differs from the run seen one step before, so
        // repeated winks count separately.
        for (ClipRun? last = null; gestures.Count < 12; game.Step())
        {
            var gesture = puppet.CurrentOn(1);
            if (gesture is not null && gesture != last)
                gestures.Add(gesture.Name);
            last = gesture;
        }
        Assert.Equal(["wink", "wink", "wink", "look", .. Enumerable.Repeat("wink", 8)], gestures);
        game.Seconds(2.9f);
        Assert.Equal("idle", puppet.Current!.Name);
    }

    [Fact]
    public void A_change_of_mood_waits_for_his_gesture()
    {
        game.Until(() => puppet.CurrentOn(1) is not null);
        helper.SwitchPhase();
        // The wink goes on 0.4 seconds after the change; by 0.9 seconds the new mood has begun,
        // with a startle.
        game.Seconds(0.4f);
        Assert.Equal(("idle", "wink"), (puppet.Current!.Name, puppet.CurrentOn(1)!.Name));
        game.Seconds(0.5f);
        Assert.Equal(("worried", "startle"), (puppet.Current!.Name, puppet.CurrentOn(1)!.Name));
    }

    [Fact]
    public void His_mood_follows_the_moves()
    {
        Assert.Equal(
            ["worried", "sad", "sad", "worried", "sad", "cheer"],
            new Action[]
            {
                helper.SwitchPhase,
                helper.SwitchPhase,
                helper.SwitchPhase,
                helper.OnRevive,
                helper.OnFail,
                helper.Congrats,
            }.Select(change =>
            {
                // Each change acts on the mood left by the one before. A third SwitchPhase leaves
                // him sad, and a revival lifts him back to worried.
                change();
                game.Seconds(1);
                return puppet.Current!.Name;
            })
        );
        // Once he cheers, no more gestures come, even after 20 seconds.
        game.Seconds(20);
        Assert.Null(puppet.CurrentOn(1));
        Assert.Empty(game.Errors);
    }
}
