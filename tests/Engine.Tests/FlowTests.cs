/*
 * Checks how async flows wait, end and fail against a stage that moves only when the driver steps
 * it. A test starts a flow, steps a counted number of frames, and compares what the flow logged.
 * xUnit builds a new instance for each test, so driver and log start fresh.
 */
namespace Gemvault.Engine.Tests;

public class FlowTests
{
    private readonly Driver driver = new();
    private readonly List<string> log = [];

    [Fact]
    public void Waits_follow_game_time_and_finished_things_go_on_at_once()
    {
        async Flow<int> Count()
        {
            await Flow.Done;
            log.Add("at once");
            await Flow.Delay(0.5f);
            log.Add("later");
            return 7;
        }

        var flow = Count();
        Assert.Equal(["at once"], log);
        // Sixty steps make a second, so the 0.5 s delay ends on step 30: after 29 the flow must
        // still be waiting.
        driver.Step(29);
        Assert.False(flow.IsDone);
        driver.Step();
        Assert.Equal(7, flow.Result);
        Assert.Equal(7, driver.Await(flow));
    }

    [Fact]
    public void A_scene_takes_its_flows_with_it_and_their_finally_blocks_run()
    {
        async Flow Play()
        {
            try
            {
                await Flow.Delay(100);
                log.Add("never");
            }
            finally
            {
                log.Add("tidied");
            }
        }

        async Flow Leave()
        {
            await driver.Stage.Scenes.Load("B");
            await Flow.Delay(0.1f);
            log.Add("outlived");
        }

        driver.Stage.Scenes.Register("A", () => new TestScene(() => Flow.Run(Play())));
        driver.Stage.Scenes.Register("B", () => new Scene());
        driver.Stage.Scenes.Load("A");
        driver.Step(2);
        // Leave starts in scene A but must survive its end, so it runs on the stage; Play belongs
        // to A, and loading B ends it through its finally block.
        Flow.Run(Flow.OnStage(Leave));
        driver.Step(20);
        Assert.Equal(["tidied", "outlived"], log);
        Assert.Equal("B", driver.Stage.Scenes.ActiveName);
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void An_error_that_nobody_awaits_is_logged()
    {
        async Flow Fail()
        {
            await Flow.Frame();
            throw new InvalidOperationException("lost?");
        }

        // The flow is discarded, so its exception can surface only in the driver's errors, and
        // just once.
        _ = Fail();
        driver.Step(3);
        Assert.Contains("lost?", Assert.Single(driver.Errors));
    }

    [Fact]
    public void A_cancelled_wait_throws_and_a_killed_tween_resumes_its_flow()
    {
        var node = new Node();
        driver.Stage.Root.Children.Add(node);
        using var cancel = new CancellationTokenSource();

        async Flow Wait()
        {
            await node.MoveTo(new Vector2(100, 0), 1);
            log.Add("let go");
            await Flow.Delay(1, cancel.Token);
        }

        var flow = Wait();
        driver.Step(30);
        driver.Stage.Tweens.Kill(node);
        // No step lies between the kill and this check, so Kill itself must resume the flow.
        Assert.Equal(["let go"], log);
        Assert.InRange(node.X, 50, 99);
        cancel.Cancel();
        driver.Step(2);
        Assert.Throws<OperationCanceledException>(() => driver.Await(flow));
    }

    private sealed class TestScene(Action start) : Scene
    {
        protected override void OnStart() => start();
    }
}
