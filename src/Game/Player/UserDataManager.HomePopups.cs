/*
 * Decides when the rating, new prop and thousand-level popups are due, and records in the save
 * that they were shown. The NeedPop checks only read, while the matching Show methods update the
 * state behind them and save. After ShowNewPropPop has stored the current level, LevelEventCheck
 * reports it once and moves the marker on.
 */
namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    public static bool HasRate => Instance.userData.rateUsData.hasRate;
    public static Game_Save_Log SaveLog => Instance.userData.saveLog;
    public CommonReward[] LevelRewards => GameConfigSO.levelRewards;

    /// <summary>True once after level 42; then only after three wins in a row, at growing intervals.</summary>
    public bool NeedPopRatePopup()
    {
        const int day = 24 * 60 * 60;
        var rateUs = userData.rateUsData;
        if (rateUs.hasRate)
            return false;
        if (rateUs.popTimes == 0)
            return NextLevelID > 42;
        // After the second popup, for example, 7 * 86400 = 604800 seconds must have passed; from
        // the fourth on the pause stays at 28 days.
        int pause = rateUs.popTimes switch
        {
            1 => 3 * day,
            2 => 7 * day,
            3 => 14 * day,
            _ => 28 * day,
        };
        return curSessionWinStreak >= 3 && Stage.Current.Clock.Now - rateUs.lastPopupTime >= pause;
    }

    public void ShowRatePopup()
    {
        userData.rateUsData.LogShowPopupTime();
        SaveMe();
    }

    /// <summary>Does not save; the change is written with the next save.</summary>
    public void SubmitRate() => userData.rateUsData.SubmitRate();

    public bool NeedPopNewProp() => GameConfigSO.PropUnlockLevel.Contains(LevelFileID) && userData.levelEvent < NextLevelID;

    public void ShowNewPropPop()
    {
        userData.levelEvent = NextLevelID;
        SaveMe();
    }

    public static bool LevelEventCheck()
    {
        // The ref makes the increment below change the save data itself, so a second call at the
        // same level returns false. The change is not saved here.
        ref int levelEvent = ref Instance.userData.levelEvent;
        if (levelEvent != NextLevelID)
            return false;
        levelEvent++;
        if (levelEvent > MaxLevel)
            levelEvent = 1;
        return true;
    }

    /// <summary>
    /// Due at 1001, 2001 and so on; level 1 must be excluded because 0 % 1000 is also 0.
    /// </summary>
    public bool NeedPopThousandLevelRewardProp() =>
        NextLevelID > 1 && (NextLevelID - 1) % 1000 == 0 && userData.thousandLevelEvent < NextLevelID;

    public void ShowThousandLevelRewardPop()
    {
        userData.thousandLevelEvent = NextLevelID;
        SaveMe();
    }

    /// <summary>Does not save; the change is written with the next save.</summary>
    public static void ShowStarHint() => Instance.userData.saveLog.starHintShowed = true;
}
