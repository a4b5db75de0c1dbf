/*
 * Plays through the reward video flow from four pages: start, revive, retry and lives. Open brings
 * the game to one page and sets which button to tap and how to see the reward. Press then taps
 * that button, and the TestKit plays the ad SDK's part by cancelling, finishing, failing or
 * sending events. Payments counts the finish events in the analytics log, so most tests compare
 * that count with the reward the player holds. Open must run before Press, because Press relies on
 * the button that Open chose.
 */
using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Kit.Tests;

/// <summary>The four buttons that pay for a video, with a kit that works and with one that doesn't.</summary>
public class VideoButtonTests
{
    private readonly Driver game = new();
    private readonly TestKit kit;
    /// <summary>
    /// These defaults fit the start and retry pages; Open replaces both fields for lives and
    /// revive.
    /// </summary>
    private string button = "StartPopup_Watch_Button";
    private Func<bool> hasReward = () => UserDataManager.BoostPowerups.Count() == 1;

    public VideoButtonTests() => kit = game.AttachKit();

    public static TheoryData<string> Pages => ["start", "revive", "retry", "lives"];

    private static int Payments => Analytics.Log.Events.Count(entry => entry.Name == "ad_video_finish");

    [Theory]
    [MemberData(nameof(Pages))]
    public void A_cancelled_video_pays_nothing_and_a_finished_one_pays_once(string page)
    {
        // Two videos are broken off first, one by the kit and one by the Back key, and neither may
        // pay. The button has to stay usable after both, since the third press is the one that
        // pays.
        Open(page);
        Press();
        kit.Cancel();
        Press();
        game.Press(Key.Back);
        kit.Settle();
        Assert.Equal((0, false), (Payments, hasReward()));

        Press();
        // Press has already spent half a second after the tap, so nothing may be paid 2.5 seconds
        // into the video.
        game.Seconds(2);
        Assert.Equal(0, Payments);
        game.Until(() => Payments > 0, 1);
        Assert.True(hasReward());
        // A second viewed event for the same video must not raise the count above 1.
        kit.Send("OnRewardAdViewed");
        Assert.Equal(1, Payments);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("start")]
    [InlineData("retry")]
    public void The_gift_is_the_booster_that_the_button_showed_at_the_click(string page)
    {
        Open(page);
        // The test sends the viewed event itself, 0.5 + 1.2 = 1.7 seconds after the tap. A booster
        // chosen anew at payment time could then differ from the one logged at the impression.
        kit.Answers["showRewardAd"] = null;
        Press();
        game.Seconds(1.2f);
        kit.Send("OnRewardAdViewed");
        Assert.Equal(GiftOf("ad_video_impression"), GiftOf("ad_video_finish"));

        static object? GiftOf(string entry) => Analytics.Log.Last(entry)!["ad_itemname"];
    }

    [Theory]
    [MemberData(nameof(Pages))]
    public void The_button_works_again_after_a_failed_call(string page)
    {
        Open(page);
        // The two calls fail in turn: the loaded check leads to a popup that Back closes, then the
        // show call fails. That makes two logged errors and no payment before the third press
        // succeeds.
        kit.Fails = name => name == "AdSdk.isRewardAdLoaded";
        Press();
        game.WaitFor("NoADPopup");
        game.Seconds(0.6f);
        game.Press(Key.Back);
        game.Seconds(0.6f);
        kit.Fails = name => name == "AdSdk.showRewardAd";
        Press();
        Assert.Equal((0, 2), (Payments, game.Stage.Log.Errors));
        kit.Fails = _ => false;
        Press();
        kit.WatchVideo();
        Assert.Equal((1, true), (Payments, hasReward()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_players_first_level_offers_videos_once_consent_is_settled(bool isConsentCountry)
    {
        // The country setting has to be in place before Boot.Start, which leads to the consent
        // question.
        Configs.Get<DesktopKitConfig>().isConsentCountry = isConsentCountry;
        Boot.Start(game.Stage);
        if (isConsentCountry)
        {
            game.WaitFor("Kit_Accept_Button");
            game.Seconds(3);
            // Three seconds with the question unanswered must not start the ad SDK.
            Assert.DoesNotContain(kit.Calls, call => call.Name == "AdSdk.initAds");
            kit.Consent(accepts: true);
        }
        new LevelPlayer(game).RunOut();
        game.WaitFor("RevivePopup");
        game.Seconds(0.5f);
        game.Tap("Free");
        kit.WatchVideo();
        // The level had run out of moves, so the 5 moves come from the video.
        Assert.Equal((1, 5), (Payments, GameManager.Moves));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Minimising_the_window_does_not_end_the_video()
    {
        Open("lives");
        Press();
        // The running time since the tap is 0.5 + 1.5 = 2 seconds, less than the 2.5 that the
        // first test shows to be unpaid. If the 10 slept seconds counted, the video would be over
        // before Cancel.
        game.Sleep(TimeSpan.FromSeconds(10));
        game.Seconds(1.5f);
        kit.Cancel();
        Assert.Equal(0, Payments);
    }

    [Fact]
    public void Lives_that_return_during_the_video_leave_no_empty_reward()
    {
        Open("lives");
        Press();
        // An hour passes while the video is open, which is enough for the missing life to return.
        // The finished video then has nothing to add, and no popup may stay behind.
        game.Clock.Skip(TimeSpan.FromHours(1));
        kit.WatchVideo();
        game.Seconds(0.5f);
        Assert.Equal((true, false), (UserDataManager.FullLife, PopupManager.IsOpen));
    }

    [Theory]
    [InlineData("start")]
    [InlineData("revive")]
    public void Who_declined_is_led_back_to_the_question_and_paid_once_for_consent(string page)
    {
        Configs.Get<DesktopKitConfig>().isConsentCountry = true;
        Open(page);
        // The first round declines and the second accepts, so the button must lead to the question
        // again after a refusal.
        foreach (bool accepts in new[] { false, true })
        {
            Press();
            Assert.Contains(game.Stage.Texts.Get("NoAd_LessCMPDes"), game.Texts);
            game.Tap("Continue");
            game.WaitFor("Kit_Accept_Button");
            game.Seconds(0.5f);
            game.Tap(accepts ? "Kit_Accept_Button" : "Kit_Decline_Button");
            // Both rounds send the same message, so the difference in payment comes from the
            // button tapped above.
            kit.Outbox.Enqueue(new("OnCMPFinished", "True|0"));
            kit.Settle();
            Assert.Equal((accepts ? 1 : 0, accepts), (Payments, hasReward()));
        }
        Assert.Empty(game.Errors);
    }

    private void Press()
    {
        // The wait after the tap counts towards the times that the tests measure.
        game.Seconds(0.5f);
        game.Tap(button);
        game.Seconds(0.5f);
    }

    private void Open(string page)
    {
        if (page is "start" or "lives")
            EnterHome();
        else
            RunOutOfMoves();
        // The revive popup is already open when the ads load; the other three pages open
        // afterwards.
        kit.LoadAds();
        switch (page)
        {
            case "start":
                game.Tap(game.Find<LevelButton>()!);
                break;
            case "lives":
                // With full lives the reward check would be true before any video, so one life is
                // used first.
                UserDataManager.Instance.UseLife();
                PopupManager.Show("BuyLifePopup");
                button = "Common_Watch_Button";
                hasReward = () => UserDataManager.FullLife;
                break;
            case "revive":
                button = "Free";
                hasReward = () => GameManager.Moves == 5;
                break;
            case "retry":
                // Back on the revive popup leads on to the retry page, which has the default watch
                // button.
                game.Seconds(1);
                game.Press(Key.Back);
                break;
        }
        game.WaitFor(button);
        // The button can be on screen before clicks are accepted, and a tap in between would be
        // lost.
        game.Until(ButtonBase.CanClick);
    }

    private void EnterHome()
    {
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        UserDataManager.Instance.userData.nextLevel = 8;
        game.Stage.Scenes.Load(HomeScene.SceneName);
        game.Seconds(1);
    }

    private void RunOutOfMoves()
    {
        LevelPlayer.Enter(game, 8).RunOut();
        game.WaitFor("RevivePopup");
    }
}
