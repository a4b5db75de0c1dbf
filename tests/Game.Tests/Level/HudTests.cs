/*
 * Checks the HUD of a running level: its labels, its popups, the muting of the prop buttons and
 * the length of its animations. Most tests enter a level and wait until it is ready, then call the
 * HUD's methods directly. SecondsOf measures an action on the game's own clock, so the results
 * don't depend on the speed of the machine. The tolerances leave room for the steps in which that
 * clock advances.
 */
using Gemvault.Board;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>What the HUD shows, and its waits and locks.</summary>
public class HudTests
{
    private readonly Driver game = new();

    [Fact]
    public void It_names_the_level_and_counts_the_lives()
    {
        LevelPlayer.Enter(game, 22).Wait();
        Assert.Contains("Level 22", game.Texts);
        var lives = MainGameUIManager.Instance.Find<LifeDisplayer>()!;
        MainGameUIManager.OnLevelFailed(quitEvent: true);
        game.Seconds(1.1f);
        Assert.Equal("4", lives.Icon.Find<Label>()!.Text);
        Assert.False(lives.HasPlus);
    }

    [Fact]
    public void The_level_log_has_the_streak_before_the_board_is_active()
    {
        LevelPlayer.Enter(game, 8);
        // Stops as soon as the moves are set, while the level is still initializing, to show that
        // the streak is logged by then.
        game.Until(() => GameManager.instance is not null && GameManager.Moves > 0);
        Assert.Equal(LevelProgress.Initializing, GameManager.LevelProgress);
        Assert.Equal("0", UserDataManager.LevelLog.level_start_bagoftricks);
    }

    [Fact]
    public void Muted_props_ignore_clicks_until_every_mute_is_undone()
    {
        LevelPlayer.Enter(game, 22).Wait();
        UserDataManager.Instance.userData.gameItems = [3, 3, 3, 3];
        // This unmute has no mute to undo and must not be saved up. If it were, two mutes would
        // leave one, and the first round below would already choose the hammer.
        MainGameUIManager.UnmutePropButton();
        MainGameUIManager.MutePropButton();
        MainGameUIManager.MutePropButton();
        foreach (var expected in new[] { UsingProp.None, UsingProp.Hammer })
        {
            MainGameUIManager.UnmutePropButton();
            MainGameUIManager.UpdatePropButtonDisplay();
            game.Tap(MainGameUIManager.Instance.HammerPosition);
            game.Seconds(0.5f);
            Assert.Equal(expected, GameManager.CurrentProp);
        }
    }

    [Fact]
    public void The_streak_stays_on_the_retry_popup_after_a_popup_above_it()
    {
        LevelPlayer.Enter(game, 46).Wait();
        MainGameUIManager.OnLevelFailed(quitEvent: true);
        game.WaitFor("RetryPopup");
        game.Seconds(2);
        // The hint opens over the retry popup and closes again; the streak display beneath has to
        // survive both.
        game.Await(PopupManager.ShowPopPageAsync("WinStreakHint", overlap: true));
        game.Seconds(1);
        game.Await(PopupManager.CloseCurrentPageAsync());
        game.Seconds(1);
        Assert.Contains(game.Shown(), node => node is WinStreakDisplayer);
    }

    [Theory]
    [InlineData(false, 0.3)]
    [InlineData(true, 0)]
    public void The_board_slides_in_except_on_a_retry(bool isRetry, double seconds)
    {
        LevelPlayer.Enter(game, 22).Wait();
        // The board has to be out before its way in can be timed; on a retry it is simply there,
        // in 0 seconds.
        game.Await(MainGameUIManager.TweenOutBoardUI());
        UserDataManager.IsRetryMode = isRetry;
        Assert.Equal(seconds, SecondsOf(() => game.Await(MainGameUIManager.TweenInBoardUI())), tolerance: 0.06);
    }

    [Fact]
    public void The_bottom_bar_leaves_for_a_given_time_and_comes_back()
    {
        LevelPlayer.Enter(game, 22).Wait();
        var place = MainGameUIManager.Instance.HammerPosition;
        // The bar takes 0.2 seconds to leave, stays away for the given 1000 milliseconds and takes
        // 0.2 to return, 1.4 in all.
        Assert.Equal(0.2 + 1 + 0.2, SecondsOf(() => game.Await(MainGameUIManager.HideBottomButtons(1000))), tolerance: 0.08);
        Assert.Equal(place, MainGameUIManager.Instance.HammerPosition);
    }

    [Fact]
    public void No_key_shortens_the_banner_before_the_revive_popup()
    {
        LevelPlayer.Enter(game, 22).RunOut();
        game.Until(() => GameManager.LevelProgress == LevelProgress.Finished);
        double seconds = SecondsOf(() =>
        {
            // The key falls 0.6 seconds in, while the banner stands. The whole wait must still be
            // 0.4 + 1.2 + 0.4 + 0.2 = 2.2 seconds.
            game.Seconds(0.6f);
            game.Press(Key.Back);
            game.Until(() => PopupManager.IsOpen);
        });
        Assert.Equal(0.4 + 1.2 + 0.4 + 0.2, seconds, tolerance: 0.12);
    }

    [Fact]
    public void A_one_shot_effect_reports_its_event_and_its_end_and_is_gone()
    {
        List<string> reports = [];
        var effect = new Pieces.SpineAnimationVFX("fx/hammer", "hit")
        {
            OnEvent = () => reports.Add("event"),
            OnComplete = () => reports.Add("end"),
        };
        game.Stage.Root.Children.Add(effect);
        // The effect removes itself, so the test waits for that and then checks that the event
        // came before the end.
        game.Until(() => effect.IsDestroyed);
        Assert.Equal(["event", "end"], reports);
    }

    [Fact]
    public void A_border_generator_draws_the_frame_of_the_loaded_level()
    {
        LevelPlayer.Enter(game, 22).Wait();
        var generator = new BoardBorderGenerator();
        game.Stage.Root.Children.Add(generator);
        generator.GenerateBorder();
        // The generator gets no level of its own, yet its sprites must match the board's in
        // picture, position and order.
        Assert.Equal(PartsOf(GameBoardManager.instance), PartsOf(generator));

        static (string?, Vector2)[] PartsOf(Node owner) =>
            [.. owner.Find<BoardFrame>()!.SelfAndDescendants().OfType<Sprite>().Select(part => (part.Picture, part.Position))];
    }

    private double SecondsOf(Action action)
    {
        double start = game.Stage.Clock.Time;
        action();
        return game.Stage.Clock.Time - start;
    }
}
