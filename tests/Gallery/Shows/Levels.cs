using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Gallery.Shows;

/// <summary>The screen of a running level.</summary>
public static class Levels
{
    /// <summary>As it stands when the player makes his first move.</summary>
    public static void Start(Driver driver)
    {
        Boot.Start(driver.Stage);
        driver.Until(() => driver.Stage.Scenes.ActiveName == GameScene.SceneName && GameManager.LevelProgress == LevelProgress.Playing);
        driver.Seconds(0.5f);
    }
}
