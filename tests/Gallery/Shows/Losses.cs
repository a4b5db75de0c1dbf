/*
 * Poses the warnings by entering level 22, setting the stakes from a text and then refusing the
 * popup, which brings up what would be lost. The gallery picks a mix by its index.
 */
using Gemvault.Interface;

namespace Gemvault.Gallery.Shows;

/// <summary>Every warning of what a lost level would cost, on the revive and the quit popup.</summary>
public static class Losses
{
    private static readonly string[] firsts = ["", "rainbow streak", "streak", "cave", "lightning"];
    private static readonly string[] seconds = ["cave", "lightning", "red", "flybomb"];

    /// <summary>
    /// Skip drops pairs that would repeat: "cave" (i = 3) starts at "lightning", and "lightning" (i
    /// = 4) at "red". That makes 2 + 4 + 4 + 4 + 3 + 2 = 19 mixes, so 18 is the last valid index.
    /// </summary>
    private static readonly string[] mixes =
    [
        "rainbow streak",
        "streak",
        .. firsts.SelectMany((first, i) => seconds.Skip(Math.Max(0, i - 2)).Select(second => $"{first} {second}")),
    ];

    [Each(0, 18)]
    public static void Revive(Driver driver, int mix) => Warn(driver, "RevivePopup", mixes[mix], () => driver.Press(Key.Back));

    [Each(0, 18)]
    public static void Quit(Driver driver, int mix) => Warn(driver, "QuitPopup", mixes[mix], () => driver.Tap("QuitPopup_Leave_Button"));

    private static void Warn(Driver driver, string page, string stakes, Action refuse)
    {
        LevelPlayer.Enter(driver, 22).Wait();
        // The stakes must be set before the page opens, as it is built from them.
        LevelStakes.Set(stakes);
        driver.Await(PopupManager.ShowPopPageAsync(page));
        driver.Seconds(0.5f);
        refuse();
        driver.Seconds(0.6f);
    }
}
