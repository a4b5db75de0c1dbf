/*
 * Gives each test its own driver, builds just the scene that the operation needs, such as the home
 * screen, a story chapter or a level, and calls the operation directly. The checks look at what
 * the player would see or hear, and where something is changed for a while, at its return to the
 * state before.
 */
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Restoration;
using Samples = Gemvault.Testing.Samples;

namespace Gemvault.Home.Tests;

/// <summary>Operations that the screens offer and that nothing in the game calls at present.</summary>
public class SpareOperationTests
{
    private readonly Driver game = new();

    [Fact]
    public void The_champions_button_shakes_and_comes_to_rest()
    {
        Samples.Champions.Season(game);
        var button = HomeSceneUIManager.ChampionsTrans!;
        var rest = button.Scale;
        HomeSceneUIManager.ShakeChampions();
        game.Step(3);
        Assert.NotEqual(rest, button.Scale);
        // The second shake starts while the first has the button out of shape. It must still end
        // at the scale from before both, not at the one it finds.
        HomeSceneUIManager.ShakeChampions();
        game.Seconds(1);
        Assert.Equal(rest, button.Scale);
    }

    [Fact]
    public void The_loading_icon_comes_and_goes()
    {
        SampleHome.Open(game);
        var before = game.Shown();
        HomeSceneUIManager.SetLoadingIconActive(true);
        Assert.NotEmpty(game.Shown().Except(before));
        HomeSceneUIManager.SetLoadingIconActive(false);
        Assert.Equal(before, game.Shown());
    }

    [Fact]
    public void The_congratulation_plays_on_request_and_gives_the_music_back()
    {
        SampleHome.Open(game);
        var congratulation = new BuildCongratsDisplayer();
        HomeSceneUIManager.Instance!.Children.Add(congratulation);
        congratulation.Test();
        Assert.True(congratulation.IsShown);
        game.Until(() => !congratulation.IsShown);
        Assert.Contains("m_area_finish", game.Speaker.Played);
        Assert.Equal("BGM_common", game.Speaker.Track);
    }

    [Fact]
    public void A_stage_button_pops_up_again()
    {
        StoryPlayer.Open(game, chapter: 0, built: 2, tokens: 3);
        var button = game.Find<BuildButton2>()!;
        button.IsActive = false;
        button.ShowMe();
        // Checked before any step: ShowMe itself activates the button and sets its scale to zero,
        // so it does not flash at full size.
        Assert.Equal((true, 0), (button.IsShown, button.Scale.X));
        game.Seconds(0.3f);
        Assert.Equal(1, button.Scale.X, 0.1f);
    }

    [Fact]
    public void The_success_popup_opens_by_its_shortcut()
    {
        LevelPlayer.Enter(game, 2).Wait();
        PopupManager.ShowSuccessPopup();
        game.WaitFor("SuccessPopup_Title");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_window_position_becomes_a_place_on_the_board()
    {
        LevelPlayer.Enter(game, 2).Wait();
        game.Stage.Screen.Resize(540, 960);
        // The window's centre is (270, 480), so the point lies 100 to the right and 200 above it.
        // The board has two units for each pixel here and its y axis points up, which gives (200,
        // 400).
        Assert.Equal(new Vector2(200, 400), GameManager.instance.GetWorldPosition(new(370, 280)));
    }
}
