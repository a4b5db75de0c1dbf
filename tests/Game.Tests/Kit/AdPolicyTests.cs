/*
 * Checks when GameSDK_Utils lets an advertisement start and which callback ends it. Each test has
 * its own driver, and most attach a test kit whose answers can be withheld by setting them to
 * null. ShowVideo and the callbacks write to endings, so its content shows which shows ended, how,
 * and in what order.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Kit.Tests;

/// <summary>When advertisements may appear, and how a show ends.</summary>
public class AdPolicyTests
{
    private readonly Driver game = new();
    private readonly List<string> endings = [];

    private static UserDataManager.UserData Player => UserDataManager.Instance.userData;

    [Fact]
    public void Interstitials_keep_a_pause_and_spare_beginners_and_buyers()
    {
        game.Step();
        Assert.False(GameSDK_Utils.CanShowFullAd(true));
        Player.nextLevel = 2;
        // The waits add up. A positive answer starts the pause by itself, as nothing is shown
        // here: 59 seconds later the answer is no, and at 61 it is yes.
        foreach (var (wait, comes) in new[] { (0, true), (59, false), (2, true) })
        {
            game.Seconds(wait);
            Assert.Equal(comes, GameSDK_Utils.CanShowFullAd(true));
        }
        game.Seconds(59);
        // The video starts the pause anew. Without that, 59 + 2 seconds after the last positive
        // answer would be enough.
        ShowVideo();
        game.Seconds(2);
        Assert.False(GameSDK_Utils.CanShowFullAd(true));
        Player.billingLog.bIsAlreadyPurchased = true;
        Assert.False(GameSDK_Utils.CanShowFullAd(false));
    }

    [Theory]
    [InlineData(3, "cancelled")]
    [InlineData(5, "viewed")]
    public void An_unanswered_video_is_judged_by_its_length_a_second_after_the_return(int secondsAway, string ending)
    {
        var kit = game.AttachKit(silent => silent.Answers["showRewardAd"] = null);
        ShowVideo();
        // The first show is still open, so this one must not start; its callback would appear in
        // endings.
        GameSDK_Utils.ShowFullAd_Safe(_ => endings.Add("a second show"));
        // Time away passes without steps, and AdPauseCheck then stands for the return to the game.
        // Three seconds away count as cancelled and five as viewed, decided between 0.9 and 1.1
        // seconds later.
        game.Clock.Skip(TimeSpan.FromSeconds(secondsAway));
        GameSDK_Utils.AdPauseCheck();
        game.Seconds(0.9f);
        Assert.Empty(endings);
        game.Seconds(0.2f);
        // An answer that comes after the verdict must not add a second ending.
        kit.Send("OnRewardAdViewed");
        Assert.Equal([ending], endings);
    }

    [Fact]
    public void A_show_that_is_never_answered_does_not_block_the_next()
    {
        var kit = game.AttachKit(silent => silent.Answers["showFullAd"] = null);
        GameSDK_Utils.ShowFullAd_Safe(code => endings.Add($"closed {code}"));
        // After this time the silent show is given up and closed with -1, which makes way for the
        // video.
        game.Seconds(61);
        ShowVideo();
        kit.WatchVideo();
        Assert.Equal(["closed -1", "viewed"], endings);
    }

    [Theory]
    [InlineData(2160, true)]
    [InlineData(1920, false)]
    public void A_banner_appears_on_tall_screens_until_something_is_bought(int height, bool appears)
    {
        game.Stage.Screen.MinAspectRatio = 0.4f;
        game.Stage.Screen.Resize(1080, height);
        var kit = game.AttachKit(offering => offering.Answers["isBannerAdVisible"] = appears);
        SampleHome.Open(game);
        PopupManager.Show("SettingPopup");
        game.Seconds(1);
        var page = game.Find<PopupPage>()!;
        // The bottom edge of the page plus half the screen height is the gap that is left for the
        // banner.
        Assert.Equal(appears ? 167 : 0, page.ToWorld(page.Bounds.Min).Y + height / 2f, 0.5f);
        Assert.Equal(appears, kit.Calls.Any(call => call is ("AdSdk.showBannerAd", [true])));
        UserDataManager.Instance.PurchasedAny();
        Assert.Equal(appears, kit.Calls.Any(call => call.Name == "AdSdk.removeBannerAd"));
        Assert.False(GameSDK_Utils.IsNeedShowBanner());
    }

    [Fact]
    public void The_board_makes_room_for_a_banner()
    {
        // The board moves up by half of the banner's 167. Taking the difference of two runs
        // cancels whatever else decides its height.
        Assert.Equal(83.5f, BoardY(hasBought: false) - BoardY(hasBought: true), 0.01f);

        static float BoardY(bool hasBought)
        {
            var tall = new Driver();
            tall.Stage.Screen.MinAspectRatio = 0.4f;
            tall.Stage.Screen.Resize(1080, 2160);
            tall.AttachKit();
            UserDataManager.Instance.InitCheck(false);
            // Set after InitCheck and before the level is entered, where the board takes its
            // place.
            Player.billingLog.bIsAlreadyPurchased = hasBought;
            LevelPlayer.Enter(tall, 2).Wait();
            return tall.Find<Board.GameBoardManager>()!.Y;
        }
    }

    [Fact]
    public void A_reset_lets_the_next_show_start_while_one_is_unanswered()
    {
        var kit = game.AttachKit();
        kit.Answers["showRewardAd"] = null;
        ShowVideo();
        // Ignored, since the first show is unanswered; thus the kit counts two calls for three
        // attempts. The answer then ends the show that began after the reset.
        ShowVideo();
        GameSDK_Utils.ResetAdShow();
        ShowVideo();
        kit.Send("OnRewardAdViewed");
        Assert.Equal(2, kit.Calls.Count(call => call.Name == "AdSdk.showRewardAd"));
        Assert.Equal(["viewed"], endings);
    }

    private void ShowVideo() => GameSDK_Utils.ShowRewardAd_Safe(() => endings.Add("viewed"), () => endings.Add("cancelled"));
}
