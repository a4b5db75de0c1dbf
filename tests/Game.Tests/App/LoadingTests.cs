/*
 * Checks the way from the splash screen to home and into a level: the layout for the screen's
 * shape, the cover over an unfinished home, the tip while a level loads, and the back key. Most
 * tests replace the home scene by a small stub, so that they alone decide when it is ready and can
 * see whether taps get through. Time passes only when a test steps the driver, which makes each
 * moment between two checks exact.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.App.Tests;

public class LoadingTests
{
    private readonly Driver game = new();

    /// <summary>
    /// A scene can be loaded without being the active one, and here two are loaded at once while
    /// one covers the other.
    /// </summary>
    private bool IsLoaded(string scene) => game.Stage.Scenes.Loaded.Any(loaded => loaded.Name == scene);

    [Theory]
    [InlineData(1080, 1920, true, 0)]
    [InlineData(1080, 2340, false, 0)]
    [InlineData(1536, 2048, true, 180)]
    public void A_wide_screen_has_the_layout_with_strips_beside_it(float width, float height, bool isWide, float strip)
    {
        // Scaled to a height of 1920, a screen of 1536 by 2048 is 1440 wide, and (1440 - 1080) / 2
        // gives the strip of 180. Here the second area covers the whole screen, so no margins are
        // expected.
        SimpleSceneLoader.ScreenCheck(new(width, height), new(Vector2.Zero, new(width, height)));
        Assert.Equal((isWide, strip), (UserDataManager.PadMode, UserDataManager.MaskWidth));
        Assert.Equal((false, false), (UserDataManager.TopMargin, UserDataManager.BottomMargin));

        // This area leaves room at both ends of the screen, so both margins must be set, whatever
        // its shape.
        SimpleSceneLoader.ScreenCheck(new(width, height), new(new(0, 40), new(width, height - 90)));
        Assert.Equal((true, true), (UserDataManager.TopMargin, UserDataManager.BottomMargin));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_scene_covers_home_until_it_is_ready_and_the_player_has_answered(bool asksForConsent)
    {
        var kit = game.AttachKit();
        kit.Answers["isGDPRCountry"] = asksForConsent;
        // The request for consent gets no answer by itself; the test sends one later, when it
        // wants the wait to end.
        kit.Answers["startGDPR"] = null;
        int taps = 0;
        Boot.Start(game.Stage);
        // The stub counts the taps that reach it. It does not report that it is ready, which is
        // why the test lowers HomeSceneLoadingCount itself.
        game.Stage.Scenes.Register(
            "HomeScene",
            () =>
            {
                var button = new TouchArea { Fill = Vector2.Zero };
                button.Click += _ => taps++;
                return new Scene { Children = { button } };
            }
        );
        game.Seconds(5);
        game.Tap(Vector2.Zero);
        // Even after five seconds the cover stays and swallows the tap, although home is already
        // loaded beneath it.
        Assert.Equal((true, true, 0), (IsLoaded("LoadScene"), IsLoaded("HomeScene"), taps));
        Assert.False(UserDataManager.HomeSceneSwitchFlag);

        UserDataManager.HomeSceneLoadingCount--;
        // A ready home is not enough while consent is open: the cover must survive two more
        // seconds until the answer arrives.
        if (asksForConsent)
        {
            game.Seconds(2);
            Assert.True(IsLoaded("LoadScene"));
            kit.Send("OnCMPFinished", "True|0");
        }
        game.Seconds(1);
        game.Tap(Vector2.Zero);
        // The same tap as before now reaches home, so the count goes from 0 to 1.
        Assert.Equal((false, true, 1), (IsLoaded("LoadScene"), UserDataManager.HomeSceneSwitchFlag, taps));
        Assert.Equal("HomeScene", game.Stage.Scenes.ActiveName);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_level_loading_screen_shows_a_tip_and_leaves_the_levels_background()
    {
        game.Stage.Scenes.Register("HomeScene", () => new Scene { Children = { new PopupManager() } });
        game.Stage.Scenes.Load("HomeScene");
        // The stub must be loaded before RegisterAll brings in the scenes of the game.
        game.Step();
        Boot.RegisterAll();
        UserDataManager.Instance.nextLevel = new() { level = 3 };
        var page = game.Await(PopupManager.ShowHomeLoading())!;
        game.Seconds(1);
        Assert.Contains(game.Stage.Texts.Get("LoadScenePopup_Tip_3"), game.Texts);

        // Fading removes the texts of the page but must leave the backdrop, which the level goes
        // on using.
        game.Await(page.FadeMe());
        Assert.Empty(game.Texts);
        Assert.NotNull(game.Find<Backdrop>());
    }

    [Fact]
    public void The_back_key_opens_nothing_behind_the_splash_screen()
    {
        var game = new Driver();
        Boot.Start(game.Stage);
        game.Step();
        // Press also has to advance the game, since nothing else in the loop does; it ends when
        // another scene becomes active.
        while (game.Stage.Scenes.ActiveName == SimpleSceneLoader.SceneName)
        {
            Assert.False(Gemvault.Interface.PopupManager.IsOpen);
            game.Press(Key.Back);
        }
    }
}
