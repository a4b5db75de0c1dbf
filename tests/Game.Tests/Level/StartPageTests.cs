/*
 * Checks the boosters for sale and the token multipliers on the popup before a level, starting
 * from the home scene that the constructor opens. Open installs a level of the wanted number and
 * type and shows the popup, so stocks and rewards must be set before it is called. The test for
 * the HUD and the one for the time format need no popup.
 */
using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>The boosters and bonuses on the popup before a level.</summary>
public class StartPageTests
{
    private readonly Driver game = new();

    public StartPageTests() => SampleHome.Open(game);

    [Fact]
    public void Asking_for_the_HUD_at_home_logs_an_error_and_builds_none()
    {
        // Reading the instance is what logs the error, so this has to come before the log is
        // checked. Both lookups together may leave only one error.
        Assert.Null(MainGameUIManager.Instance);
        Assert.Null(game.Stage.Find<MainGameUIManager>());
        Assert.Contains("outside a level", Assert.Single(game.Errors));
    }

    [Fact]
    public void A_booster_that_has_run_out_is_bought_on_the_way()
    {
        // The ref makes the assignment reach the element in the array rather than a copy of it.
        ref var rocket = ref UserDataManager.Instance.userData.startItems[0];
        rocket.value = 0;
        Open(24, 0);
        game.Tap(game.Shown().OfType<StartPopupItemSelectButton>().First());
        game.WaitFor("540");
        game.Seconds(0.5f);
        game.Tap("540");
        game.WaitFor("StartPopup");
        // The price of 540 leaves 1460 of 2000 coins and brings three boosters, and the player is
        // back on the popup he came from.
        Assert.Equal((3, 1460), (UserDataManager.StartItemCount(0), UserDataManager.Coin));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(GameLevel.Reward, 0)]
    public void A_level_without_goals_sells_no_boosters(int levelType, int boosters)
    {
        Open(24, levelType);
        Assert.Equal(boosters, game.Shown().OfType<StartPopupItemSelectButton>().Count());
    }

    // By the type of the level, and whether tokens count double for a time.
    [Theory]
    [InlineData(0, false, 1, "")]
    [InlineData(1, false, 3, "+100 ×3")]
    [InlineData(2, false, 5, "+150 ×5")]
    [InlineData(0, true, 2, "×2 30:00")]
    [InlineData(1, true, 6, "+100 ×6 30:00")]
    public void A_hard_level_says_what_it_brings(int levelType, bool isDoubled, int times, string shown)
    {
        // Half an hour of doubling multiplies the bonus of the level: 3 becomes 6, and the 1 of a
        // normal level becomes 2.
        if (isDoubled)
            UserDataManager.Instance.ObtainReward([new CommonReward(RewardType.doubleTokenTime, 30)], LogEventRewardItemGetSource.none);
        Open(24, levelType);
        var info = game.Find<DoubleInfoDisplayer>();
        // Joins the visible counters in the order of the tree; a popup without the display yields
        // an empty text.
        Assert.Equal(
            shown,
            string.Join(
                ' ',
                info?.SelfAndDescendants().OfType<Counter>().Where(counter => counter.IsShown).Select(counter => counter.Text.Text) ?? []
            )
        );
        if (info is null)
            return;
        Assert.Equal(times, info.doubleTimes);
        // 31 minutes outlast the 30 that were granted, and two more seconds let the open popup
        // notice it. Then only the bonus of the level is left: 6 / 2 = 3.
        game.Clock.Skip(TimeSpan.FromMinutes(31));
        game.Seconds(2);
        Assert.Equal(isDoubled ? times / 2 : times, info.doubleTimes);
    }

    [Fact]
    public void The_page_may_open_in_the_very_second_in_which_the_doubled_time_ends()
    {
        UserDataManager.Instance.ObtainReward([new CommonReward(RewardType.doubleTokenTime, 30)], LogEventRewardItemGetSource.none);
        // Lets the game run with the doubling active before the clock jumps past its end.
        game.Seconds(0.1f);
        game.Clock.Skip(TimeSpan.FromMinutes(31));
        Open(24, 1);
        // 3 is the bonus of the hard level alone; 6 would mean that the expired doubling still
        // counted.
        Assert.Equal(3, game.Find<DoubleInfoDisplayer>()!.doubleTimes);
    }

    /// <summary>
    /// The smaller part is padded to two digits, and the rest is cut off, not rounded: 9:59:59
    /// gives 9h 59m. Below an hour, minutes and seconds remain.
    /// </summary>
    [Theory]
    [InlineData("12.03:00:00", "12d 03h")]
    [InlineData("9.23:00:00", "9d 23h")]
    [InlineData("10:05:00", "10h 05m")]
    [InlineData("9:59:59", "9h 59m")]
    [InlineData("0:59:59", "59:59")]
    public void Time_is_shown_in_its_two_largest_parts(string span, string text) =>
        Assert.Equal(text, DoubleInfoDisplayer.GetLeftTimeFormat(TimeSpan.Parse(span)));

    /// <summary>
    /// Sets the level number in the user data and the level itself, which have to agree. The single
    /// goal is the same for all callers, so only the number and the type make a difference.
    /// </summary>
    private void Open(int level, int levelType)
    {
        UserDataManager.Instance.userData.nextLevel = level;
        UserDataManager.Instance.nextLevel = new GameLevel
        {
            level = level,
            levelType = levelType,
            targetInfo =
            [
                [1, 10],
            ],
        };
        game.Await(PopupManager.ShowPopPageAsync("StartPopup"));
        game.Seconds(0.5f);
    }
}
