/*
 * Drives the popup that appears when the moves run out, from the last move to a revive or a lost
 * life, and the choice of offers in it. xUnit builds a new instance for each test case, so the
 * constructor puts every row into level 2 with 6000 coins. RunOut then brings the popup up and
 * Refuse backs out of it; what follows is read from UserDataManager, GameManager and the analytics
 * log. The offer tests set the player's data and ask ReviveBottomCom without opening the popup.
 * Player data must be written before the tap or key press that is meant to react to it.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>Reviving and giving up when the moves have run out.</summary>
public class RevivePageTests
{
    private readonly Driver game = new();
    private readonly LevelPlayer player;

    public RevivePageTests()
    {
        player = LevelPlayer.Enter(game, 2);
        UserDataManager.Instance.userData.coins = 6000;
    }

    [Fact]
    public void Each_revive_costs_more_and_brings_more_up_to_the_last_price()
    {
        // Events that must be in the log after a paid revive; their order is not checked here.
        string[] names = ["popup_relive_view", "level_relive_yes", "popup_relive_click", "coins_use", "level_relive_success"];
        // The rounds build on each other in one level: the price depends on how many revives came
        // before, so the rows cannot be reordered or run alone. The free video is offered in the
        // first round only.
        foreach (var (price, gift, isFirst) in new[] { (900, "5", true), (1400, "5_Rocket", false), (1900, "5_Rocket_Bomb", false) })
        {
            RunOut();
            Assert.Equal(isFirst, game.Find("Free") is not null);
            // Exactly the price is put in the purse, so a balance of 0 after the tap proves what
            // was charged: 1400 - 1400 = 0 in the second round. The 5 moves are all new, because
            // RunOut has spent the last one.
            UserDataManager.Instance.userData.coins = price;
            game.Tap("RevivePopup_Keep_Button");
            Assert.Equal((0, 5), (UserDataManager.Coin, GameManager.Moves));
            Assert.Equal(gift, Analytics.Log.Last("level_relive_success")!["level_relive_reward"]);
            Assert.All(names, name => Assert.NotNull(Analytics.Log.Last(name)));
            game.Until(() => player.CanMove);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_video_revives_for_free_and_giving_up_shows_an_interstitial()
    {
        var kit = game.AttachKit();
        // The kit has to report a loaded full-screen advertisement before the refusal further
        // down, which expects a real impression in the log.
        kit.Answers["isFullAdLoaded"] = true;
        kit.LoadAds();
        GameSDK_Utils.FullAdShowInterval = 1;
        RunOut();
        game.Tap("Free");
        game.Until(() => player.CanMove);
        // All 6000 coins are still there, so the video alone paid for the five moves.
        Assert.Equal((6000, 5), (UserDataManager.Coin, GameManager.Moves));

        RunOut();
        // One refusal is enough here, as there is nothing to warn about; the rows with a text key
        // below need two.
        Refuse();
        game.WaitFor("RetryPopup");
        Assert.Equal("levelfail", Analytics.Log.Last("ad_fullscreen_impression")!["ad_gamescene"]);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_loss_is_logged_before_the_advertisement_that_is_missing_after_it()
    {
        RunOut();
        Refuse();
        game.WaitFor("RetryPopup");
        // No kit is attached, so the advertisement is logged as blank. Taking exactly the last
        // three events fixes their order: the loss comes first and the next popup last.
        Assert.Equal(
            ["level_end_fail", "ad_fullscreen_blank", "popup_view"],
            Analytics.Log.Events.TakeLast(3).Select(logged => logged.Name)
        );
    }

    /// <summary>
    /// A null key means that nothing would be lost and the first refusal already costs the life.
    /// Otherwise the key names the warning that the first refusal shows: a streak of 2 with the
    /// cave running and 3 lightning pieces gives the text for box and cave together.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0, null)]
    [InlineData(2, false, 0, "Revive_Lose_Progress_Box")]
    [InlineData(2, true, 3, "Revive_Lose_Box_CaveVenture")]
    [InlineData(0, true, 3, "Revive_Lose_CaveVenture_Light")]
    [InlineData(0, false, 3, "Revive_Lose_Progress_Lightball")]
    public void The_first_refusal_shows_what_would_be_lost(int streak, bool isInCave, int lightning, string? textKey)
    {
        RunOut();
        var store = UserDataManager.Instance;
        // Written while the popup is already open, so the refusal has to look at the data at that
        // moment. A lightning count above 0 also switches the duel on.
        store.userData.winStreak = streak;
        store.userData.nextLevel = 40;
        store.eventGameData = new() { caveVentureActive = isInCave, oneToOneActive = lightning > 0 };
        store.OnReleasePieceRecordData(Constants.PieceLightningId, lightning);
        Refuse();
        if (textKey is not null)
        {
            Assert.NotNull(game.Find(textKey));
            // The warning must not cost anything yet: the life goes from 5 to 4 only with the
            // second refusal.
            Assert.Equal(5, UserDataManager.Life);
            store.eventGameData = null;
            Refuse();
        }
        game.Until(() => UserDataManager.Life == 4);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The order of the names matters. The first two rows differ only in the revives, 1 and 2, and
    /// the second puts TravelPass in front. The two rows with 200 and 2 differ only in the pass:
    /// whoever owns it is not offered it again. Between the rows with 10 and 40 spent, the two
    /// offers change places.
    /// </summary>
    [Theory]
    [InlineData(false, 30, 0, EBattlePassActivityState.InActivity, false, 1, "StarterBundle")]
    [InlineData(false, 30, 0, EBattlePassActivityState.InActivity, false, 2, "TravelPass StarterBundle")]
    [InlineData(true, 30, 5, EBattlePassActivityState.Locked, false, 1, "")]
    [InlineData(true, 30, 5, EBattlePassActivityState.Over, false, 2, "")]
    [InlineData(true, 30, 5, EBattlePassActivityState.InActivity, true, 2, "AddFiveStepBundle")]
    [InlineData(true, 30, 5, EBattlePassActivityState.InActivity, false, 1, "TravelPass")]
    [InlineData(true, 200, 2, EBattlePassActivityState.InActivity, false, 0, "TravelPass AddFiveStepBundle")]
    [InlineData(true, 200, 2, EBattlePassActivityState.InActivity, true, 0, "AddFiveStepBundle")]
    [InlineData(true, 200, 10, EBattlePassActivityState.InActivity, false, 1, "TravelPass AddFiveStepBundle")]
    [InlineData(true, 200, 10, EBattlePassActivityState.InActivity, true, 0, "")]
    [InlineData(true, 200, 40, EBattlePassActivityState.InActivity, false, 2, "AddFiveStepBundle TravelPass")]
    public void Offers_fit_the_player(
        bool hasBought,
        int level,
        double spent,
        EBattlePassActivityState season,
        bool hasPass,
        int revives,
        string offers
    )
    {
        var data = UserDataManager.Instance.userData;
        data.nextLevel = level;
        data.billingLog.bIsAlreadyPurchased = hasBought;
        data.billingLog.totalAmount = spent;
        BattlePassDataMgr.Instance.activityState = season;
        BattlePassDataMgr.Instance.IsAdvanced = hasPass;
        Assert.Equal(offers, string.Join(' ', ReviveBottomCom.GetShowProduceKeys(revives)));
    }

    /// <summary>
    /// Both rows expect the same result: the pass is logged as purchase1 and the five moves as
    /// purchase2, whatever place they take on the strip.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Offers_keep_their_analytics_names_when_they_change_places(int revives)
    {
        UserDataManager.Instance.PurchasedAny();
        UserDataManager.Instance.userData.nextLevel = 200;
        BattlePassDataMgr.Instance.activityState = EBattlePassActivityState.InActivity;
        var offers = new ReviveBottomCom();
        // The strip is put on the stage by hand, so no level has to be lost first; the callback is
        // ignored because nothing is bought.
        game.Stage.Root.Children.Add(offers);
        offers.ShowMe(revives, _ => { });
        Assert.Contains("pass", UserDataManager.LevelLog.purchase1);
        Assert.Equal("gemvault.five_moves_bundle", UserDataManager.LevelLog.purchase2);
    }

    /// <summary>
    /// Spends the last move without winning and returns when the popup can be used. It can be
    /// called again after a revive, since it first waits for the board to come to rest.
    /// </summary>
    private void RunOut()
    {
        player.Wait();
        // A goal of 500 is out of reach for the single move that is left, so that move has to end
        // in the popup.
        GameManager.LevelTarget.TargetDic[GameManager.LevelTarget.TargetDic.Keys.First()] = 500;
        GameManager.Moves = 1;
        player.Move();
        // Finding the popup is not enough: the callers tap its buttons at once, so clicks must be
        // accepted too.
        game.Until(() => game.Find("RevivePopup") is not null && ButtonBase.CanClick());
        game.Seconds(0.5f);
    }

    /// <summary>
    /// Backs out once and gives the game 0.6 seconds to react. When a warning comes up, the caller
    /// has to refuse a second time.
    /// </summary>
    private void Refuse()
    {
        game.Press(Key.Back);
        game.Seconds(0.6f);
    }
}
