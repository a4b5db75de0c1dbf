/*
 * Checks the node tree from input to drawing: who gets a press, what is drawn in which order, how
 * opacity, reparenting and label layout work out, and what a frame costs. Tests hang nodes under
 * the driver's stage root, then either send input through the driver or read the list that
 * DrawList collects from the root. The label wrapping test needs no stage and reads the lines
 * directly. Driver and log are new for each test, as xUnit creates an instance per test.
 */
namespace Gemvault.Engine.Tests;

public class NodeTests
{
    private readonly Driver driver = new();
    private readonly List<string> log = [];

    [Fact]
    public void The_frontmost_node_takes_the_press_and_a_drag_is_no_click()
    {
        var behind = new TouchArea
        {
            Name = "behind",
            Size = new(300, 300),
            IsDraggable = true,
        };
        var button = new TouchArea
        {
            Name = "button",
            Size = new(100, 100),
            Position = new(50, 0),
        };
        // The button covers x from 0 to 100 inside an area that reaches from -150 to 150, so a tap
        // at 50 hits both and a tap at -100 only the area behind.
        behind.Children.Add(button);
        driver.Stage.Root.Children.Add(behind);
        behind.Click += _ => log.Add("behind");
        behind.DragEnd += _ => log.Add("dragged");
        button.Click += _ => log.Add("button");

        driver.Tap(new Vector2(50, 0));
        driver.Tap(new Vector2(-100, 0));
        // The press begins on the button, yet the draggable parent takes the drag over, and
        // neither of them may report a click.
        driver.Drag(new Vector2(50, 0), new Vector2(-100, 0));
        // Blocking the parent blocks its children too, so the last tap on the button adds nothing
        // to the log.
        behind.InputBlockCount++;
        driver.Tap(new Vector2(50, 0));
        Assert.Equal(["button", "behind", "dragged"], log);
    }

    /// <summary>
    /// The list runs from back to front. Order sorts within a layer, so a (1) comes before b (5)
    /// although it was added later. A child without a layer of its own stays with its parent, while
    /// d names one and so leaves b and lands in front of c.
    /// </summary>
    [Fact]
    public void Layers_and_orders_decide_what_lies_in_front()
    {
        var root = driver.Stage.Root;
        root.Children.Add(new Node { Name = "c", Layer = Layer.VFX });
        root.Children.Add(
            new Node
            {
                Name = "b",
                Layer = Layer.CenterPiece,
                Order = 5,
                Children =
                {
                    new Node { Name = "b child" },
                    new Node { Name = "d", Layer = Layer.GuideLayer },
                },
            }
        );
        root.Children.Add(
            new Node
            {
                Name = "a",
                Layer = Layer.CenterPiece,
                Order = 1,
            }
        );
        var names = new DrawList().Collect(root).Select(item => item.Node.Name);
        Assert.Equal(["Stage", "a", "b", "b child", "c", "d"], names);
    }

    /// <summary>
    /// A half transparent node needs an opacity group only where its contents could show through
    /// each other. One sprite with an additive light does without; two plain sprites need it, and
    /// so does a label, even with a single character.
    /// </summary>
    [Fact]
    public void Only_what_could_shine_through_itself_fades_as_a_whole()
    {
        var light = new Sprite("fx/glow") { Blend = Blend.Add };
        Node single = new() { Alpha = 0.5f, Children = { new Sprite("pieces/red") { Children = { light } } } };
        Node pile = new() { Alpha = 0.5f, Children = { new Sprite("pieces/red"), new Sprite("pieces/blue") } };
        Node word = new Label("7") { Alpha = 0.5f };
        driver.Stage.Root.Children.Add([single, pile, word]);
        // Items outside a group yield null, which OfType drops; Distinct then reduces the items of
        // one group to its node.
        var whole = new DrawList().Collect(driver.Stage.Root).Select(item => item.OpacityGroup?.Node).OfType<Node>().Distinct();
        Assert.Equal([pile, word], whole);
    }

    [Fact]
    public void A_reparented_node_stays_where_it_is_seen()
    {
        var root = driver.Stage.Root;
        var child = new Node { Position = new(10, 20), UniformScale = 2 };
        var from = new Node
        {
            Position = new(100, 0),
            UniformScale = 0.5f,
            Children = { child },
        };
        var to = new Node { Position = new(-50, 30), UniformScale = 3 };
        root.Children.Add(from);
        root.Children.Add(to);
        // The child is seen at (100 + 0.5 * 10, 0.5 * 20) = (105, 10) with scale 2 * 0.5 = 1.
        // Under the new parent, which has scale 3, its own scale must become a third to keep that.
        var position = child.WorldPosition;
        child.Reparent(to);
        Assert.Equal(position.X, child.WorldPosition.X, 0.001f);
        Assert.Equal(position.Y, child.WorldPosition.Y, 0.001f);
        Assert.Equal(1, Math2D.ScaleOf(child.World).X, 0.001f);
    }

    [Fact]
    public void A_label_shrinks_to_its_width_and_follows_the_language()
    {
        var label = new Label
        {
            Key = "Continue_Button",
            FontSize = 60,
            MaxWidth = 150,
        };
        driver.Stage.Root.Children.Add(label);
        Assert.Equal("Continue", label.Text);
        Assert.True(label.FittedFontSize < 60);
        // The lower bound matters as well: the font may shrink only as far as needed, not well
        // below the maximum width.
        Assert.InRange(label.Lines[0].Width, 140, 150);
        // The key is not set again, so the label itself has to notice the new language.
        driver.Stage.Texts.Language = "de";
        Assert.NotEqual("Continue", label.Text);
    }

    /// <summary>
    /// The first two rows differ only in alignment: "cell. Uses" would still fit on the first line,
    /// as the left-aligned row shows, but centred text breaks earlier for more even lines. A word
    /// too long for a line stays in one piece, and the width limit holds for it too.
    /// </summary>
    [Theory]
    [InlineData("Breaks any one cell. Uses no move.", Align.Center, "Breaks any one", "cell. Uses no move.")]
    [InlineData("Breaks any one cell. Uses no move.", Align.Left, "Breaks any one cell. Uses", "no move.")]
    [InlineData("One\nand another", Align.Center, "One", "and another")]
    [InlineData("An unbreakablylongwordthatfitsnowhere a b", Align.Center, "An", "unbreakablylongwordthatfitsnowhere", "a b")]
    public void No_word_stands_alone_below_centred_lines(string text, Align align, params string[] lines)
    {
        var label = new Label(text)
        {
            FontSize = 40,
            MaxWidth = 600,
            Wraps = true,
            Align = align,
        };
        Assert.Equal(lines, label.Lines.Select(line => line.Text));
        Assert.True(label.TextWidth <= label.MaxWidth);
    }

    [Fact]
    public void A_thousand_moving_nodes_and_waiting_flows_step_and_are_drawn_quickly_and_without_garbage()
    {
        async Flow Wait() => await Flow.Until(() => driver.Stage.IsPaused);
        var drawList = new DrawList();
        for (int i = 0; i < 1000; i++)
        {
            Flow.Run(Wait());
            // Five different orders among the siblings give the draw list real sorting to do.
            var node = new Node { Order = i % 5, Children = { new Node(), new Node() } };
            driver.Stage.Root.Children.Add(node);
            node.MoveTo(new Vector2(i, 100), 1).Loop(-1, true);
        }
        // Warm-up: buffers reach their size and code gets compiled before the allocation count
        // begins.
        Play(60);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        // The quickest step counts: others may want the machine as well.
        double milliseconds = Play(300);
        // The counter covers the current thread only, so work moved to another thread would escape
        // this check.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytes);
        Assert.InRange(milliseconds, 0, 5);

        double Play(int steps)
        {
            double quickest = double.MaxValue;
            for (int i = 0; i < steps; i++)
            {
                long start = System.Diagnostics.Stopwatch.GetTimestamp();
                driver.Step();
                drawList.Collect(driver.Stage.Root);
                quickest = Math.Min(quickest, System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return quickest;
        }
    }
}
