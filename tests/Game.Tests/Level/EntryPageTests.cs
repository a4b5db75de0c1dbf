/*
 * Starts levels from the home page and from the retry popup, and checks what the player pays,
 * receives and sees on the way. Open prepares the player data, loads the home scene and opens the
 * start popup; Play presses its button and waits for the game scene. Tests then compare the
 * player's stock with the level log, which is a second record of the same start. Data that the
 * page shows, such as the next level, has to be set before the page is built.
 */
using Gemvault.App;
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>Starting a level: lives, boosters and tutorials.</summary>
public class EntryPageTests
{
    private readonly Driver game = new();

    private static UserDataManager.UserData Player => UserDataManager.Instance.userData;

    [Theory]
    [InlineData(6, 3, "0_0_0")]
    [InlineData(7, 3, "0_1_0")]
    [InlineData(8, 2, "0_1_0")]
    public void Boosters_come_at_their_level_and_cost_nothing_on_the_first(int level, int left, string taken)
    {
        // At level 6 the tap takes nothing, so 3 are left and the log says "0_0_0". At level 7 the
        // booster is taken and still 3 are left; at level 8 the same tap costs one and leaves 2.
        Open(level);
        game.Tap(Boosters()[1]);
        Play();
        Assert.Equal((left, taken), (UserDataManager.StartItemCount(1), UserDataManager.LevelLog.level_booster));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_booster_whose_time_runs_comes_along_unasked()
    {
        // The player data must exist before time can be added to it, so this runs ahead of Open,
        // which repeats the same two calls.
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        UserDataManager.AddStartItemTime(0, 30, false);
        Open(8);
        game.Tap(Boosters()[0]);
        Assert.False(Boosters()[0].Selected);
        game.Seconds(3);
        // The booster got 30 minutes and a few seconds have passed, so the timer reads between
        // 29:50 and 29:59.
        Assert.Contains(game.Texts, text => text.StartsWith("29:5", StringComparison.Ordinal));
        Play();
        // A timed booster is logged as 2, where one taken from the stock is logged as 1.
        Assert.Equal("2_0_0", UserDataManager.LevelLog.level_booster);
    }

    [Fact]
    public void Without_lives_there_is_one_gift_a_day()
    {
        Open(8);
        Player.life.value = 0;
        game.Tap("Common_Play_Button");
        game.WaitFor("GetFreeLifeTimePopup");
        game.Seconds(1);
        game.Tap(Vector2.Zero);
        // Waits for a living level that is being played, as the instance may be missing or
        // destroyed while scenes change.
        game.Until(() => GameManager.instance is { IsDestroyed: false } && GameManager.LevelProgress == LevelProgress.Playing);
        Assert.True(UserDataManager.InfiniteLife);

        // Fresh life data ends the infinite life from the gift. As the gift of the day is spent,
        // Retry now leads to the popup that sells lives.
        Player.life = new();
        MainGameUIManager.OnLevelFailed(quitEvent: true);
        game.WaitFor("RetryPopup");
        game.Seconds(0.5f);
        game.Tap("RetryPopup_Retry_Button");
        game.Seconds(0.5f);
        Assert.NotNull(game.Find("BuyLifePopup"));
        Assert.Equal("retry", UserDataManager.LevelLog.buy_lifes_scene);
        game.Tap("BuyLifePopup_Refill_Button");
        game.Seconds(0.5f);
        Assert.Equal((5, 1100), (UserDataManager.Life, UserDataManager.Coin));
        Assert.NotNull(game.Find("RetryPopup"));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("Common_Play_Button")]
    [InlineData("StartPopup_Watch_Button")]
    public void Lives_bought_on_the_way_are_logged_so(string button)
    {
        Open(8);
        while (UserDataManager.Life > 0)
            UserDataManager.UseLife_Test();
        // Marks the daily gift as taken just now; otherwise the gift popup would come instead of
        // the one that sells lives.
        Player.lastGetFreeLivesTime = game.Stage.Clock.Now;
        // A value left over from an earlier retry, which must not reach the events logged below.
        UserDataManager.LevelLog.buy_lifes_scene = "retry";
        game.Tap(button);
        game.WaitFor("BuyLifePopup");
        game.Seconds(0.5f);
        game.Tap("BuyLifePopup_Refill_Button");
        Assert.Equal("play", Analytics.Log.Last("popup_lives_view")!["source_scene"]);
        Assert.Equal("home", Analytics.Log.Last("lives_get")!["lives_get_scene"]);
    }

    [Fact]
    public void A_video_brings_the_booster_that_is_shown()
    {
        var kit = game.AttachKit();
        Open(8);
        kit.LoadAds();
        game.Tap("StartPopup_Watch_Button");
        kit.WatchVideo();
        Assert.Single(UserDataManager.BoostPowerups);
        Assert.Equal(Analytics.Log.Last("ad_video_finish")!["ad_itemname"], UserDataManager.LevelLog.level_booster_ad);
        // The level starts by itself after the video, without a press on the play button.
        game.Until(() => game.Stage.Scenes.ActiveName == GameScene.SceneName);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_tutorial_about_boosters_ends_with_the_first_press()
    {
        Open(7);
        Assert.NotNull(game.Find<PopupTutorial>());
        // The same tap has to close the tutorial and select the booster, so the player need not
        // press twice.
        game.Tap(Boosters()[0]);
        Assert.Null(game.Find<PopupTutorial>());
        Assert.True(Boosters()[0].Selected);
        Assert.True(UserDataManager.Instance.IsGuideComplete(GuideModelKey.StartPropGuide, 0));
    }

    [Theory]
    [InlineData(32, 8, 33, "1/3", "2/3")]
    [InlineData(40, 7, 41, "3/3", "3/3")]
    [InlineData(40, 0, 41, "0/3", "1/3")]
    public void The_streak_is_seen_to_grow_from_where_it_was(int level, int before, int next, string from, string to)
    {
        // The level only provides a running scene for the display; the data under test is set
        // afterwards and must be complete before InitDisplayer reads it.
        LevelPlayer.Enter(game, 2);
        game.Seconds(1);
        UserDataManager.CurrentLevelID = level;
        Player.nextLevel = next;
        // The display starts at the streak before the win and grows to the present one: from 0 to
        // 1 it goes from "0/3" to "1/3", while a full "3/3" stays full.
        Player.winStreak = before + 1;
        UserDataManager.Instance.lastWinStreak = before;
        var display = new WinStreakDisplayer();
        game.Stage.Scenes.Active!.Children.Add(display);
        display.InitDisplayer();
        Assert.Contains(from, game.Texts);
        game.Seconds(3);
        Assert.Contains(to, game.Texts);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_click_as_soon_as_the_retry_page_is_there_restarts_the_level()
    {
        // Tries the click 0 to 14 steps after the popup is found, to hit each moment of its
        // opening.
        for (int delay = 0; delay < 15; delay++)
        {
            LevelPlayer.Enter(game, 40);
            MainGameUIManager.OnLevelFailed(quitEvent: true);
            // The failed level has cost a life, and without one Retry could lead to the shop
            // instead.
            UserDataManager.AddLife(1, false, false);
            game.WaitFor("RetryPopup");
            game.Step(delay);
            // Holds on to the old level, because the instance changes on a restart and the loop
            // waits for this one to go.
            var level = GameManager.instance;
            while (!level.IsDestroyed)
            {
                game.Tap("RetryPopup_Retry_Button");
                game.Step();
            }
            game.Seconds(1);
            Assert.Empty(game.Errors);
        }
    }

    private StartPopupItemSelectButton[] Boosters() => [.. game.Shown().OfType<StartPopupItemSelectButton>()];

    private void Open(int level)
    {
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        Player.nextLevel = level;
        game.Stage.Scenes.Load(HomeScene.SceneName);
        game.Seconds(1);
        game.Tap(game.Find<LevelButton>()!);
        game.WaitFor("StartPopup");
        game.Seconds(0.5f);
    }

    private void Play()
    {
        game.Seconds(0.2f);
        game.Tap("Common_Play_Button");
        game.Until(() => game.Stage.Scenes.ActiveName == GameScene.SceneName);
    }
}
