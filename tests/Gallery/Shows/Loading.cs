using Gemvault.Foundation;

namespace Gemvault.Gallery.Shows;

/// <summary>What covers the screen between two scenes.</summary>
public static class Loading
{
    [Film(4, 30)]
    public static void First(Driver driver)
    {
        driver.Stage.Scenes.Register("HomeScene", () => new Scene { Children = { new Sprite("levels/level_bg_1") } });
        Boot.Start(driver.Stage);
        driver.Step(20);
    }
}
