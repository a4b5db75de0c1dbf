/*
 * Puts the season pass into a chosen state and shows one of its pages. Open does the groundwork:
 * it loads a player, records a win, writes ownership, keys and claims into the shared
 * BattlePassDataMgr, opens home and shows the page. Scenes that need a further change pass null as
 * the page, alter the model and then call PopupManager.Show themselves. Others build on a finished
 * scene, as Tip does on Track, and tap something in it.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the season pass.</summary>
public static class Pass
{
    private static BattlePassDataMgr Model => BattlePassDataMgr.Instance;

    public static void Start(Driver driver) => Open(driver, BattlePassPages.SeasonStart);

    public static void End(Driver driver)
    {
        Open(driver, null, tier: 31, isOwner: true);
        // The season ends at the driver's present time, and the state is set to Settle by hand
        // before the end page opens.
        Model.eventData.endTime = driver.Stage.Clock.Now;
        Model.activityState = EBattlePassActivityState.Settle;
        PopupManager.Show(BattlePassPages.SeasonEnd);
        driver.Seconds(1);
    }

    /// <summary>The largest settlement: the whole track, with card packs.</summary>
    public static void Settlement(Driver driver)
    {
        End(driver);
        CardSeason.Start();
        // Open with tier 31 has marked the indexes 0 to 29 as claimed. Clearing them leaves the
        // whole free track to be settled after the tap below.
        Model.eventData.claimedFreeIndexs.Clear();
        driver.Tap("Continue_Button");
        driver.Seconds(4);
    }

    public static void Rules(Driver driver) => Open(driver, BattlePassPages.Rules, seconds: 1.5f);

    public static void Track(Driver driver) => Open(driver, BattlePassPages.Track, tier: 8, extraKeys: 9);

    public static void Tip(Driver driver)
    {
        Track(driver);
        driver.Tap(Row(8).advanceReward);
        driver.Seconds(0.4f);
    }

    public static void LockTip(Driver driver)
    {
        Track(driver);
        driver.Tap(Row(9).freeReward);
        driver.Seconds(0.4f);
    }

    /// <summary>The moment at which a card pack is claimed.</summary>
    public static void Pack(Driver driver)
    {
        Open(driver, null, tier: 4);
        CardSeason.Start();
        PopupManager.Show(BattlePassPages.Track);
        driver.Seconds(1);
        // Tier 4 brings the keys for indexes 0 to 3 but claims only 0 to 2, which makes Row(3) the
        // reached row whose free reward is still open.
        driver.Tap(Row(3).freeReward);
    }

    public static void ClosedBank(Driver driver)
    {
        Open(driver, BattlePassPages.Track, tier: 30);
        PopupManager.CurrentPage!.SelfAndDescendants().OfType<Scroll>().First().Progress = 1;
        driver.Step();
    }

    public static void Bank(Driver driver) => Open(driver, BattlePassPages.Track, tier: 31, extraKeys: 124, isOwner: true);

    public static void FullBank(Driver driver) => Open(driver, BattlePassPages.Track, tier: 31, extraKeys: 600, isOwner: true);

    /// <summary>The beginning of a replay over the last two tiers into the bank.</summary>
    public static void Replay(Driver driver)
    {
        Open(driver, null, tier: 29, extraKeys: 20, isOwner: true);
        // Added only after Open has completed the tweens for the old total, so the page has a gain
        // of 65 keys to replay.
        Model.eventData.totalKeyCount += 65;
        PopupManager.Show(BattlePassPages.Track);
        driver.Seconds(0.2f);
    }

    /// <summary>The beginning of the flight of keys that pass a tier.</summary>
    public static void Keys(Driver driver)
    {
        Open(driver, null, tier: 3, extraKeys: 6);
        EventPlayer.RecordWin(multiplier: 3, isDoubled: true);
        // The win was recorded after home had opened, so the event's scene start is run by hand.
        // After 0.3 seconds the keys are still in flight.
        Flow.Run(EventControlCenter.Get<BattlePassEvent>()!.OnSceneStart(CancellationToken.None));
        driver.Seconds(0.3f);
    }

    public static void BankPaid(Driver driver)
    {
        FullBank(driver);
        driver.Tap("Bank");
        driver.Seconds(2);
    }

    public static void Tutorial(Driver driver)
    {
        // Without the saved guide step, the track page opens as it does for a player who has not
        // seen it before.
        Open(driver, null, knowsTrack: false);
        PopupManager.Show(BattlePassPages.Track);
        driver.Seconds(1);
    }

    public static void Offer(Driver driver)
    {
        driver.AttachKit();
        Open(driver, BattlePassPages.Offer);
    }

    public static void Bought(Driver driver) => Open(driver, BattlePassPages.Bought, isOwner: true);

    public static void Gifts(Driver driver) => Open(driver, BattlePassPages.Gifts, isOwner: true, seconds: 4.5f);

    /// <summary>The click that sends the gifts on their way.</summary>
    public static void GiftsLeave(Driver driver)
    {
        Gifts(driver);
        Model.IsNeedShowAdvanceUnlock = true;
        driver.Tap(Vector2.Zero);
    }

    /// <summary>
    /// Counts the items of the current page in tree order from zero; an index beyond the last one
    /// throws.
    /// </summary>
    private static BattlePassItem Row(int tier) => PopupManager.CurrentPage!.SelfAndDescendants().OfType<BattlePassItem>().ElementAt(tier);

    private static void Open(
        Driver driver,
        string? page,
        int tier = 1,
        int extraKeys = 0,
        bool isOwner = false,
        bool knowsTrack = true,
        float seconds = 1
    )
    {
        EventPlayer.LoadAtLevel(48);
        EventPlayer.RecordWin();
        if (knowsTrack)
            UserDataManager.Instance.SaveGuideStep(GuideModelKey.BattlePassGuide2, 2);
        Model.IsAdvanced = isOwner;
        // Sums the targets of the indexes below the tier. Tier 8 with nine extra keys gives the
        // targets of indexes 0 to 7, plus 9.
        Model.eventData.totalKeyCount = extraKeys + Enumerable.Range(0, tier).Sum(i => Model.GetBattlePassRewardByIndex(i).targetKeyNum);
        // One tier fewer is claimed than reached: tier 1 claims none, tier 4 claims 0 to 2. Tier 0
        // would throw, because Range takes no negative count.
        Model.eventData.claimedFreeIndexs = [.. Enumerable.Range(0, tier - 1)];
        Model.TweenCompleteAll();
        SampleHome.Open(driver);
        if (page is not null)
            PopupManager.Show(page);
        driver.Seconds(seconds);
    }
}
