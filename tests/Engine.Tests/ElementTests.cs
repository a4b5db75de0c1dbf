/*
 * Tests the interface elements of the engine, from rows, scrolls and pagers to toggles, text
 * fields and dropdowns, on a stage that a Driver steps. Put adds a node to the stage's root; the
 * test then sends taps, drags, keys or raw input events, lets time pass and compares positions,
 * values and event counts. Positions are measured from the centre with y pointing up, so the top
 * edge of a parent 400 high is at 200. xUnit makes a new instance for each case, so no stage is
 * shared between them.
 */
namespace Gemvault.Engine.Tests;

public class ElementTests
{
    private readonly Driver driver = new();

    /// <summary>
    /// Returns the node with its own type, so that a test can create, place and keep it in one
    /// expression.
    /// </summary>
    private T Put<T>(T node)
        where T : Node
    {
        driver.Stage.Root.Children.Add(node);
        return node;
    }

    private static Node Box(float width, float height) => new() { Size = new(width, height) };

    [Fact]
    public void Rows_and_columns_follow_everything_that_happens_on_them()
    {
        var label = new Label("a") { FontSize = 40 };
        var row = new Row { Spacing = 10, Children = { Box(100, 50), label, Box(60, 80) } };
        var background = new Sprite("") { Fill = Vector2.Zero };
        var column = Put(
            new Column
            {
                Spacing = 20,
                Padding = new(5, 7),
                Alignment = new(0, 1),
                Children = { background, Box(30, 30), row },
            }
        );
        // The padding counts twice, 5 + 5 across and 7 + 7 down. The background adds neither
        // height nor spacing, because with a Fill it takes its size from the column.
        Assert.Equal(new Vector2(row.Width + 10, 30 + 20 + 80 + 14), column.Size);
        Assert.Equal(column.Size, background.Size);
        // Alignment (0, 1) puts items at the left: the centre is 5 of padding and half of the
        // box's 30 away from the edge.
        Assert.Equal(column.Bounds.Min.X + 5 + 15, column.Children[1].X);

        float width = row.Width;
        label.Text = "much longer";
        Assert.True(row.Width > width + 100);
        label.IsActive = false;
        // A hidden item gives up its spacing too: 100 + 10 + 60 = 170.
        Assert.Equal(170, row.Width);
        // The row reaches from -85 to 85, so the last box, 60 wide, is centred on 55, and 55 + 30
        // - 40 = 45.
        Assert.Equal(45, row.Children[2].X + row.Children[2].Width / 2 - 40);
        // A width that has been set stays, while the row still shrinks to the one box that is
        // left.
        column.Width = 500;
        row.Children[0].Destroy();
        Assert.Equal((500f, 60f), (column.Width, row.Width));
        Assert.Equal(-250 + 5 + 30, row.X);
    }

    [Fact]
    public void Tiles_fill_their_width_row_by_row()
    {
        var tiles = Put(
            new GridLayout
            {
                Width = 340,
                Spacing = new(20, 10),
                Alignment = new(0.5f, 1),
            }
        );
        for (int i = 0; i < 5; i++)
            tiles.Children.Add(Box(100, 50));
        // Three tiles fill the width exactly, 3 * 100 + 2 * 20 = 340, so five tiles need two rows:
        // 50 + 10 + 50 = 110.
        Assert.Equal(110, tiles.Height);
        Assert.Equal(new Vector2(-120, 30), tiles.Children[0].Position);
        // The alignment centres the block and not each row. The last row starts at -120 like the
        // first, which puts its second tile at 0.
        Assert.Equal(new Vector2(0, -30), tiles.Children[4].Position);
        tiles.Columns = 2;
        // Two columns make three rows and a height of 170. The fifth tile begins the third row, at
        // 85 - 25 - 2 * 60 = -60.
        Assert.Equal(new Vector2(-60, -60), tiles.Children[4].Position);
    }

    [Fact]
    public void A_scroll_follows_the_pointer_runs_on_and_comes_back_from_beyond_its_ends()
    {
        var clicks = 0;
        var button = new TouchArea { Size = new(200, 100) };
        button.Click += _ => clicks++;
        var scroll = Put(
            new Scroll
            {
                Size = new(300, 400),
                Content = new Column { Spacing = 100, Children = { button, Box(200, 1700) } },
            }
        );
        // The button, 100 high, touches the top edge at 200, so its centre is at 150.
        Assert.Equal(150, button.WorldPosition.Y);
        // The content is 100 + 100 + 1700 = 1900 high and the view 400, which leaves 1500.
        Assert.Equal(1500, scroll.MaxOffset);

        // Pulls the content down beyond its beginning. The offset goes below zero and comes back,
        // and the press on the button doesn't become a click.
        driver.Drag(new(0, 150), new(0, 130), 1);
        Assert.True(scroll.Offset < 0);
        driver.Seconds(1);
        Assert.Equal((0f, 0), (scroll.Offset, clicks));

        driver.Drag(new(0, 150), new(0, -150));
        driver.Seconds(1);
        Assert.Equal(0, scroll.Offset);
        // Dragging up by 300 moves the list by roughly that much; the speed at release then
        // carries it at least another 100.
        driver.Drag(new(0, -150), new(0, 150));
        float released = scroll.Offset;
        Assert.InRange(released, 250, 340);
        driver.Seconds(2);
        Assert.True(scroll.Offset > released + 100);

        scroll.Offset = 20;
        driver.Drag(new(100, 0), new(100, 30), 1);
        // The tap comes while the list still runs. It lands on the button, as Contains confirms
        // below, but only stops the list and counts no click.
        driver.Tap(new Vector2(0, 190));
        driver.Seconds(1);
        Assert.Equal((0, true), (clicks, button.Contains(new(0, 190))));

        // A target beyond the end is cut to MaxOffset, 1500.
        scroll.ScrollTo(5000, 0.3f);
        driver.Seconds(0.4f);
        Assert.Equal((1500f, 1f), (scroll.Offset, scroll.Progress));
        driver.Stage.Input.Send(new InputEvent(InputKind.Wheel, new(0, 3)));
        driver.Seconds(1);
        // Three units of the wheel move the list by 510, which is 170 each.
        Assert.Equal(1500 - 510, scroll.Offset);
        scroll.ScrollTo(button, 0);
        driver.Step();
        Assert.Equal(0, scroll.Offset);
        // Now the list is at rest, so the same button takes the click.
        driver.Tap(button);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_double_click_ignores_what_comes_under_the_pointer_meanwhile()
    {
        var clicks = new int[2];
        TouchArea next = new() { Size = new(200, 100), IsActive = false };
        TouchArea first = new() { Size = new(200, 100) };
        first.Click += _ =>
        {
            clicks[0]++;
            first.IsActive = false;
            next.IsActive = true;
        };
        next.Click += _ => clicks[1]++;
        Put(new Node { Children = { next, first } });

        // The first tap swaps the areas. The second, 10 steps later, would hit the new area and is
        // ignored; the third, after 30 steps, counts. The fourth comes after only 5 steps but
        // counts too, as the area under it has not changed since the third.
        foreach (int pause in new[] { 0, 10, 30, 5 })
        {
            driver.Step(pause);
            driver.Tap(new Vector2(pause, 0));
        }
        Assert.Equal([1, 2], clicks);
    }

    [Theory]
    [InlineData(true, true, 0)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 1)]
    public void A_click_does_not_go_through_what_has_appeared_in_front_since_the_press(bool isInFront, bool takesPresses, int expected)
    {
        int clicks = 0;
        TouchArea button = new() { Size = new(200, 100) };
        button.Click += _ => clicks++;
        Node page = new() { Size = new(1000, 1000), IsTouchable = takesPresses };
        var root = Put(new Node { Children = { button } });
        // Press and release are sent apart, so that the page can appear while the pointer is down.
        driver.Stage.Input.Send(new InputEvent(InputKind.Down, new(90, 0)));
        driver.Step();
        // A later child lies in front, so index 1 covers the button and index 0 goes behind it.
        // The click is lost only if the page is in front and also takes presses.
        root.Children.Insert(isInFront ? 1 : 0, page);
        driver.Stage.Input.Send(new InputEvent(InputKind.Up, new(90, 0)));
        driver.Step();
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void A_drag_in_a_list_on_a_pager_goes_where_its_direction_points()
    {
        var list = new Scroll { Content = Box(1000, 5000) };
        var pager = Put(new Pager { Size = new(1000, 1500) });
        pager.Pages.Add([list, Box(0, 0), Box(0, 0)]);
        int turned = 0;
        pager.PageChanged += () => turned++;

        // Mostly vertical, so the list takes the whole drag and the pager stays where it is.
        driver.Drag(new(0, 0), new(30, 400));
        Assert.True(pager.Offset == 0 && list.Offset != 0);
        list.Offset = 0;
        // Without this, the list could run on from the first drag and spoil the check of its
        // offset below.
        list.StopScrolling();
        driver.Drag(new(0, 0), new(-300, 40));
        driver.Seconds(0.5f);
        // The sideways drag turns one page, to an offset of 1 * 1000, and the 40 upwards don't
        // reach the list.
        Assert.Equal((1, 1000f, 0f, 1), (pager.Page, pager.Offset, list.Offset, turned));
        // A drag of 100 on a page 1000 wide is not enough to turn it, so the pager goes back to
        // page 1.
        driver.Drag(new(0, 0), new(-100, 0), 60);
        driver.Seconds(0.5f);
        Assert.Equal((1, 1000f), (pager.Page, pager.Offset));
        pager.TurnTo(0);
        driver.Step(5);
        // Taps in the middle of the turn, which must still arrive at page 0.
        driver.Tap(Vector2.Zero);
        driver.Seconds(0.5f);
        Assert.Equal((0, 0f), (pager.Page, pager.Offset));
        pager.Page = 1;
        pager.IsDraggable = false;
        driver.Drag(new(0, 0), new(-500, 0));
        Assert.Equal(1000, pager.Offset);
        pager.Page = 2;
        pager.Width = 800;
        // The offset is the page times the width, so a new width has to move it: 2 * 800 = 1600.
        // Otherwise page 2 would no longer be in the centre.
        Assert.Equal(1600, pager.Offset);
        Assert.Equal(0, pager.Pages[2].WorldPosition.X, 0.01f);
    }

    [Theory]
    [InlineData(ScrollDirection.Down)]
    [InlineData(ScrollDirection.Up)]
    [InlineData(ScrollDirection.Right)]
    public void A_list_has_only_the_items_that_can_be_seen_and_uses_them_again(ScrollDirection direction)
    {
        int made = 0;
        var list = Put(
            new ListView
            {
                Size = new(400, 400),
                Direction = direction,
                Spacing = 10,
            }
        );
        // A returned label may have served another index before, so text and size are set on every
        // call and not only when it is made.
        Label Row(int index)
        {
            var row = list.GetOrCreateItem("row", () => new Label { Name = $"{++made}" });
            row.Text = $"{index}";
            row.Size = new(index % 3 == 0 ? 150 : 90);
            return row;
        }
        list.Init(200, Row);
        // Steps of 37 are smaller than any item, so each one is seen on its way in and out.
        for (float offset = 0; offset < list.MaxOffset; offset = list.Offset + 37)
        {
            list.Offset = offset;
            var seen = list.VisibleItems.ToArray();
            Assert.InRange(seen.Length, 3, 6);
            Assert.All(seen, item => Assert.Equal($"{item.Index}", ((Label)item.Item).Text));
            for (int i = 1; i < seen.Length; i++)
            {
                var (a, b) = (seen[i - 1], seen[i]);
                Assert.Equal(b.Index, a.Index + 1);
                // Neighbours are half of each width plus the spacing apart: for 150 and 90 that is
                // 120 + 10 = 130. Items are square, so Width serves vertical lists too.
                Assert.Equal((a.Item.Width + b.Item.Width) / 2 + 10, Vector2.Distance(a.Item.Position, b.Item.Position), 0.1f);
            }
        }
        // At most seven labels for 200 items show that those that leave the view are used again.
        Assert.InRange(made, 3, 7);

        list.JumpToItem(100, 50);
        // Item 100 is 90 wide, and it should start 50 behind the beginning of the view: 45 + 50 -
        // 200 = -105. The switch below turns this into a position for each direction, such as (0,
        // 105) for Down.
        var start = new Vector2(list.VisibleItem(100)!.Width / 2 + 50 - 200);
        var position = direction switch
        {
            ScrollDirection.Down => new Vector2(0, -start.Y),
            ScrollDirection.Up => new(0, start.Y),
            _ => new(start.X, 0),
        };
        Assert.Equal(0, Vector2.Distance(position, list.VisibleItem(100)!.WorldPosition), 0.1f);
        Assert.Null(list.VisibleItem(0));
        // The last index is 199; a jump past it ends at the end of the list.
        list.JumpToItem(200);
        Assert.Equal(1, list.Progress);
        Assert.Equal("199", ((Label)list.VisibleItems.Last().Item).Text);
        // Two items need 150 + 10 + 90 = 250 of the 400, so nothing is left to scroll and the
        // offset must return to 0.
        list.Count = 2;
        driver.Seconds(1);
        Assert.Equal((0f, 2), (list.Offset, list.VisibleItems.Count()));
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void One_toggle_of_a_group_is_on_and_silent_changes_raise_no_event()
    {
        var log = new List<string>();
        var group = new ToggleGroup();
        Toggle Make(string name, float x)
        {
            var toggle = Put(
                new Toggle
                {
                    Name = name,
                    Size = new(50, 50),
                    X = x,
                    Group = group,
                }
            );
            toggle.Changed += isOn => log.Add($"{name} {isOn}");
            return toggle;
        }
        var (a, b) = (Make("a", 0), Make("b", 100));
        // Missing from the log, as a silent change raises no event.
        a.SetSilently(true);
        driver.Tap(b);
        // A second tap on the selected toggle doesn't switch it off, so the group is never left
        // without a choice here, and no event is raised.
        driver.Tap(b);
        Assert.Same(b, group.Selected);
        // The old choice reports its change before the new one does.
        Assert.Equal(["a False", "b True"], log);
    }

    [Fact]
    public void A_slider_shows_its_fraction_and_follows_the_pointer_only_when_draggable()
    {
        var slider = Put(
            new Slider
            {
                Value = 3,
                Maximum = 12,
                Size = new(400, 40),
                Bar = Box(0, 0),
                Knob = Box(50, 50),
                MinBarWidth = 48,
                IsTouchable = true,
            }
        );
        // 3 of 12 is a quarter of 400, a bar of 100; the knob sits at its end, -200 + 100.
        Assert.Equal((100f, -100f), (slider.Bar!.Width, slider.Knob!.X));
        driver.Drag(new(0, 0), new(100, 0));
        Assert.Equal(3, slider.Value);
        slider.IsDraggable = true;
        driver.Drag(new(0, 0), new(100, 0));
        // The value comes from where the pointer is and not from how far it has moved: 100 lies at
        // three quarters of the slider, and 12 * 0.75 = 9.
        Assert.Equal(9, slider.Value, 0.01f);
        slider.SlideTo(0.5f, 0.2f);
        driver.Seconds(0.3f);
        // The fraction alone would give a bar of about 17, so MinBarWidth takes over.
        Assert.Equal((0.5f, 48f), (slider.Value, slider.Bar.Width));
    }

    [Fact]
    public void A_text_field_takes_the_characters_that_its_filter_lets_through_and_all_keys_but_back()
    {
        var field = Put(
            new TextField
            {
                Size = new(400, 80),
                MaxLength = 5,
                Filter = (ref string text, ref int caret, char letter) => char.IsLetter(letter) ? letter : '\0',
            }
        );
        bool hasEnded = false;
        field.FocusLost += () => hasEnded = true;
        void Type(string letters)
        {
            foreach (char letter in letters)
                driver.Stage.Input.Send(new InputEvent(InputKind.Text, Character: letter));
            driver.Step();
        }
        // Typed before the field has the focus, so none of it may arrive.
        Type("lost");
        driver.Tap(field);
        Type("g-e1m");
        driver.Press(Key.Left);
        driver.Press(Key.Backspace);
        Type("iants");
        // The filter leaves "gem". Left and Backspace remove the e and put the caret behind the g;
        // then "ian" fills the field to its five characters, and t and s are dropped.
        Assert.Equal(("gianm", 4), (field.Text, field.Caret));
        Type("");
        driver.Stage.Input.Send(new InputEvent(InputKind.KeyDown, Key: Key.Back));
        driver.Step();
        // Back ends the input but isn't used up by the field, so other code can still react to it.
        Assert.True(driver.Stage.Input.WasPressed(Key.Back));
        Assert.True(hasEnded && !field.IsFocused);
        field.Focus();
        // Hiding a focused field must also release the focus, or later keys would go to a field
        // that nobody sees.
        field.IsActive = false;
        Assert.Null(driver.Stage.Input.FocusedField);
    }

    [Theory]
    [InlineData(null, "7")]
    [InlineData(Key.Backspace, "7")]
    [InlineData(Key.End, "257")]
    public void Typing_replaces_the_text_that_a_click_has_selected(Key? key, string expected)
    {
        var field = Put(
            new TextField
            {
                Size = new(200, 60),
                Text = "25",
                SelectsOnClick = true,
            }
        );
        // The click selects the whole "25". A letter typed now replaces it, Backspace deletes it,
        // and End gives up the selection and puts the caret behind it.
        driver.Tap(field);
        if (key is { } pressed)
            driver.Press(pressed);
        driver.Stage.Input.Send(new InputEvent(InputKind.Text, Character: '7'));
        driver.Step();
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_dropdown_reports_a_choice_and_closes_without_one_on_a_click_beside_it()
    {
        List<int> choices = [];
        var dropdown = Put(new PlainDropdown("a", "b", "c") { Size = new(200, 60) });
        var beside = Put(new Toggle { Size = new(100), X = 300 });
        dropdown.Changed += choices.Add;

        driver.Tap(dropdown);
        driver.Tap("c");
        driver.Tap(dropdown);
        Assert.True(dropdown.IsOpen);
        // Closes the open list and goes no further: the toggle under it stays off, and no second
        // choice is reported.
        driver.Tap(beside);

        Assert.Equal([2], choices);
        Assert.Equal(("c", false, false), (dropdown.Name, dropdown.IsOpen, beside.IsOn));
    }

    /// <summary>
    /// The smallest Dropdown that a test can read: the chosen option becomes its Name, and each row
    /// is named after its option so that the driver can tap it by name.
    /// </summary>
    private sealed class PlainDropdown(params string[] options) : Dropdown(options)
    {
        protected override void ShowValue() => Name = Options[Value];

        protected override Column MakeList() => new();

        protected override Node MakeRow(int index) => new() { Name = Options[index], Size = Size };
    }
}
