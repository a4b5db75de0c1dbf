/*
 * Brings a level to the moment at which a tutorial, a chosen prop or a popup is to be drawn. The
 * public methods are the shows, and most hand over to the private helpers at the end:
 * StartTutorial waits for a guide, TakeProp also follows it, and Choose taps a prop button in the
 * level that EnterWithProps prepares. User data, the board and the guides are reached through
 * static instances, so a level must have been entered before a show changes them. The pauses at
 * the end decide which moment of an animation is seen.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The tutorials inside levels, and choosing props.</summary>
public static class Tutorials
{
    public static void Level1(Driver driver) => StartTutorial(driver, 1);

    public static void Level2(Driver driver) => StartTutorial(driver, 2);

    public static void Level3(Driver driver) => StartTutorial(driver, 3);

    public static void Level4(Driver driver) => StartTutorial(driver, 4);

    public static void Level5(Driver driver) => StartTutorial(driver, 5);

    /// <summary>The first one as it moves.</summary>
    [Film(12, 10)]
    public static void Moving(Driver driver)
    {
        // Unlike StartTutorial, this stops as soon as the guide begins, so that the film catches
        // its entrance instead of the settled picture.
        LevelPlayer.Enter(driver, 1, withTutorial: true);
        driver.Until(() => GuideManagerInGame.IsGuiding);
    }

    /// <summary>A new obstacle is introduced. The lesson of any other level is drawn when it is named.</summary>
    [Each(8, 8)]
    public static void Obstacle(Driver driver, int level) => StartTutorial(driver, level);

    public static void Hammer(Driver driver) => StartTutorial(driver, 12);

    public static void HammerCell(Driver driver) => TakeProp(driver, 12);

    public static void ArrowRow(Driver driver) => TakeProp(driver, 15);

    public static void CannonColumn(Driver driver) => TakeProp(driver, 18);

    public static void DiceThrow(Driver driver) => TakeProp(driver, 23);

    public static void TapPowerup(Driver driver)
    {
        EnterWithProps(driver);
        // Put has to run on a board that is already there, and the guide needs the slot it
        // returns; EnterWithProps therefore comes first.
        GuideManagerInGame.Instance.ShowPowerupClickGuide(Put(5, 2, Constants.PieceBombId));
        driver.Seconds(0.8f);
    }

    public static void SwapPowerups(Driver driver)
    {
        EnterWithProps(driver);
        GuideManagerInGame.Instance.ShowPowerupSwapGuide(Put(1, 1, Constants.PieceBombId), Put(2, 1, Constants.PieceHRocketId));
        driver.Seconds(1.2f);
    }

    /// <summary>The hammer is chosen.</summary>
    public static void ChosenHammer(Driver driver) => Choose(driver, 0);

    /// <summary>The dice need a confirmation.</summary>
    public static void ChosenDice(Driver driver) => Choose(driver, 3);

    /// <summary>The cannon replaces the buttons.</summary>
    [Film(12, 8)]
    public static void Cannon(Driver driver)
    {
        // Two props are used in turn, the second button on cell (2, 3) and then the third on cell
        // (6, 3).
        Choose(driver, 1);
        driver.Tap(GameBoardManager.instance.GetGridPositionWorldPosition(new(2, 3)));
        // The first prop must have finished on the board before the next button is tapped.
        new LevelPlayer(driver).Wait();
        // EnterWithProps leaves this prop at 0, so it gets one item here, and the buttons are
        // refreshed to show it before the tap.
        UserDataManager.Instance.userData.gameItems[2] = 1;
        MainGameUIManager.UpdatePropButtonDisplay();
        driver.Tap(driver.Shown().OfType<PropButton>().ElementAt(2));
        driver.Seconds(0.4f);
        driver.Tap(GameBoardManager.instance.GetGridPositionWorldPosition(new(6, 3)));
    }

    /// <summary>The chest of the win streak comes, throws and leaves.</summary>
    [Film(24, 8)]
    public static void Streak(Driver driver)
    {
        LevelPlayer.Enter(driver, 6);
        // The level is entered as number 6, and only then does the user data claim level 40 and
        // three wins in a row. The wait ends once a task that assigns powerups exists, so the film
        // starts with the chest at work.
        UserDataManager.Instance.userData.nextLevel = 40;
        UserDataManager.Instance.userData.winStreak = 3;
        driver.Until(() => GameManager.instance.AssigningPowerupTasks.Count > 0);
    }

    public static void Pause(Driver driver)
    {
        EnterWithProps(driver);
        UserDataManager.SetVibration(false);
        driver.Tap(driver.Find<Game_SettingButton>()!);
        driver.Seconds(0.8f);
    }

    public static void BuyProp(Driver driver)
    {
        EnterWithProps(driver);
        PopupManager.BuyItem(4);
        driver.Seconds(1);
    }

    /// <summary>
    /// The guide must be up before the pause starts, because the time to enter a level varies; the
    /// 1.1 seconds then let it settle.
    /// </summary>
    private static void StartTutorial(Driver driver, int level)
    {
        LevelPlayer.Enter(driver, level, withTutorial: true);
        driver.Until(() => GuideManagerInGame.IsGuiding);
        driver.Seconds(1.1f);
    }

    /// <summary>
    /// Following the tutorial of the level that introduces a prop leads to the state in which a
    /// cell, row or column is to be picked.
    /// </summary>
    private static void TakeProp(Driver driver, int level)
    {
        StartTutorial(driver, level);
        new LevelPlayer(driver).FollowTutorial();
        driver.Seconds(0.8f);
    }

    /// <summary>
    /// The prop is the index among the shown buttons, from 0, in the same order as gameItems. Index
    /// 2 has no items after EnterWithProps.
    /// </summary>
    private static void Choose(Driver driver, int prop)
    {
        EnterWithProps(driver);
        driver.Tap(driver.Shown().OfType<PropButton>().ElementAt(prop));
        driver.Seconds(0.9f);
    }

    /// <summary>A level in which all props can be used.</summary>
    private static void EnterWithProps(Driver driver)
    {
        // The level is loaded as 6 but renumbered to 31 before play. The item counts are replaced
        // after entering, hence the refresh of the buttons, and Wait comes last so that callers
        // find a board ready for input.
        var player = LevelPlayer.Enter(driver, 6, level => level.level = 31, withTutorial: true);
        UserDataManager.Instance.userData.gameItems = [3, 2, 0, 5];
        MainGameUIManager.UpdatePropButtonDisplay();
        player.Wait();
    }

    /// <summary>
    /// The slot is read after the replacement, so the guide that receives it finds the new powerup
    /// there.
    /// </summary>
    private static Slot Put(int x, int y, int powerup)
    {
        GameBoardManager.instance.ReplacePiece(new(x, y), powerup, SpawnTypeEnum.BoardInitSpawn);
        return GameBoardManager.instance.slotGrid[x, y];
    }
}
