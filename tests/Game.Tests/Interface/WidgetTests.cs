/*
 * Checks the building blocks of pages: slides and their groups, switchers, lists, countdowns,
 * bars, reward lists and the fit of a page to the screen. Nodes that need frames go into the
 * active scene through AddToScene, and the driver then advances the clock. Player and event data
 * are global, so the tests set them before the widget reads them.
 */
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Rewards;

namespace Gemvault.Interface.Tests;

/// <summary>The widgets that pages are made of.</summary>
public sealed class WidgetTests : PopupFixture
{
    [Theory]
    [InlineData(-1, new[] { 0.5f, 0f, 0f })]
    [InlineData(0.1f, new[] { 0f, 0.1f, 0.2f })]
    public void Slides_of_a_group_start_one_after_the_other_or_by_themselves(float stepDelay, float[] expected)
    {
        // A negative step delay leaves each slide its own delay. Otherwise slide i waits i ×
        // stepDelay, and the 0.5 of the first slide is ignored.
        SimpleSlideTweener[] slides = [new() { delayTime = 0.5f }, new(), new()];
        foreach (var slide in slides)
        {
            slide.Position = new(50, 0);
            // An offset from the resting place (50, 0), so the slide starts at (50, 300).
            slide.fromPos = new(0, 300);
            slide.tweenTime = 0.2f;
            slide.easeIn = Ease.Linear;
        }
        AddToScene(slides);
        var end = new SlideTweenerGroup(slides) { stepDelay = stepDelay }.TweenIn();
        // No step has run yet: TweenIn itself has to move the slides to their start, or they would
        // flash at their resting place.
        Assert.All(slides, slide => Assert.Equal(new Vector2(50, 300), slide.Position));
        var started = new float[3];
        // Keeps the last time at which each slide still stood at its start. The linear ease leaves
        // that height as soon as the slide moves, so this is its delay to within about one frame,
        // hence the tolerance of 0.02.
        for (int frame = 0; !end.IsDone; frame++, driver.Step())
        for (int i = 0; i < 3; i++)
            if (slides[i].Y == 300)
                started[i] = frame / 60f;
        for (int i = 0; i < 3; i++)
            Assert.Equal(expected[i], started[i], 0.02f);
        Assert.All(slides, slide => Assert.Equal(new Vector2(50, 0), slide.Position));
    }

    [Fact]
    public void What_sways_in_the_wind_does_not_begin_to_jerk_after_a_month()
    {
        AreaSky sky = new();
        AreaIsle isle = new();
        Butterfly butterfly = new(Vector2.Zero, 0);
        Confetti confetti = new(1);
        AddToScene(sky, isle, butterfly, confetti);
        // Makes the next step last 30 days, which is 2,592,000 seconds. Around that value
        // neighbouring floats are 0.25 seconds apart, so a time kept as a float would stand still
        // for many frames in a row.
        driver.Stage.Clock.Scale = 30 * 24 * 60 * 60 * Stage.StepsPerSecond;
        driver.Step();
        driver.Stage.Clock.Scale = 1;
        foreach (var node in new[] { sky.Children[^1], isle.Content, butterfly, confetti.Children[0] })
        {
            var seen = new HashSet<float>();
            for (int step = 0; step < 10; step++, driver.Step())
                seen.Add(node.X + node.Y + node.Rotation);
            // Ten steps have to give ten different poses. The node is part of the tuple so that a
            // failure tells which one stood still.
            Assert.Equal((node, 10), (node, seen.Count));
        }
    }

    [Fact]
    public void Slides_added_later_replace_the_group_permanently()
    {
        SimpleSlideTweener first = new();
        SimpleSlideTweener added = new() { toPos = new(0, -900) };
        AddToScene(first, added);
        var group = new SlideTweenerGroup(first);
        group.AddTweener(added);
        driver.Await(group.TweenOut());
        // Clearing does not bring back the first slide: HideMe below still hides the added one and
        // leaves the first active.
        group.ClearTweener();
        Assert.True(added.IsActive);
        Assert.Equal(-900, added.Y);
        group.HideMe();
        Assert.Equal((true, false), (first.IsActive, added.IsActive));
    }

    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(1, false, 1)]
    [InlineData(2, false, 2)]
    [InlineData(4, false, 0)]
    [InlineData(2, true, 0)]
    public void Pages_are_styled_for_the_difficulty_of_the_next_level(int levelType, bool isAllDone, int expected)
    {
        Node[] variants = [new(), new(), new()];
        // The null entry has to be skipped without an exception.
        var switcher = new GroupSwitcher { subAssets = [null, new ObjectSwitcher { objs = variants }] };
        if (isAllDone)
        {
            // Past the last level there is no next level to take a difficulty from, so the first
            // variant is expected. The levelType of that row plays no part.
            UserDataManager.Instance.userData.nextLevel = UserDataManager.MaxLevel + 1;
            switcher.SetDifficultyLevel();
        }
        else
            switcher.SetDifficultyLevel(new GameLevel { levelType = levelType });
        Assert.Equal(expected, Array.FindIndex(variants, variant => variant.IsActive));
        Assert.Single(variants, variant => variant.IsActive);
    }

    [Theory]
    [InlineData(ScrollDirection.Down, 300, -290)]
    [InlineData(ScrollDirection.Right, 590, 0)]
    public void A_list_knows_the_position_of_an_item_out_of_view(ScrollDirection direction, float x, float y)
    {
        var list = new Scroll
        {
            Direction = direction,
            Content = new Node { Size = new(600, 5000), Pivot = new(0.5f, 1) },
        };
        // The centre of the item is 290 along the list. To the right, this is added to half the
        // width, 300 + 290 = 590, and the height stays 0.
        Assert.Equal(new Vector2(x, y), list.CalculateItemAnchorPosition(2, itemSize: 100, spacing: 10, edgePadding: 20));
    }

    [Fact]
    public void A_countdown_shows_what_is_left_and_then_that_it_is_over()
    {
        var countdown = new SimpleCountdown();
        AddToScene(countdown);
        (int, string)[] cases = [(90061, "1d 1h"), (3661, "01:01:01"), (61, "01:01"), (0, "Finished"), (-5, "Finished"), (2, "00:02")];
        // 90061 seconds are 1 day, 1 hour, 1 minute and 1 second, and from a day on just days and
        // hours are shown. The last case starts a finished countdown again and leaves it running
        // for the check after the loop.
        foreach (var (seconds, text) in cases)
        {
            countdown.SetTargetTime(driver.Stage.Clock.Now + seconds);
            Assert.Equal(text, countdown.Text);
        }
        driver.Seconds(3);
        Assert.Equal("Finished", countdown.Text);
    }

    [Fact]
    public void A_bar_fills_step_by_step_and_calls_back_after_each()
    {
        int steps = 0;
        var bar = new SimpleProgressBar { Size = new(500, 44) };
        AddToScene(bar);
        bar.Init(3, 10, () => steps++);
        Assert.Equal(150, bar.progressRect.Width, 0.01f);
        bar.IncProgress();
        // The text changes at once, while the bar takes time to grow from 500 × 3 / 10 = 150 to
        // 200. The count of 1 at the end also shows that Init does not call back.
        Assert.Equal("4/10", bar.progressText.Text);
        driver.Seconds(0.4f);
        Assert.Equal(200, bar.progressRect.Width, 0.01f);
        Assert.Equal(1, steps);
    }

    [Theory]
    [InlineData(ECardCollectEventState.WaitForNext, 1, false)]
    [InlineData(ECardCollectEventState.Round1, 1, true)]
    [InlineData(ECardCollectEventState.Finished, 1, true)]
    [InlineData(ECardCollectEventState.Round1, 0, false)]
    public void Lists_hold_card_packs_only_while_cards_are_collected(ECardCollectEventState state, int packs, bool expected)
    {
        // The state is set before GetRewards, which chooses between the two lists. Without a pack
        // to give, the default coins are used even during a round.
        CardCollectDataMgr.Instance.eventData.state = state;
        var rewards = new DynamicRewards
        {
            defaultRewards = [new(RewardType.coin, 50)],
            cardRewardVarint = [.. Enumerable.Range(0, packs).Select(_ => new CardPackReward { type = RewardType.cardPack_1star })],
        };
        Assert.Equal(expected, rewards.GetRewards()[0] is CardPackReward);
    }

    [Fact]
    public void Pages_keep_below_a_covered_edge()
    {
        UserDataManager.TopMargin = true;
        var moved = new PopupPage { Fit = BannerFit.BannerAndEdge };
        var shorter = new PopupPage { Fit = BannerFit.BannerAndShorter };
        var usual = new PopupPage { Fit = BannerFit.Banner };
        AddToScene(moved, shorter, usual);
        driver.Step(2);
        // The covered edge is 84 high. The first page moves down whole; the second loses 84 in
        // height and moves by half, so its bottom stays at -42 - 918 = -960; the third ignores the
        // edge.
        Assert.Equal((-84, 1920), (moved.Y, moved.Height));
        Assert.Equal((-42, 1836), (shorter.Y, shorter.Height));
        Assert.Equal((0, 1920), (usual.Y, usual.Height));
    }

    private void AddToScene(params Node[] nodes) => driver.Stage.Scenes.Active!.Children.Add(nodes);
}
