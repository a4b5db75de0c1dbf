/*
 * Opens the reward popup over a sample home screen and checks that claiming, closing or replacing
 * it leaves the right coins, sounds and click lock. Show books the rewards first and opens the
 * popup second, so the popup only has to display them. Until its coins land, the counter on the
 * home screen may lag behind the stored balance, and the tests compare Counter with Balance to see
 * that it has caught up. A random player repeats this with arbitrary rewards and presses.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards.Tests;

/// <summary>The reward popup, over a home screen.</summary>
public sealed class RewardPageTests
{
    private readonly Driver driver = new();

    public RewardPageTests() => SampleHome.Open(driver);

    private static string Counter => HomeSceneUIManager.CoinText!.Text;
    private static int Shown => int.Parse(Counter, System.Globalization.NumberStyles.AllowThousands);
    /// <summary>
    /// The stored coins in the format of the counter, so that the two can be compared as text.
    /// </summary>
    private static string Balance => Stage.Current.Texts.Get("Number", UserDataManager.Coin);

    [Theory]
    [InlineData(RewardUIType.Custom)]
    [InlineData(RewardUIType.LevelReward)]
    [InlineData(RewardUIType.PurchaseComplete)]
    public void Rewards_are_claimed_once_and_counted_to_the_coin(RewardUIType type)
    {
        int claims = 0;
        Show(
            type,
            () =>
            {
                // The claim action closes the page itself, so a second claim would show both in
                // the count and as an extra close.
                claims++;
                PopupManager.CloseCurrentPageAsync();
            },
            new(RewardType.coin, 1234),
            new(RewardType.hammer, 2),
            new(RewardType.coin, 7),
            new(RewardType.lifeTime, 30)
        );
        Assert.False(ButtonBase.CanClick());

        // In a level the back key calls this without checking the button lock.
        PopupManager.OnReturnPage();
        // The return call above came while the lock was held and must not count as a claim. The
        // wait lets the popup finish its entrance before the real input begins.
        driver.Until(ButtonBase.CanClick);
        // Taps and return calls alternate during the claim and its flights. However many get
        // through, the action runs once.
        for (int i = 0; i < 5; i++)
        {
            driver.Tap(Vector2.Zero);
            PopupManager.OnReturnPage();
        }
        driver.Until(() => Top == "Home");
        // The two coin rewards are added up: 2000 + 1234 + 7 = 3241 is the balance the counter
        // must reach.
        Assert.Equal((1, Balance, true), (claims, Counter, ButtonBase.CanClick()));
        Assert.Empty(driver.Speaker.Loops);
    }

    [Fact]
    public void A_type_without_a_template_logs_an_error_and_gets_the_general_one()
    {
        // 99 is no defined type, so the lookup fails, logs one error and falls back to the general
        // displayer instead of throwing.
        Show((RewardUIType)99, null, new CommonReward(RewardType.dice, 1));
        Assert.Equal(1, driver.Stage.Log.Errors);
        Assert.NotNull(driver.Find<CommonRewardDisplayer>());
    }

    [Fact]
    public void The_counter_waits_for_the_coins_that_fly()
    {
        Show(RewardUIType.Custom, null, new CommonReward(RewardType.coin, 1000), new CommonReward(RewardType.coin, 95));
        driver.Until(ButtonBase.CanClick);
        driver.Tap(Vector2.Zero);
        // Starts with the value right after the tap, which must still be 2000, and then records
        // each change until the lock is released.
        var shown = new List<int> { Shown };
        while (!ButtonBase.CanClick())
        {
            driver.Step();
            if (Shown != shown[^1])
                shown.Add(Shown);
        }
        Assert.Equal((2000, 3095), (shown[0], shown[^1]));
        // Equality with the sorted list proves that the counter never runs backwards.
        Assert.Equal(shown.Order(), shown);
        // The first entry is the starting value, so this allows 10 to 20 changes on the way from
        // 2000 to 3095: neither one jump nor a tick for each coin.
        Assert.InRange(shown.Count, 11, 21);
    }

    [Fact]
    public void What_was_bought_flies_once()
    {
        Show(RewardUIType.PurchaseComplete, null, new CommonReward(RewardType.coin, 1000), new CommonReward(RewardType.dice, 1));
        driver.Until(ButtonBase.CanClick);
        driver.Tap(Vector2.Zero);
        driver.Until(() => Top == "Home");
        // Both kinds of reward have their own sound. A count of two would mean that the purchase
        // was flown twice.
        Assert.Equal(
            (1, 1),
            (driver.Speaker.Played.Count(sound => sound == "g_gold_appear"), driver.Speaker.Played.Count(sound => sound == "g_reward_add"))
        );
    }

    [Fact]
    public void A_popup_with_nothing_left_to_show_does_not_stay_unseen()
    {
        // The claim action opens another page on top. When that one closes, the reward popup below
        // has already been claimed and has to go as well, or an empty page would hold the screen.
        Show(RewardUIType.Custom, () => PopupManager.Show("NoADPopup"), new CommonReward(RewardType.dice, 1));
        driver.Until(ButtonBase.CanClick);
        driver.Tap(Vector2.Zero);
        driver.Until(() => Top == "NoADPopup");
        driver.Press(Key.Back);
        driver.Until(() => Top == "Home", 1);
    }

    [Fact]
    public void Rewards_that_take_the_place_of_others_leave_no_lock()
    {
        // Each popup is replaced while its entrance may still be running, and the last has no
        // rewards at all. A lock taken by a replaced popup and not returned would keep CanClick
        // false after the four seconds.
        Show(RewardUIType.Custom, null, new CommonReward(RewardType.dice, 1));
        driver.Step(20);
        Show(RewardUIType.LevelReward, null, new CommonReward(RewardType.gun, 1));
        driver.Step(20);
        Show(RewardUIType.Custom, null);
        driver.Seconds(4);
        Assert.True(ButtonBase.CanClick());
    }

    [Fact]
    public void Closing_without_a_claim_updates_the_coins_and_restarts_the_music()
    {
        AudioManager.PlayBGM("BGM_common");
        Show(RewardUIType.LevelReward, null, new CommonReward(RewardType.coin, 500));
        // The level reward silences the music while it is open, so closing has to start the same
        // track again.
        Assert.Null(driver.Speaker.Track);
        driver.Until(ButtonBase.CanClick);
        driver.Press(Key.Back);
        // Back skips the flight, so the counter has to be set to the balance directly.
        Assert.Equal(("Home", "BGM_common", Balance), (Top, driver.Speaker.Track, Counter));
    }

    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.4f)]
    [InlineData(0.95f)]
    [InlineData(1.5f)]
    public void A_scene_that_ends_in_the_midst_of_a_flight_takes_it_along(float seconds)
    {
        // The four times cut the flights at different stages, so that cleanup is tested at more
        // than one point of the sequence.
        Show(RewardUIType.Custom, null, new CommonReward(RewardType.dice, 1), new CommonReward(RewardType.coin, 500));
        driver.Until(ButtonBase.CanClick);
        driver.Tap(Vector2.Zero);
        // This flow does not belong to the scene.
        Flow.Run(RewardManager.Instance!.CollectGetCoin(100));
        driver.Seconds(seconds);
        // Opening the home screen again replaces the scene under both the popup and the
        // free-running coin flow. Neither may keep the lock, leave a sound loop or touch destroyed
        // objects with an error.
        SampleHome.Open(driver);
        driver.Seconds(2);
        Assert.Equal((true, Balance), (ButtonBase.CanClick(), Counter));
        Assert.Empty(driver.Speaker.Loops);
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void Nothing_is_lost_or_stuck_whatever_is_pressed() => Press(400);

    [Fact, Trait("Speed", "Slow")]
    public void Nothing_is_ever_lost_or_stuck_whatever_is_pressed() => Press(10_000);

    private void Press(int presses)
    {
        new RandomPlayer(driver, ButtonBase.CanClick)
        {
            // Runs between the random presses. It returns null when it changes nothing, and
            // otherwise a line that describes the popup it opened, so a failing run can be
            // followed.
            Before = random =>
            {
                ComeHome();
                if (!random.Chance(0.2f))
                    return null;
                // The array fixes the random draw, since the same rewards are booked, shown and
                // described. The count may be zero, which covers an empty popup.
                var rewards = Enumerable
                    .Range(0, random.Int(12))
                    .Select(_ => new CommonReward((RewardType)random.Int(20), random.Int(200)))
                    .ToArray();
                var type = random.Pick(RewardTemplates.Instance.Types.ToArray());
                Show(type, random.Chance(0.3f) ? () => PopupManager.BackToHome() : null, rewards);
                return $"Show {type}: {string.Join(", ", rewards.AsEnumerable())}";
            },
        }.Play(presses);

        ComeHome();
        driver.Until(ButtonBase.CanClick);
        // The limit turns a popup that cannot be closed into a failed assertion below rather than
        // an endless loop.
        for (int i = 0; Top != "Home" && i < 100; i++)
            driver.Press(Key.Back);
        driver.Seconds(1);
        Assert.Equal(("Home", Balance), (Top, Counter));
    }

    /// <summary>Returns to the home screen if a random press has started a level.</summary>
    private void ComeHome()
    {
        if (driver.Stage.Scenes.ActiveName == Gemvault.Level.GameScene.SceneName)
            SampleHome.Open(driver);
    }

    private static string Top => EventPlayer.Top;

    private void Show(RewardUIType type, Action? claimAction, params CommonReward[] rewards)
    {
        // Booked before the popup opens, so the coins are safe in the balance even if the popup is
        // closed, replaced or lost with its scene.
        UserDataManager.Instance.ObtainReward(rewards, LogEventRewardItemGetSource.none);
        PopupManager.ShowCommonRewardPopup(
            new()
            {
                type = type,
                rewards = rewards,
                claimAction = claimAction,
            }
        );
        driver.Step(3);
    }
}
