/*
 * Exercises PopupManager's stack with small test pages that record in a shared list when they are
 * shown and hidden. The constructor registers these pages by id, and single tests add pages that
 * throw or slide. Besides the order of pages, the tests watch two things that must be released
 * even after a failure: the button lock during a change and the flag that makes a queue wait.
 */
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface.Tests;

/// <summary>How popups open, cover each other and close.</summary>
public sealed class PopupTests : PopupFixture
{
    private readonly List<string> calls = [];

    public PopupTests()
    {
        // The reward popup gets a test page too, because the manager treats its id differently
        // from others.
        foreach (string id in new[] { "A", "B", "C", "CommonRewardPopup" })
            PopupPages.Instance.Register(id, () => new TestPage(calls) { popup_name = $"popup_{id}" });
        PopupPages.Instance.Register("Broken", () => throw new InvalidOperationException("The page can't be made."));
    }

    /// <summary>
    /// By default B appears before A is hidden, and closing B shows A again. With overlap A is not
    /// hidden, yet its ShowMe still runs again on return. With jumpTo A leaves the stack, so
    /// closing B leads home.
    /// </summary>
    [Theory]
    [InlineData(false, false, "A+ B+ A- | B- A+")]
    [InlineData(false, true, "A+ B+ | B- A+")]
    [InlineData(true, false, "A+ B+ A- | B-")]
    public void A_page_covers_or_replaces_the_one_before(bool jumpTo, bool overlap, string expected)
    {
        Show("A");
        Show("B", jumpTo, overlap);
        calls.Add("|");
        PopupManager.CloseCurrentPageAsync();
        Assert.Equal(expected, string.Join(' ', calls));
        Assert.Equal(jumpTo ? "Home" : "A", Top);
    }

    [Fact]
    public void A_known_page_opens_and_closes_within_the_call()
    {
        Show("A");
        Show("B", jumpTo: true);
        PopupManager.CloseCurrentPageAsync();
        // Not awaited: A has been made before, so it must be on top as soon as the call returns.
        PopupManager.ShowPopPageAsync("A");
        Assert.Equal("A", Top);
    }

    [Fact]
    public void Requests_during_a_change_are_dropped()
    {
        // Page A is still being opened here, which locks the buttons. The request for B yields
        // null and is not made up for later, and neither is one for A once it is on top.
        var first = PopupManager.ShowPopPageAsync("A");
        Assert.False(ButtonBase.CanClick());
        Assert.Null(driver.Await(PopupManager.ShowPopPageAsync("B")));
        Assert.NotNull(driver.Await(first));
        Assert.Null(driver.Await(PopupManager.ShowPopPageAsync("A")));
        Assert.True(ButtonBase.CanClick());
        Assert.Equal("A+", string.Join(' ', calls));
    }

    [Fact]
    public void Only_the_reward_popup_is_shown_again_while_it_is_on_top()
    {
        Show("CommonRewardPopup");
        // In place, the popup replaces itself and one close leads home. Without jumpTo a second
        // one is stacked on the first, so one close leaves the other on top.
        Show("CommonRewardPopup", jumpTo: true);
        PopupManager.CloseCurrentPageAsync();
        Assert.Equal("Home", Top);
        Show("CommonRewardPopup");
        Show("CommonRewardPopup");
        PopupManager.CloseCurrentPageAsync();
        Assert.Equal("CommonRewardPopup", Top);
    }

    [Fact]
    public void A_page_that_cannot_be_created_blocks_nobody()
    {
        var flow = PopupManager.ShowPopPageAsync("Broken");
        // Set after the request has begun. The failed opening has to clear it, or whoever waits
        // for the popup to close would wait forever.
        PopupManager.SetNeedAwaitClose();
        Assert.Null(driver.Await(flow));
        driver.Until(() => !PopupManager.IsNeedAwaitClose(), 1);
        Assert.True(ButtonBase.CanClick());
        Show("A");
        Assert.Equal("A", Top);
        Assert.Equal(1, driver.Stage.Log.Errors);
    }

    [Fact]
    public void A_misspelt_id_logs_an_error_and_blocks_nobody()
    {
        PopupManager.Show("SetingPopup");
        PopupManager.SetNeedAwaitClose();
        driver.Until(() => !PopupManager.IsNeedAwaitClose(), 1);
        Assert.Contains("SetingPopup", Assert.Single(driver.Errors).ToString());
        Assert.Empty(driver.Texts);
        Assert.True(ButtonBase.CanClick());
    }

    [Fact]
    public void A_page_that_fails_to_leave_is_gone_all_the_same()
    {
        PopupPages.Instance.Register(
            "FailsToHide",
            () => new TestPage(calls) { OnHide = () => throw new InvalidOperationException("HideMe failed.") }
        );
        Show("A");
        Show("FailsToHide");
        PopupManager.CloseCurrentPageAsync();
        Assert.Equal("A", Top);
        Assert.True(ButtonBase.CanClick());
        Assert.Null(driver.Find("FailsToHide"));
    }

    [Fact]
    public void A_page_that_was_covered_for_a_moment_only_does_not_slide_out_of_sight()
    {
        PopupPages.Instance.Register(
            "Sliding",
            () =>
            {
                var slide = new SimpleSlideTweener { toPos = new(0, -900), fromPos = new(0, -900) };
                var group = new SlideTweenerGroup(slide);
                return new TestPage(calls)
                {
                    tweenIn = group,
                    tweenOut = group,
                    Children = { slide },
                };
            }
        );
        Show("Sliding");
        // Covering the page starts its way out, and closing A at once calls it back. The end of
        // the interrupted slide must not hide the page afterwards, which is why a second passes
        // before the check.
        Show("A");
        PopupManager.CloseCurrentPageAsync();
        driver.Seconds(1);
        Assert.Equal(("Sliding", true), (Top, driver.Find("Sliding") is not null));
    }

    /// <summary>
    /// Without jumpTo the failure leads back to A. With jumpTo A has already been given up, so the
    /// home screen is left. The buttons are unlocked in both cases.
    /// </summary>
    [Theory]
    [InlineData(false, "A")]
    [InlineData(true, "Home")]
    public void A_page_that_fails_to_show_itself_holds_nobody_up(bool jumpTo, string left)
    {
        PopupPages.Instance.Register(
            "FailsToShow",
            () => new TestPage(calls) { OnShow = () => throw new InvalidOperationException("ShowMe failed.") }
        );
        Show("A");
        Assert.Null(driver.Await(PopupManager.ShowPopPageAsync("FailsToShow", jumpTo)));
        Assert.Equal((left, true), (Top, ButtonBase.CanClick()));
        Assert.Equal(!jumpTo, driver.Find("A") is not null);
    }

    [Fact]
    public void A_queue_waits_until_the_last_page_of_a_chain_has_closed()
    {
        Show("A");
        PopupManager.SetNeedAwaitClose();
        Show("B");
        PopupManager.CloseCurrentPageAsync();
        // Page A is open again beneath B, so the chain has not ended yet.
        Assert.True(PopupManager.IsNeedAwaitClose());
        PopupManager.CloseCurrentPageAsync();
        Assert.False(PopupManager.IsNeedAwaitClose());
        PopupManager.SetNeedAwaitClose();
        // With no page open there is nothing to close, and the flag stays set until OnReturnPage
        // clears it.
        PopupManager.CloseCurrentPageAsync();
        Assert.True(PopupManager.IsNeedAwaitClose());
        PopupManager.OnReturnPage();
        Assert.False(PopupManager.IsNeedAwaitClose());
    }

    [Fact]
    public void Going_home_closes_everything_from_the_top_down()
    {
        Show("A");
        Show("B", overlap: true);
        Show("C", overlap: true);
        calls.Clear();
        PopupManager.BackToHome();
        // No "B+" or "A+" comes in between: the pages below are not shown again on the way home.
        Assert.Equal("C- B- A-", string.Join(' ', calls));
        Assert.Equal("Home", Top);
    }

    [Fact]
    public void The_current_popup_is_named_in_analytics_until_it_closes()
    {
        Show("A");
        Show("B");
        Assert.Equal("popup_B", UserDataManager.LevelLog.Popup_name);
        PopupManager.CloseCurrentPageAsync();
        // Closing B brings A back to the top, which is logged as a new view.
        Assert.Equal("popup_A", Analytics.Log.Last("popup_view")!["popup_name"]);
        PopupManager.CloseCurrentPageAsync();
        Assert.Equal("", UserDataManager.LevelLog.Popup_name);
    }

    [Fact]
    public void A_second_manager_takes_over_and_outlives_the_first()
    {
        Show("A");
        driver.Stage.Scenes.Register("Next", () => new Scene { Children = { new PopupManager() } });
        driver.Stage.Scenes.LoadAdditive("Next");
        driver.Step();
        // The new manager has its own empty stack, although A is still open in the first scene.
        Assert.Equal("Home", Top);
        // When the first manager leaves, it must not take the registration of the newer one with
        // it.
        driver.Stage.Scenes.Unload("Test");
        driver.Step(2);
        Show("B");
        Assert.Equal("B", Top);
    }

    [Fact]
    public void The_home_screens_touch_lock_blocks_input_to_pages()
    {
        Show("A");
        int clicks = 0;
        PopupManager
            .Instance!.Find<TestPage>("A")!
            .Children.Add(
                new SimpleButton
                {
                    Name = "Button",
                    Size = new(100, 100),
                    clickEvent = () => clicks++,
                }
            );
        // The lock is counted: 1, 2, then back to 1, so the tap is still blocked.
        foreach (bool isLock in new[] { true, true, false })
            HomeSceneUIManager.ChangeLockTouchState(isLock);
        driver.Tap("Button");
        Assert.Equal(0, clicks);
        // The first call brings the count to zero and the second is one too many; it must not
        // upset the count, and the button works again.
        foreach (bool isLock in new[] { false, false })
            HomeSceneUIManager.ChangeLockTouchState(isLock);
        driver.Seconds(0.2f);
        driver.Tap("Button");
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// The hooks run before the base methods, so one that throws leaves the page not shown or not
    /// hidden and adds nothing to the list. Otherwise the entry is written after the base method
    /// has finished.
    /// </summary>
    private sealed class TestPage(List<string> calls) : PopupPage
    {
        public override void ShowMe()
        {
            OnShow?.Invoke();
            base.ShowMe();
            calls.Add(Name + "+");
        }

        public Action? OnShow { get; init; }
        public Action? OnHide { get; init; }

        public override async Flow HideMe()
        {
            OnHide?.Invoke();
            await base.HideMe();
            calls.Add(Name + "-");
        }
    }
}
