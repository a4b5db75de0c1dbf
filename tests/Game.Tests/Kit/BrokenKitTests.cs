/*
 * Plays the game against a kit whose calls fail and checks that it gets past each failure. The
 * constructor attaches a kit that fails whatever is called, and tests swap in a narrower predicate
 * where some calls must work. Messages are still sent by hand, so the game can believe that
 * advertisements are ready while the calls behind them fail. The last test builds its own game and
 * kit.
 */
using Gemvault.App;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.Kit.Tests;

/// <summary>The game goes on with a kit whose calls fail.</summary>
public class BrokenKitTests
{
    private readonly Driver game = new();
    private readonly TestKit kit;

    /// <summary>
    /// The predicate gets the call's name as class and method, such as "AdSdk.showFullAd".
    /// </summary>
    public BrokenKitTests() => kit = game.AttachKit(broken => broken.Fails = _ => true);

    [Fact]
    public void A_new_player_gets_past_the_splash_screen_and_through_a_level()
    {
        Boot.Start(game.Stage);
        game.Until(() => game.Stage.Scenes.ActiveName == GameScene.SceneName);
        kit.Answers["initAds"] = null;
        MakeAdsInited();
        var player = new LevelPlayer(game);
        player.PlayToEnd();
        game.Until(() => PopupManager.IsOpen && ButtonBase.CanClick(), 60);
        // The errors may be none at all, but one that did not come from the kit fails the test.
        Assert.All(game.Errors, error => Assert.Contains(nameof(KitException), error));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_level_can_be_given_up_and_won(bool hasInterstitial)
    {
        var player = LevelPlayer.Enter(game, 2);
        MakeAdsInited();
        if (hasInterstitial)
        {
            // The query now answers and the showing fails, so the failure comes one step later
            // than with the constructor's predicate.
            kit.Answers["isFullAdLoaded"] = true;
            kit.Fails = name => name == "AdSdk.showFullAd";
        }
        GameSDK_Utils.FullAdShowInterval = 1;
        player.RunOut();
        game.WaitFor("RevivePopup");
        game.Seconds(1);
        game.Press(Key.Back);
        game.WaitFor("RetryPopup");

        LevelPlayer.Enter(game, 2).Win(0);
        game.WaitFor(PopupManager.SuccessPopup);
    }

    [Fact]
    public void The_settings_open_and_do_not_wait_for_a_consent_form_that_failed()
    {
        kit.Fails = name => name.StartsWith("CMPSdk");
        SampleHome.Open(game);
        PopupManager.Show("SettingPopup");
        game.Seconds(1);
        game.Press(Key.Back);
        game.Seconds(1);
        Assert.False(PopupManager.IsOpen);

        kit.Answers["isGDPRCountry"] = true;
        // The country query has to succeed here, so just the update fails; no WaitingDog may be
        // left two seconds after the tap.
        kit.Fails = name => name == "CMPSdk.updateGDPR";
        PopupManager.Show("SettingPopup");
        game.Seconds(1);
        game.Tap("SettingPopup_Consent_Button");
        game.Seconds(2);
        Assert.Null(game.Find<WaitingDog>());
    }

    [Fact]
    public void A_player_arrives_at_home_and_is_told_that_there_is_no_video()
    {
        // EventPlayer makes its own driver, so the kit is caught in the prepare callback, which
        // must have run before Send is used.
        TestKit broken = null!;
        var player = new EventPlayer(120, prepare: driver => broken = driver.AttachKit(failing => failing.Fails = _ => true));
        player.CloseAllPopups();
        DeviceBridge.Try(() => AdSdk.InitAds(null));
        broken.Send("OnAdInitialized");
        Player.UserDataManager.Instance.userData.life.value = 0;
        Player.UserDataManager.Instance.userData.lifeRegenTime.ResetTime(900);
        PopupManager.BuyLife();
        player.WaitFor("BuyLifePopup");
        player.Game.Tap("Common_Watch_Button");
        player.WaitFor("NoADPopup");
        Assert.All(player.Game.Errors, error => Assert.Contains(nameof(KitException), error));
    }

    /// <summary>
    /// InitAds may throw under the failing predicate, hence Try; the message then reports the
    /// success that the call could not bring.
    /// </summary>
    private void MakeAdsInited()
    {
        DeviceBridge.Try(() => AdSdk.InitAds(null));
        kit.Send("OnAdInitialized");
    }
}
