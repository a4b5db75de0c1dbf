/*
 * Plays a level of a cave run up to the moments where giving it up is asked about. Each scene goes
 * through Enter, which jumps into the cave, clears the win streak and waits for the level. The
 * revive scenes pass the LevelPlayer it returns on to Refuse, which runs the level out and backs
 * away from the popup.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>A level of a cave run, and the warnings of what its loss would cost.</summary>
public static class CaveLevel
{
    public static void Playing(Driver driver) => Enter(driver);

    public static void Revive(Driver driver) => Refuse(driver, Enter(driver));

    /// <summary>The duel's lightning is at stake too.</summary>
    public static void ReviveInDuel(Driver driver)
    {
        var level = Enter(driver);
        // Set after the level has begun and before Refuse runs it out, so both stakes are in the
        // data when the popup opens.
        UserDataManager.Instance.eventGameData!.oneToOneActive = true;
        UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceLightningId, 24);
        Refuse(driver, level);
    }

    public static void Quit(Driver driver)
    {
        Enter(driver);
        driver.Await(PopupManager.ShowPopPageAsync("QuitPopup"));
        driver.Seconds(1);
        driver.Tap("QuitPopup_Leave_Button");
        driver.Seconds(1);
    }

    [Film(20, 16)]
    public static void Fall(Driver driver)
    {
        Enter(driver);
        MainGameUIManager.OnLevelFailed(quitEvent: true);
    }

    private static LevelPlayer Enter(Driver driver)
    {
        Testing.Samples.Cave.Jump(driver);
        CaveVentureDataMgr.Instance.ShowFinished();
        // The streak lives in the shared player data, so it is cleared before the level is
        // entered.
        UserDataManager.Instance.userData.winStreak = 0;
        var level = LevelPlayer.Enter(driver, UserDataManager.NextLevelID);
        level.Wait();
        return level;
    }

    private static void Refuse(Driver driver, LevelPlayer level)
    {
        level.RunOut();
        // Back goes to the page on top, so the press must wait for RevivePopup.
        driver.Until(() => EventPlayer.Top == "RevivePopup");
        driver.Seconds(2);
        driver.Press(Key.Back);
        driver.Seconds(1);
    }
}
