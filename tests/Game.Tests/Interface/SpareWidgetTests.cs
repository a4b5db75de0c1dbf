/*
 * Builds widgets in code and checks what they show after a few simulated frames. Widgets that need
 * a scene are put into the active one with Add, and the driver of the fixture then advances the
 * clock by steps or seconds, or waits for an animation to end. Tests of global state, such as the
 * screen size, the top margin or the player's data, set it before they create or show the widget
 * that reads it.
 */
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Interface.Tests;

/// <summary>The widgets that the framework offers and no page uses at present.</summary>
public sealed class SpareWidgetTests : PopupFixture
{
    [Fact]
    public void Text_switchers_restyle_their_labels_by_difficulty()
    {
        Label[] texts = [new()];
        AssetSwitcher[] switchers =
        [
            new FontMatSwitcher { texts = texts, mats = [Theme.Light(), Theme.Light(Hue.Purple), Theme.Light(Hue.Red)] },
            new TextColorSwitcher { texts = texts, colors = [Color.White, Theme.GlowGold, Color.Black] },
        ];
        // Hard selects index 1 in both arrays. The expected style is the purple material with its
        // fill alone replaced, so the two switchers have to build on each other's result in the
        // same label.
        new GroupSwitcher { subAssets = switchers }.SetDifficultyLevel(AssetSwitcher.DifficultyLevel.Hard);
        Assert.Equal(Theme.Light(Hue.Purple) with { Fill = Theme.GlowGold }, texts[0].Style);
    }

    [Theory]
    [InlineData(1920, 0, 0)]
    [InlineData(2400, 167, 83.5f)]
    public void Content_makes_room_for_the_banner_of_a_tall_screen(int screenHeight, float shorter, float y)
    {
        UserDataManager.Instance.InitCheck(false);
        // The limit has to lie below the ratio of the tall screen, 1080 / 2400 = 0.45.
        driver.Stage.Screen.MinAspectRatio = 0.4f;
        driver.Stage.Screen.Resize(1080, screenHeight);
        var content = Add(new FitterBanner { Height = 1000 });
        driver.Step(2);
        // The tall case loses 167 at the bottom. The centre rises by half of that, 83.5, so the
        // top edge stays where it was: 83.5 + 833 / 2 = 500.
        Assert.Equal((1000 - shorter, y), (content.Height, content.Y));
    }

    [Fact]
    public void A_font_switcher_gives_its_labels_the_font_of_the_difficulty()
    {
        var label = new Label();
        // Made from the same data, so the two fonts differ by reference alone, which is what
        // Assert.Same compares.
        var hard = new Font(label.Font.Data);
        new FontSwitcher { texts = [label], fonts = [label.Font, hard] }.SetDifficultyLevel(AssetSwitcher.DifficultyLevel.Hard);
        Assert.Same(hard, label.Font);
    }

    [Fact]
    public void A_slide_follows_its_own_curve_after_its_delay()
    {
        var slide = Add(
            new SimpleSlideTweener
            {
                fromPos = new(100, 0),
                tweenTime = 1,
                delayTime = 0.5f,
            }
        );
        driver.Step();
        var flow = slide.TweenInCurve();
        // The delay uses up 0.5 of this second, which leaves the slide half way through its tween
        // of one second, near X = 50.
        driver.Seconds(1);
        Assert.InRange(slide.X, 40, 60);
        driver.Await(flow);
        Assert.Equal(0, slide.X, 0.01f);
    }

    [Fact]
    public void The_banner_band_is_made_once_and_is_no_popup()
    {
        PopupManager.ShowBannerADPopup();
        driver.Find("ADPopup")!.IsActive = false;
        // The second call has to show the hidden band again: Assert.Single fails if it adds
        // another node of that name.
        PopupManager.ShowBannerADPopup();
        Assert.True(Assert.Single(PopupManager.Instance!.Children, node => node.Name == "ADPopup").IsShown);
        Assert.False(PopupManager.IsOpen);
    }

    [Fact]
    public void A_page_with_a_top_banner_avoids_the_margin_and_its_close_button_closes_it()
    {
        var close = new PopupCloseButton { Size = new(100, 100) };
        PopupPages.Instance.Register("Banner", () => new TopBannerPopup { Children = { close } });
        UserDataManager.TopMargin = true;
        Show("Banner");
        // Half of the margin of 84: a page that gets shorter by the margin moves its centre down
        // by 42.
        Assert.Equal(-42, PopupManager.CurrentPage!.Y);

        driver.Seconds(0.3f);
        driver.Tap(close);
        Assert.Equal("Home", Top);
    }

    [Fact]
    public void The_shop_button_follows_the_coins_and_opens_the_shop()
    {
        UserDataManager.Instance.InitCheck(false);
        var button = new ShopButton();
        PopupManager.Instance!.Children.Add(button);
        driver.Seconds(0.2f);
        UserDataManager.BuyItemByCoin(0, 1, 1500);
        // No step runs after the purchase, so the label has to change within the call. The 500 is
        // what a price of 1500 leaves of 2000 coins.
        Assert.Equal("500", button.coinNumText.Text);

        driver.Tap(button);
        driver.Until(() => Top == "ShopPopup", 1);
    }

    [Fact]
    public void A_stopwatch_keeps_its_first_start_and_stands_still_when_stopped()
    {
        var timer = Add(new SimpleTimer());
        timer.TimerStart();
        driver.Step(30);
        timer.TimerStart();
        driver.Step(60);
        timer.TimerStop();
        driver.Step(60);
        // The clock runs at 60 steps a second, so 30 + 60 steps make 1.5 seconds. A restart by the
        // second TimerStart would give 1.00, and a stop without effect 2.50.
        Assert.Equal("1.50", timer.Text);
    }

    [Fact]
    public void A_follower_goes_where_its_target_goes()
    {
        var target = Add(new Node());
        var follower = Add(new TransformFollower { target = target });
        target.Position = new(120, -40);
        driver.Step();
        Assert.Equal(target.WorldPosition, follower.WorldPosition);
    }

    [Fact]
    public void An_item_is_found_by_its_index_in_a_list()
    {
        var list = new Scroll
        {
            Content = new Node { Size = new(600, 2000), Pivot = new(0.5f, 1) },
        };
        // The centre of item 2 lies 20 + 2 × (100 + 10) + 100 / 2 = 290 below the top, and 300 is
        // half the width.
        Assert.Equal(new Vector2(300, -290), list.CalculateItemAnchorPosition(2, itemSize: 100, spacing: 10, edgePadding: 20));
    }

    [Fact]
    public void A_hat_flies_to_its_target_and_is_gone()
    {
        var hat = Add(new FlyingHat());
        Vector2? arrival = null;
        // Target and callback are set before the flight starts. The callback records the position
        // itself, because the hat is destroyed by the time the test looks.
        hat.SetTargetPosition(new(-300, 700), () => arrival = hat.WorldPosition);
        hat.StartBezierMoveToRewardDisplay();
        driver.Until(() => hat.IsDestroyed, 5);
        Assert.Equal(new Vector2(-300, 700), arrival);
    }

    [Fact]
    public void A_chapter_reward_flies_to_the_place_that_it_is_given()
    {
        var unit = Add(new RewardUnitBuildEvent());
        // The default (0, 0) is far from the target, so a callback that never comes fails the
        // distance check below.
        Vector2 arrival = default;
        unit.SetProp(new CommonReward(RewardType.hammer, 1));
        unit.OnComplete = _ => arrival = unit.WorldPosition;
        driver.Await(unit.Animation_Claim_BuildEvent(new(200, 500)));
        Assert.True(Vector2.Distance(new(200, 500), arrival) < 0.01f && unit.IsDestroyed);
    }

    [Fact]
    public void A_box_is_hidden_until_its_jump()
    {
        var chest = new RewardChest();
        var box = Add(new BoxAnimatorStart(chest));
        Assert.False(chest.IsShown);
        // No step follows, so the call itself has to show the chest.
        box.OnStartJump();
        Assert.True(chest.IsShown);
    }

    private static T Add<T>(T node)
        where T : Node
    {
        PopupManager.Instance!.Scene!.Children.Add(node);
        return node;
    }
}
