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
        game.Until(() => GameManager.instance is not null && GameManager.Moves > 0);
        Assert.Equal(LevelProgress.Initializing, GameManager.LevelProgress);
        Assert.Equal("0", UserDataManager.LevelLog.level_start_bagoftricks);
    }

    [Fact]
    public void Muted_props_ignore_clicks_until_every_mute_is_undone()
    {
        LevelPlayer.Enter(game, 22).Wait();
        UserDataManager.Instance.userData.gameItems = [3, 3, 3, 3];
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
        game.Await(PopupManager.ShowPopPageAsync("WinStreakHint", overlap: true));
        game.Seconds(1);
        game.Await(PopupManager.CloseCurrentPageAsync());
        game.Seconds(1);
        Assert.Contains(game.Shown(), node => node is WinStreakDisplayer);
    }

    [Fact]
    public void A_border_generator_draws_the_frame_of_the_loaded_level()
    {
        LevelPlayer.Enter(game, 22).Wait();
        var generator = new BoardBorderGenerator();
        game.Stage.Root.Children.Add(generator);
        generator.GenerateBorder();
        Assert.Equal(PartsOf(GameBoardManager.instance), PartsOf(generator));

        static (string?, Vector2)[] PartsOf(Node owner) =>
            [.. owner.Find<BoardFrame>()!.SelfAndDescendants().OfType<Sprite>().Select(part => (part.Picture, part.Position))];
    }
}
