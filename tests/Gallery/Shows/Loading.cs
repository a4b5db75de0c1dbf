/*
 * Poses the loading covers and two notices. The notices are plain nodes that need no scene, while
 * the covers drive the stage and stop partway, so that the film catches them moving.
 */
using Gemvault.App;
using Gemvault.Interface;

namespace Gemvault.Gallery.Shows;

/// <summary>What covers the screen between two scenes.</summary>
public static class Loading
{
    [Film(4, 30)]
    public static void First(Driver driver)
    {
        Boot.Start(driver.Stage);
        driver.Step(20);
    }

    public static Node Damaged() => new() { Size = new(1080, 700), Children = { new SaveNotice("SaveNotice_Restored_Text") } };

    [Film(4, 8)]
    public static void Level(Driver driver)
    {
        // A bare scene with a PopupManager is enough to carry the cover. It is loaded before
        // Boot.RegisterAll runs, so this registration is the one in force.
        driver.Stage.Scenes.Register("HomeScene", () => new Scene { Children = { new PopupManager() } });
        driver.Stage.Scenes.Load("HomeScene");
        driver.Step();
        Boot.RegisterAll();
        driver.Await(PopupManager.ShowHomeLoading());
        driver.Step(8);
    }

    public static Node Terms() => new() { Size = new(1080, 1000), Children = { new EUDealPopupDisplayer() } };
}
