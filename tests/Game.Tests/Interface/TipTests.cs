/*
 * Checks the small bubbles and toasts that PopupManager shows over a page. The constructor puts
 * two buttons into the active scene whose clicks open a tip, and the tests tap them, or call
 * PopupManager directly, and let the driver run until the bubble has settled. Results are read
 * from the visible texts or from the panelRect of the bubble that is found in the scene.
 */
using Gemvault.Player;

namespace Gemvault.Interface.Tests;

/// <summary>Tip bubbles: one at a time, each closed by the next touch.</summary>
public sealed class TipTests : PopupFixture
{
    private readonly SimpleButton chest = new()
    {
        Name = "Chest",
        Size = new(100, 100),
        Position = new(-300, 0),
    };
    /// <summary>
    /// It stands low on the screen, so there is more space above it, while the chest at height 0
    /// gets its bubble below.
    /// </summary>
    private readonly SimpleButton flag = new()
    {
        Name = "Flag",
        Size = new(100, 100),
        Position = new(300, -400),
    };

    public TipTests()
    {
        // The tip is given its button as clickObj, and a second tap on that button is expected to
        // close the tip, not to open it anew. The position is read at the click.
        chest.clickEvent = () =>
            PopupManager.ShowTip(
                new()
                {
                    context = "A chest",
                    pos = chest.WorldPosition,
                    clickObj = chest,
                    offsetY = 60,
                }
            );
        flag.clickEvent = () =>
            PopupManager.ShowTip(
                new()
                {
                    context = "A flag",
                    pos = flag.WorldPosition,
                    clickObj = flag,
                    offsetY = 60,
                }
            );
        driver.Stage.Scenes.Active!.Children.Add([chest, flag]);
        driver.Seconds(0.2f);
    }

    [Fact]
    public void Taps_open_replace_and_close_the_tip()
    {
        // One entry for each tap below. The second tap on the chest closes its tip, the third
        // opens it again, the flag and then the chest replace what is open without an empty state
        // between, and the last tap closes.
        string[] expected = ["A chest", "", "A chest", "A flag", "A chest", ""];
        var seen = new List<string>();
        foreach (var button in new[] { chest, chest, chest, flag, chest, chest })
        {
            driver.Tap(button);
            driver.Seconds(0.3f);
            // The texts are joined, so two tips open at once would show up as a longer string.
            seen.Add(string.Join(' ', driver.Texts));
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void After_a_touch_elsewhere_the_next_tap_opens_it_again()
    {
        driver.Tap(chest);
        driver.Seconds(0.2f);
        // This point lies away from both buttons. The touch has to close the tip without making
        // the next tap on the chest count as the second half of an open and close pair.
        driver.Tap(new Vector2(0, 800));
        driver.Seconds(0.2f);
        Assert.Empty(driver.Texts);
        driver.Tap(chest);
        driver.Seconds(0.2f);
        Assert.Equal(["A chest"], driver.Texts);
    }

    /// <summary>As a touchpad sends them.</summary>
    [Theory]
    [InlineData(InputKind.Down, InputKind.Up)]
    [InlineData(InputKind.KeyDown, InputKind.KeyUp)]
    public void Presses_that_begin_and_end_within_a_step_open_and_close_it(InputKind begin, InputKind end)
    {
        // The opening press is a pointer press in both cases; the kinds of the theory apply to the
        // closing one.
        Press(InputKind.Down, InputKind.Up, chest.WorldPosition);
        Assert.NotNull(driver.Find("A chest"));
        Press(begin, end, new(0, 800));
        Assert.Null(driver.Find("A chest"));

        void Press(InputKind down, InputKind up, Vector2 position)
        {
            // Both events are sent before any step runs, so code that looked just at the state
            // held at each step would miss the press.
            driver.Stage.Input.Send(new(down, position));
            driver.Stage.Input.Send(new(up, position));
            driver.Seconds(0.3f);
        }
    }

    [Fact]
    public void It_opens_on_the_side_with_more_space_and_stays_on_the_screen()
    {
        foreach (var (button, isBelow) in new[] { (chest, true), (flag, false) })
        {
            driver.Tap(button);
            driver.Seconds(0.4f);
            // The flag is tapped while the tip of the chest is still open, so its bubble has to be
            // the one found here.
            var bubble = driver.Find<CollectEventMainLockTip>()!.panelRect;
            Assert.Equal(isBelow, bubble.WorldPosition.Y < button.WorldPosition.Y);
            // The bounds are taken to world coordinates before the comparison with the screen
            // edges, at half of 1080 on either side.
            var box = bubble.Bounds.Transform(bubble.World);
            Assert.InRange(box.Min.X, -540, 540);
            Assert.InRange(box.Max.X, -540, 540);
        }
    }

    [Theory]
    [InlineData("Known", typeof(CollectEventMainBoxTip), 0)]
    [InlineData("Misspelt", typeof(CollectEventMainLockTip), 1)]
    [InlineData("", typeof(CollectEventMainLockTip), 0)]
    public void An_unregistered_path_logs_an_error_and_gets_the_standard_bubble(string path, Type bubble, int errors)
    {
        PopupPages.Instance.RegisterTip("Known", () => new CollectEventMainBoxTip());
        PopupManager.ShowCustomTip(new() { context = "A tip", targetTipPath = path });
        driver.Seconds(0.3f);
        // The search goes by the base class, then IsType demands the exact class of the bubble.
        // The unknown path falls back to the standard bubble and leaves one error in the log.
        Assert.IsType(bubble, driver.Find<CollectEventMainTipBase>());
        Assert.Equal(errors, driver.Stage.Log.Errors);
    }

    [Fact]
    public void However_much_it_holds_it_stays_on_the_screen()
    {
        var rewards = Enumerable.Range(0, 20).Select(i => new CommonReward((RewardType)i, 5)).ToArray();
        foreach (
            var tip in new CommonTipParams[]
            {
                new() { type = CommonTipType.Reward, rewards = rewards },
                new() { context = string.Join(' ', Enumerable.Repeat("Words", 40)), isSingleWord = true },
            }
        )
        {
            PopupManager.ShowTip(tip);
            driver.Seconds(0.4f);
            // The upper limit leaves 40 of the screen width of 1080 free. The second tip is shown
            // while the first is open and replaces it.
            Assert.InRange(driver.Find<CollectEventMainTipBase>()!.panelRect.Width, 100, 1040);
        }
    }

    [Fact]
    public void A_second_toast_replaces_the_first_and_starts_over()
    {
        PopupManager.PopupText("First");
        driver.Seconds(0.8f);
        float risen = driver.Find("First")!.WorldPosition.Y;
        PopupManager.PopupText("Second");
        driver.Seconds(0.5f);
        Assert.Equal(["Second"], driver.Texts);
        // Toasts rise as they age. At 0.5 seconds the second has to be above its start but no
        // higher than the first was at 0.8, which fails if it carries on from there.
        Assert.InRange(driver.Find("Second")!.WorldPosition.Y, 1, risen);
        driver.Seconds(2);
        Assert.Empty(driver.Texts);
    }

    [Theory]
    [InlineData(true, 150, -500)]
    [InlineData(false, -150, -150)]
    [InlineData(false, 0, -60)]
    public void A_tip_of_the_pass_has_an_edge_at_its_offset_and_keeps_its_tail(bool isRight, float offsetX, float leftEdge)
    {
        PopupManager.ShowBattlePassTip(
            new()
            {
                rewards = [new(Player.RewardType.dice, 3)],
                pos = new(isRight ? 0 : -100, 0),
                offsetX = offsetX,
                isBattlePassAdvance = isRight,
            }
        );
        driver.Seconds(0.3f);
        var bubble = driver.Find<CollectEventMainTipBase>()!.panelRect;
        // The left edge is the centre less half the width. In the second case it equals the
        // offset, -150; in the third it is not at 0 but at -60, shifted towards the tip's position
        // at -100.
        Assert.Equal(leftEdge, bubble.X - bubble.Width / 2);
    }

    [Theory]
    [InlineData(false, "×3")]
    [InlineData(true, "Locked")]
    public void Only_the_tip_of_the_pass_puts_its_text_before_its_type(bool isOfPass, string shown)
    {
        // The same parameters go to both calls. The ordinary tip follows its type and shows the
        // reward's amount, while the tip of the pass shows the context.
        var tip = new CommonTipParams
        {
            type = CommonTipType.Reward,
            context = "Locked",
            rewards = [new(Player.RewardType.dice, 3)],
        };
        if (isOfPass)
            PopupManager.ShowBattlePassTip(tip);
        else
            PopupManager.ShowTip(tip);
        driver.Seconds(0.3f);
        Assert.Contains(shown, driver.Texts);
    }
}
