/*
 * Checks that nodes, tweens, scenes, flows and input stay consistent when a callback destroys,
 * hides, removes or kills what is calling it. The tests put nodes on the Stage of the Driver,
 * trigger a change, step time forward and compare the shared log with an exact list, so both the
 * order and the absence of calls are tested. Actor writes node hooks to that log, while the other
 * tests add their own entries from callbacks. xUnit builds a new instance for each test, so driver
 * and log start empty.
 */
namespace Gemvault.Engine.Tests;

/// <summary>Callbacks may change the tree, the scenes and the tweens that are calling them.</summary>
public class ReentrancyTests
{
    private readonly Driver driver = new();
    private readonly List<string> log = [];

    private Stage Stage => driver.Stage;

    /// <summary>
    /// Each hook has an optional action that receives the actor itself, so a test can misbehave
    /// from inside a chosen hook. The tests pass in their own log, which puts the entries of
    /// several actors into one order.
    /// </summary>
    private sealed class Actor(string name, List<string> log) : Node
    {
        public Action<Actor>? Starts;
        public Action<Actor>? Shows;
        public Action<Actor>? Hides;
        public Action<Actor>? Dies;

        protected override void OnStart() => Record("start", Starts);

        protected override void OnShown() => Record("show", Shows);

        protected override void OnHidden() => Record("hide", Hides);

        protected override void OnDestroyed() => Record("die", Dies);

        /// <summary>
        /// The entry is added before the action runs, so hooks that the action sets off appear
        /// after the hook that caused them.
        /// </summary>
        private void Record(string what, Action<Actor>? action)
        {
            log.Add($"{name} {what}");
            action?.Invoke(this);
        }
    }

    [Fact]
    public void A_child_that_goes_in_its_own_call_leaves_none_of_the_others_out()
    {
        var parent = new Node { IsActive = false };
        Stage.Root.Children.Add(
            new Node
            {
                Children =
                {
                    new Actor("a", log) { Starts = me => me.Destroy() },
                    new Actor("b", log) { Shows = me => me.Parent!.Children.Remove(me) },
                    new Actor("c", log) { Shows = me => me.IsActive = false },
                    new Actor("d", log) { Dies = me => me.Parent!.Children.Clear() },
                    new Actor("e", log),
                },
            }
        );
        // Starts come for the whole group before the first show. Actor a destroys itself while
        // starting, so it dies without being shown or hidden. Actor b is only removed, which hides
        // it but does not destroy it, hence no "b die".
        Assert.Equal(
            ["a start", "a die", "b start", "c start", "d start", "e start", "b show", "b hide", "c show", "c hide", "d show", "e show"],
            log
        );
        log.Clear();
        Stage.Root.Children[0].Destroy();
        // Hiding goes through the whole subtree before any dying. Actor c is already hidden, so it
        // only dies, and b is no longer a child. Actor d clears the children while it dies, yet e
        // must still get its call.
        Assert.Equal(["d hide", "e hide", "c die", "d die", "e die"], log);
        Assert.Empty(driver.Errors);
    }

    /// <summary>
    /// The parent's OnShown runs before its children are shown. Once it has made itself inactive,
    /// the child must be skipped rather than shown and hidden again.
    /// </summary>
    [Fact]
    public void A_parent_that_hides_itself_as_it_is_shown_takes_its_children_with_it()
    {
        var child = new Actor("child", log);
        Stage.Root.Children.Add(new Actor("parent", log) { Shows = me => me.IsActive = false, Children = { child } });
        Assert.False(child.IsShown);
        Assert.DoesNotContain("child show", log);
    }

    [Fact]
    public void Destroying_twice_calls_the_hooks_once_and_what_comes_too_late_is_gone_at_once()
    {
        // Destroy is called again from within the hiding that the first Destroy causes, and a
        // child is added while the actor is dying. The exact log below proves that neither repeats
        // a hook and that the late child never starts.
        var actor = new Actor("a", log) { Hides = me => me.Destroy(), Dies = me => me.Children.Add(new Actor("late", log)) };
        Stage.Root.Children.Add(actor);
        actor.Destroy();
        Assert.Equal(["a start", "a show", "a hide", "a die"], log);
        var late = new Actor("b", log);
        actor.Children.Add(late);
        Assert.True(late.IsDestroyed);
        // A destroyed node cannot be put back into the tree. The add throws, and the next check
        // shows that it leaves Root without a half-added child.
        Assert.Throws<InvalidOperationException>(() => Stage.Root.Children.Add(late));
        Assert.Empty(Stage.Root.Children);
    }

    [Fact]
    public void A_delayed_end_comes_whatever_happens_to_the_tweens()
    {
        var node = new Node();
        Stage.Root.Children.Add(node);
        node.Destroy(0.5f);
        // Complete must not bring the delayed end forward, and Kill must not cancel it. After 0.55
        // s the 0.5 s delay has passed, so the node is gone.
        Stage.Tweens.Complete(node);
        Assert.False(node.IsDestroyed);
        Stage.Tweens.Kill(node);
        driver.Seconds(0.55f);
        Assert.True(node.IsDestroyed);
    }

    [Fact]
    public void A_scene_ended_in_the_middle_of_everything_leaves_nothing_hanging()
    {
        var button = new TouchArea { Size = new(100, 100) };
        var panel = new Node { Children = { button } };
        button.Down += _ => Stage.Scenes.Load("B");
        button.Up += _ => log.Add("up");
        button.Click += _ => log.Add("click");
        Stage.Scenes.Register("A", () => new Scene { Children = { panel } });
        Stage.Scenes.Register("B", () => new Scene());
        Stage.Scenes.Load("A");
        driver.Step(2);

        async Flow Outlive()
        {
            await panel.MoveTo(new(100, 100), 10);
            log.Add("went on");
        }
        // Outlive is run through Flow.OnStage, so it survives the end of scene A. The await on the
        // panel's 10 s move returns as soon as the panel goes, which is why "went on" is logged
        // right after the tap.
        Flow.Run(Flow.OnStage(Outlive));
        async Flow Inside()
        {
            await Flow.Delay(10);
            log.Add("never");
        }
        var curtain = new Node();
        Stage.Root.Children.Add(curtain);
        // Inside is started from a callback of the panel's tween and must end with the panel:
        // "never" stays out even after 11 s, longer than its 10 s delay. The second OnEnd has to
        // run as well, since only its fade brings the curtain's Alpha to 0.
        new Tween(panel, 0.02f, null, _ => { }).OnEnd(() => Flow.Run(Inside())).OnEnd(() => curtain.FadeTo(0, 1));
        driver.Step(3);

        driver.Tap(button);
        Assert.Equal("B", Stage.Scenes.ActiveName);
        // The press itself loads B and ends the button's scene, so the release that completes the
        // tap logs neither "up" nor "click".
        Assert.Equal(["went on"], log);
        driver.Seconds(11);
        Assert.Equal(["went on"], log);
        Assert.Equal((0, 0f), (Stage.Tweens.Count, curtain.Alpha));
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void A_scene_that_cannot_be_built_throws_in_the_flow_that_awaits_it()
    {
        Stage.Scenes.Register("Broken", () => throw new InvalidOperationException("no plan"));
        async Flow Go()
        {
            try
            {
                await Stage.Scenes.LoadAdditive("Broken");
            }
            catch (InvalidOperationException error)
            {
                log.Add(error.Message);
            }
        }
        Flow.Run(Go());
        driver.Step(2);
        Assert.Equal(["no plan"], log);
    }

    [Fact]
    public void A_pressed_node_is_released_even_when_it_was_hidden_or_input_blocked_meanwhile()
    {
        var button = new TouchArea { Size = new(100, 100) };
        Stage.Root.Children.Add(button);
        button.Down += _ => log.Add("down");
        button.Up += _ => log.Add("up");
        button.Click += _ => log.Add("click");
        // Each change happens between press and release. The release must still give "up" to
        // balance "down", but no "click". Both properties are reset afterwards so that the next
        // round can press again.
        foreach (var change in (Action[])[() => button.IsActive = false, () => button.InputBlockCount++])
        {
            Stage.Input.Send(new InputEvent(InputKind.Down));
            driver.Step();
            change();
            Stage.Input.Send(new InputEvent(InputKind.Up));
            driver.Step();
            button.IsActive = true;
            button.InputBlockCount = 0;
        }
        // A press with Button 1 followed by a release with the default Button also gives "down"
        // and "up" without a click, the third pair in the log.
        Stage.Input.Send(new InputEvent(InputKind.Down, Button: 1));
        Stage.Input.Send(new InputEvent(InputKind.Up));
        driver.Step();
        Assert.Equal(["down", "up", "down", "up", "down", "up"], log);
    }

    [Fact]
    public void A_tween_killed_by_what_it_calls_does_not_end()
    {
        var node = new Node();
        Stage.Root.Children.Add(node);
        // Declared before the assignment because the lambda refers to the tween it belongs to. The
        // lambda only touches it above 0.99, by which time it has been assigned.
        Tween? tween = null;
        tween = node.TweenValue(
                0,
                1,
                0.1f,
                value =>
                {
                    if (value > 0.99f)
                        tween!.Kill();
                }
            )
            .OnEnd(() => log.Add("end"));
        // The first move's end starts a second one, whose end kills the tweens of the node,
        // including the one just ending. Both take 0.2 s together, so 0.3 s is enough to reach 20
        // with no tween left.
        node.MoveTo(new(10, 0), 0.1f).OnEnd(() => node.MoveTo(new(20, 0), 0.1f).OnEnd(() => Stage.Tweens.Kill(node)));
        driver.Seconds(0.3f);
        Assert.Empty(log);
        Assert.Equal((20f, 0), (node.X, Stage.Tweens.Count));
    }
}
