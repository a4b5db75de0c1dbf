/*
 * Checks the timing and final values of tweens, sequences and easings on a single node. The
 * constructor puts that node on the Stage before each test, and a test then starts tweens and
 * advances the Driver by seconds or steps.
 */
namespace Gemvault.Engine.Tests;

public class TweenTests
{
    private readonly Driver driver = new();
    private readonly Node node = new();

    public TweenTests() => driver.Stage.Root.Children.Add(node);

    [Fact]
    public void A_sequence_plays_its_parts_in_order_and_can_start_again()
    {
        var calls = new List<float>();
        // The fade runs beside the first move, so the call comes at 0.5 + 0.25 = 0.75 s, when X is
        // 100, and the whole takes 1.25 s. The checks at 0.5 s and 1.4 s lie around that, and 1.5
        // s covers the second run.
        var sequence = new Sequence(node)
            .Append(node.MoveXTo(100, 0.5f))
            .Join(node.FadeTo(0, 0.25f))
            .Wait(0.25f)
            .Call(() => calls.Add(node.X))
            .Append(node.MoveXTo(0, 0.5f));
        driver.Seconds(0.5f);
        Assert.Equal(100, node.X, 1f);
        Assert.Equal(0, node.Alpha, 0.01f);
        driver.Seconds(0.9f);
        Assert.Equal([100f], calls);
        Assert.Equal(0, node.X);
        Assert.True(sequence.IsDone);
        sequence.Restart();
        driver.Seconds(1.5f);
        Assert.Equal([100f, 100f], calls);
        Assert.Empty(driver.Errors);
    }

    /// <summary>
    /// Going back and forth, an even count ends at the start and an odd one at the goal. Without
    /// it, each repetition ends at 100. Three runs of 0.1 s fit well into the 0.5 s waited.
    /// </summary>
    [Theory]
    [InlineData(1, false, 100)]
    [InlineData(2, true, 0)]
    [InlineData(3, true, 100)]
    [InlineData(2, false, 100)]
    public void Repetitions_end_where_they_should(int times, bool backAndForth, float end)
    {
        node.MoveXTo(100, 0.1f).Loop(times, backAndForth);
        driver.Seconds(0.5f);
        Assert.Equal(end, node.X);
        Assert.Equal(0, driver.Stage.Tweens.Count);
    }

    [Fact]
    public void An_endless_one_keeps_its_pace_for_a_month()
    {
        node.MoveXTo(60, 1).Ease(Ease.Linear).Loop();
        var clock = driver.Stage.Clock;
        // A single step now lasts 30 days, or 2,592,000 s, which would expose lost precision in
        // the tween's time.
        clock.Scale = 30 * 24 * 60 * 60 * Stage.StepsPerSecond;
        driver.Step();
        clock.Scale = 1;
        float before = node.X;
        driver.Step(10);
        // X grows by 60 a second and jumps back to 0, so the difference is taken modulo 60: from
        // 55 to 5 gives (5 - 55 + 60) % 60 = 10.
        Assert.Equal(10, (node.X - before + 60) % 60, 0.1f);
    }

    [Fact]
    public void Every_easing_begins_at_its_start_and_ends_exactly_on_its_goal()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0), 1e-3f);
            Assert.Equal(1, ease.At(1), 1e-3f);
        }
    }

    [Theory]
    [InlineData("Quad")]
    [InlineData("Cubic")]
    [InlineData("Sine")]
    [InlineData("Expo")]
    [InlineData("Circ")]
    [InlineData("Bounce")]
    [InlineData("Elastic")]
    public void An_easing_out_mirrors_the_one_in_and_in_out_joins_the_two(string kind)
    {
        var into = Enum.Parse<Ease>($"In{kind}");
        var outOf = Enum.Parse<Ease>($"Out{kind}");
        var both = Enum.Parse<Ease>($"InOut{kind}");
        for (float t = 0; t <= 1; t += 0.05f)
        {
            Assert.Equal(1 - outOf.At(1 - t), into.At(t), 1e-3f);
            Assert.Equal(into.At(t) / 2, both.At(t / 2), 1e-3f);
            Assert.Equal((1 + outOf.At(t)) / 2, both.At((1 + t) / 2), 1e-3f);
        }
        // Halfway through, an easing out is already past 0.7. The upper limit leaves room for
        // overshooting the goal.
        Assert.InRange(outOf.At(0.5f), 0.7f, 1.2f);
    }

    [Fact]
    public void Punch_shake_and_jump_end_at_their_final_position()
    {
        node.Position = new Vector2(5, 5);
        node.PunchScale(0.2f, 0.3f);
        driver.Seconds(0.4f);
        node.Shake(0.3f, 20);
        driver.Seconds(0.4f);
        Assert.Equal(new Vector2(5, 5), node.Position);
        node.JumpTo(new Vector2(50, 0), 80, 1, 0.3f);
        // This is the middle of the 0.3 s jump, so Y must be near the jump height of 80, although
        // start and goal are at 5 and 0.
        driver.Seconds(0.15f);
        Assert.InRange(node.Y, 60, 90);
        driver.Seconds(0.2f);
        Assert.Equal(new Vector2(50, 0), node.Position);
        Assert.Equal(Vector2.One, node.Scale);
    }
}
