using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the season pass.</summary>
public static class Pass
{
    private static BattlePassDataMgr Model => BattlePassDataMgr.Instance;

    public static void Start(Driver driver) => Open(driver, BattlePassPages.SeasonStart);

    public static void End(Driver driver) => Open(driver, BattlePassPages.SeasonEnd, tier: 8, isOwner: true);

    public static void Rules(Driver driver) => Open(driver, BattlePassPages.Rules, seconds: 1.5f);

    public static void Track(Driver driver) => Open(driver, BattlePassPages.Track, tier: 8, extraKeys: 9);

    public static void Tip(Driver driver)
    {
        Track(driver);
        driver.Tap(Row(8).advanceReward);
        driver.Seconds(0.4f);
    }

    public static void Bank(Driver driver) => Open(driver, BattlePassPages.Track, tier: 31, extraKeys: 124, isOwner: true);

    public static void FullBank(Driver driver) => Open(driver, BattlePassPages.Track, tier: 31, extraKeys: 600, isOwner: true);

    /// <summary>The beginning of a replay over the last two tiers into the bank.</summary>
    public static void Replay(Driver driver)
    {
        Open(driver, null, tier: 29, extraKeys: 20, isOwner: true);
        Model.eventData.totalKeyCount += 65;
        PopupManager.Show(BattlePassPages.Track);
        driver.Seconds(0.2f);
    }

    /// <summary>The beginning of the flight of keys that pass a tier.</summary>
    public static void Keys(Driver driver)
    {
        Open(driver, null, tier: 3, extraKeys: 6);
        EventPlayer.RecordWin(multiplier: 3, isDoubled: true);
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
        Model.eventData.totalKeyCount = extraKeys + Enumerable.Range(0, tier).Sum(i => Model.GetBattlePassRewardByIndex(i).targetKeyNum);
        Model.eventData.claimedFreeIndexs = [.. Enumerable.Range(0, tier - 1)];
        Model.TweenCompleteAll();
        SampleHome.Open(driver);
        if (page is not null)
            PopupManager.Show(page);
        driver.Seconds(seconds);
    }
}
