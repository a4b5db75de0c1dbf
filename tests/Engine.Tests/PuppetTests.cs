/*
 * Checks puppets: parts posed by clips from a JSON description, with events, queues, tracks and
 * built-in motions. The constructor puts one puppet on the stage, and tests play clips on it, step
 * the driver and look at the parts or the log. Play and Queue return a run that takes handlers and
 * can be awaited. At sixty steps a second, times in the file turn into exact frame numbers, which
 * many expectations rest on.
 */
namespace Gemvault.Engine.Tests;

public class PuppetTests
{
    private readonly Driver driver = new();
    private readonly List<string> log = [];
    private readonly Puppet puppet;

    public PuppetTests()
    {
        // The clip throw names no length, so it lasts until its last key at 0.5 s, or 30 steps.
        // The events lie inside the clips: tick in the middle of idle, up and go on steps 6 and 18
        // of throw.
        const string file = """
            {
              "size": [200, 100], "pivot": [100, 100],
              "parts": {
                "body": { "picture": "board/floor", "at": [0, 0], "pivot": [50, 100] },
                "hand": { "on": "body", "at": [90, 20] }
              },
              "clips": {
                "idle": { "length": 1, "events": { "tick": 0.5 }, "body": { "turn": [[0, 0], [0.5, 10], [1, 0]] } },
                "throw": { "events": { "up": 0.1, "go": 0.3 },
                       "hand": { "move": [[0, 0, 0], [0.5, 100, 50, "linear"]] }, "all": { "alpha": 0.5 } },
                "look": { "length": 0.2, "body": { "picture": "pieces/red", "turn": 3 } }
              }
            }
            """;
        puppet = new Puppet { Data = PuppetData.Read(file, driver.Stage.Platform.Assets), Position = new(10, 20) };
        driver.Stage.Root.Children.Add(puppet);
    }

    [Fact]
    public void Parts_are_positioned_as_on_the_canvas_and_others_can_follow_them()
    {
        // Canvas y runs downwards and world y upwards: the hand at (90, 20) lies 10 left of the
        // pivot (100, 100) and 80 above it, which gives (0, 100) in the world.
        Assert.Equal(new Vector2(10 - 100 + 90, 20 + 80), puppet.Part("hand").WorldPosition);
        var trail = new Node();
        puppet.Part("hand").Children.Add(trail);
        puppet.Play("throw");
        driver.Seconds(0.25f);
        // Halfway through the linear move the hand is off by (50, 25), so what hangs on it is at
        // (50, 125).
        Assert.Equal(50, trail.WorldPosition.X, 0.5f);
        Assert.Equal(125, trail.WorldPosition.Y, 0.5f);
        trail.Reparent(driver.Stage.Root);
        // A new clip first undoes what the last one changed, and does so at once, without a step:
        // the hand is back and the alpha of all is 1 again.
        puppet.Play("idle");
        Assert.Equal(new Vector2(0, 100), puppet.Part("hand").WorldPosition);
        Assert.Equal(125, trail.WorldPosition.Y, 0.5f);
        Assert.Equal(1, puppet.Part("all").Alpha);
    }

    [Fact]
    public void Events_come_in_their_step_and_a_queued_clip_follows_on_the_last()
    {
        long start = driver.Stage.Clock.Frame;
        void Record(string what) => log.Add($"{what} {driver.Stage.Clock.Frame - start}");
        puppet.Play("throw").OnEvent(Record).On("go", () => Record("went")).OnEnd(() => Record("end"));
        // The end handler of a looping clip is called after the first round only: the second round
        // ends on step 150, within the 151 steps, and logs nothing.
        puppet.Queue("idle", loop: true).OnEvent(Record).OnEnd(() => Record("round"));
        driver.Step(60 + 30 + 60 + 1);
        Assert.Equal(["up 6", "go 18", "went 18", "end 30", "tick 60", "round 90", "tick 120"], log);
        Assert.Equal(("idle", true), (puppet.Current!.Name, puppet.HasEnded));
        puppet.Queue("look");
        // A clip queued behind a loop waits for the round to finish. Rounds end on 90, 150 and
        // 210, so on step 209 idle still plays and on 211 look has begun.
        driver.Step(58);
        Assert.Equal("idle", puppet.Current!.Name);
        driver.Step(2);
        Assert.Equal("look", puppet.Current!.Name);
        // The delay does not count from the end of look: look runs from 210 to 222, which would
        // put idle at 252, but it plays by step 241. Until then the ended look holds its picture.
        puppet.Queue("idle", delay: 0.5f);
        driver.Step(28);
        Assert.Equal(("look", "pieces/red"), (puppet.Current!.Name, puppet.Part("body").Picture));
        driver.Step(2);
        Assert.Equal(("idle", "board/floor"), (puppet.Current!.Name, puppet.Part("body").Picture));
    }

    /// <summary>
    /// The promise under check: a handler for go runs exactly once, even if the event is skipped,
    /// missing or already past, so game logic hung on it cannot get lost. Only destroying the
    /// puppet silences the handler, and even then flows awaiting the event or the run go on.
    /// </summary>
    [Theory]
    [InlineData("comes by")]
    [InlineData("ends without it")]
    [InlineData("does not exist")]
    [InlineData("is replaced")]
    [InlineData("jumps to its end")]
    [InlineData("starts behind it")]
    [InlineData("is destroyed")]
    public void An_event_handler_is_called_once_whatever_becomes_of_the_clip(string fate)
    {
        var run = fate switch
        {
            "ends without it" => puppet.Play("look"),
            "does not exist" => puppet.Play("nonsense"),
            "starts behind it" => puppet.Play("throw", start: 10000),
            _ => puppet.Play("throw"),
        };
        int calls = 0;
        run.On("go", () => calls++);
        async Flow Wait()
        {
            await run.Event("go");
            log.Add("go");
            await run;
            log.Add("end");
        }
        Flow.Run(Wait());
        // Two steps are well before go on step 18, so replacing, completing or destroying happens
        // while the event is still to come.
        driver.Step(2);
        if (fate == "is replaced")
            puppet.Play("idle");
        if (fate == "jumps to its end")
            run.Complete();
        if (fate == "is destroyed")
            puppet.Destroy();
        driver.Seconds(1);
        Assert.Equal(fate == "is destroyed" ? 0 : 1, calls);
        Assert.Equal(["go", "end"], log);
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void An_event_handler_may_change_everything()
    {
        int steps = 0;
        // A handler is used up by its call, so it has to register again for the next round. Four
        // ticks fall into the four seconds, but the third call registers nothing more.
        void Again() =>
            puppet.Current!.On(
                "tick",
                () =>
                {
                    if (++steps < 3)
                        Again();
                }
            );
        puppet.Play("idle", loop: true);
        Again();
        driver.Seconds(4);
        Assert.Equal(3, steps);

        puppet
            .Play("throw")
            .On("up", () => puppet.Play("idle").On("tick", () => puppet.Data = PuppetData.Of("pieces/red", driver.Stage.Platform.Assets)))
            .On("go", () => log.Add("go"))
            .OnEnd(() => log.Add("never"));
        driver.Seconds(2);
        Assert.Equal(["go"], log);
        Assert.Equal("pieces/red", puppet.Picture);
        puppet.Play(Motion.Hit).OnEnd(puppet.Destroy);
        driver.Seconds(1);
        Assert.True(puppet.IsDestroyed);
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void A_higher_track_takes_over_only_what_it_changes()
    {
        puppet.Play("idle", loop: true);
        puppet.Play("look", track: 1);
        driver.Seconds(0.5f);
        // Look ended after 0.2 s and still holds its pose, hiding the turn of idle, which would be
        // at its peak of 10 here.
        Assert.Equal((3f, "pieces/red"), (puppet.Part("body").Rotation, puppet.Part("body").Picture));
        puppet.Play("throw", track: 1);
        driver.Step();
        // Throw does not touch the body, so idle shows through again, and its turn has kept
        // running underneath to just past the peak.
        Assert.Equal("board/floor", puppet.Part("body").Picture);
        Assert.InRange(puppet.Part("body").Rotation, 9, 10);
    }

    [Fact]
    public void What_is_hidden_waits_and_what_has_no_file_is_a_picture_that_can_move()
    {
        var crate = new Puppet("obstacles/crate_4");
        driver.Stage.Root.Children.Add(crate);
        Assert.Equal(new Vector2(116, 116), crate.Size);
        crate.Play(Motion.Hit).OnEnd(() => log.Add("hit"));
        crate.Picture = "obstacles/crate_3";
        // Time stands still for an inactive puppet: the motion neither ends nor is lost, and goes
        // on once the puppet is active.
        crate.IsActive = false;
        driver.Seconds(1);
        Assert.Empty(log);
        crate.IsActive = true;
        driver.Seconds(0.4f);
        Assert.Equal(["hit"], log);
        Assert.Equal("obstacles/crate_3", crate.Picture);

        _ = new Puppet("obstacles/nothing_of_the_kind") { Picture = null };
        // A missing picture leaves a line in the log but does not count as an error.
        Assert.Contains("obstacles/nothing_of_the_kind", driver.Stage.Log.Lines.Last().Text);
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void Moving_puppets_leave_no_garbage()
    {
        for (int i = 0; i < 100; i++)
        {
            var crate = new Puppet("obstacles/crate_4");
            driver.Stage.Root.Children.Add(crate);
            crate.Play(i % 2 == 0 ? Motion.Sway : Motion.Hit, loop: true);
        }
        // The first seconds let buffers grow, so that only the steady state is measured.
        driver.Seconds(4);
        long before = GC.GetAllocatedBytesForCurrentThread();
        driver.Seconds(4);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Motions_and_punches_that_overlap_restore_the_rest_pose()
    {
        var node = new Sprite("pieces/red") { Position = new(5, 7), UniformScale = 0.8f };
        driver.Stage.Root.Children.Add(node);
        foreach (string motion in driver.Stage.Platform.Assets.Motions.Keys.Where(name => name is not (Motion.Pop or Motion.Break)))
        {
            node.PlayMotion(motion);
            // Five steps are meant to leave one motion unfinished when the next begins.
            driver.Step(5);
        }
        node.PlayMotion(Motion.Breathe).Loop();
        for (int i = 0; i < 8; i++)
        {
            node.PunchScale(0.2f, 0.5f);
            node.PunchPosition(new(9, 9), 0.3f);
            node.Shake(0.3f, 10);
            // A new set starts every 7 steps while a scale punch lasts 30, so several of a kind
            // overlap. Each must take back just its own share.
            driver.Step(7);
        }
        driver.Seconds(3);
        // The comparison is exact, so adding and removing offsets may leave no rounding error
        // behind.
        Assert.Equal((new Vector2(5, 7), new Vector2(0.8f), 0f, 1f), (node.Position, node.Scale, node.Rotation, node.Alpha));
        Assert.Equal(0, driver.Stage.Tweens.Count);
    }
}
