/*
 * Plays rainbows on the layout and board of Powerups, with the rainbow in the centre cell. Alone
 * clicks it, and Combine swaps it with the powerup to its right. The super and duel shows first
 * change shared player or event data and then reuse Alone or Pair.
 */
using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>Rainbows at work, alone and with every other powerup.</summary>
public static class Rainbows
{
    [Film(48, 4)]
    public static void Alone(Driver driver) => Powerups.On(driver, Powerups.Field('*')).Board.QueueClick(new(3, 3));

    [Film(60, 4)]
    public static void Bomb(Driver driver) => Combine(driver, 'x');

    [Film(60, 4)]
    public static void Flybomb(Driver driver) => Combine(driver, 'o');

    [Film(60, 4)]
    public static void Rocket(Driver driver) => Combine(driver, '-');

    [Film(48, 4)]
    public static void Pair(Driver driver) => Combine(driver, '*');

    /// <summary>The rainbow of a win streak takes two colours.</summary>
    [Film(60, 4)]
    public static void Super(Driver driver)
    {
        // The state has to be set before Alone, which builds the board and queues the click in one
        // go.
        SuperRainbowDataMgr.Instance.activityState = ESuperRainbowState.Effective;
        Alone(driver);
    }

    /// <summary>In a duel it counts the pieces that it hits.</summary>
    [Film(40, 4)]
    public static void Duel(Driver driver)
    {
        UserDataManager.Instance.eventGameData = new() { oneToOneActive = true };
        Alone(driver);
    }

    [Film(60, 4)]
    public static void Super_pair(Driver driver)
    {
        // Joins the settings of Super and Duel, so a pair is shown with both in force.
        SuperRainbowDataMgr.Instance.activityState = ESuperRainbowState.Effective;
        UserDataManager.Instance.eventGameData = new() { oneToOneActive = true };
        Pair(driver);
    }

    private static void Combine(Driver driver, char other) =>
        Powerups.On(driver, Powerups.Field('*', other)).Board.QueueSwap(new(3, 3), new(4, 3));
}
