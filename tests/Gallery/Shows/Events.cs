using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;
using Gemvault.Testing.Samples;

namespace Gemvault.Gallery.Shows;

/// <summary>The motion of the live events. Their pages are in the driver's samples.</summary>
public static class Events
{
    /// <summary>The first cups of a run fly home, doubled, and bring the gift.</summary>
    [Film(18, 17)]
    public static void FirstCups(Driver driver)
    {
        EventPlayer.LoadAtLevel(40);
        EventPlayer.RecordWin();
        EventPlayer.RecordWin(multiplier: 3, isDoubled: true);
        SampleHome.Open(driver);
        Flow.Run(EventControlCenter.Instance!.EventStartCheck(true));
    }

    [Film(8, 14)]
    public static void CupPrizeFlies(Driver driver) => Claim(driver, Cup.Prize);

    [Film(8, 14)]
    public static void BankPrizeFlies(Driver driver) => Claim(driver, Pass.BankPaid);

    [Film(8, 14)]
    public static void DailyPrizeFlies(Driver driver) => Claim(driver, EventParts.DailyReward);

    /// <summary>Lives that were bought fly to their counter.</summary>
    [Film(8, 16)]
    public static void RefillFlies(Driver driver)
    {
        SampleHome.Open(driver);
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.BuyLifeReward, rewards = [new(RewardType.life, 5)] });
    }

    private static void Claim(Driver driver, Action<Driver> show)
    {
        show(driver);
        driver.Tap(Vector2.Zero);
    }
}
