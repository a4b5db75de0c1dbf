/*
 * Builds up one player for whom several events run at once, and opens the popup before a level.
 * Fullest sets the clock and attaches the kit before the player is loaded, then starts the events
 * and adds the reward and the level type last. MultipliedEvents goes on from there with a tap.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The popup before a level at its fullest: a very hard round with doubled tokens, the win streak and an event's strip.</summary>
public static class StartPopup
{
    public static void Fullest(Driver driver)
    {
        driver.Clock.Set(AllEvents.ChristmasWeekend);
        driver.AttachKit();
        EventPlayer.LoadAtLevel(AllEvents.Level);
        EventPlayer.RecordWin();
        Champions.Season(driver);
        EventPlayer.RecordWin();
        KartRaceDataMgr.Instance.StartEvent();
        OneToOneDataMgr.Instance.MakeRobotIconAndName();
        OneToOneDataMgr.Instance.StartEvent();
        UserDataManager.Instance.ObtainReward([new CommonReward(RewardType.doubleTokenTime, 30)], LogEventRewardItemGetSource.none);
        // Changes the level that is current now, so it comes after the last win and before the
        // popup opens.
        UserDataManager.GameLevel!.levelType = Board.GameLevel.SuperHard;
        PopupManager.Show("StartPopup");
        driver.Seconds(2);
    }

    public static void MultipliedEvents(Driver driver)
    {
        Fullest(driver);
        driver.Tap(driver.Find<DoubleInfoDisplayer>()!.Find<SimpleButton>()!);
        driver.Seconds(0.5f);
    }
}
