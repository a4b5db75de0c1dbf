namespace Gemvault.Level;

// Lessons about powerups that lie on the board unused.
public sealed partial class GameManager
{
    /// <summary>The board has come to rest.</summary>
    public static void OnBoardStill() { }

    /// <summary>The player has fired a powerup by a tap, or by a swap, and needs no lesson about it.</summary>
    public static void OnClickPowerup() { }
    public static void OnSwapPowerup() { }
}
