/*
 * Registers the game's pages and loads a small scene with a PopupManager before each test of a
 * derived class. Nodes passed to the constructor are placed in the scene ahead of the manager.
 */
using Gemvault.App;
using Gemvault.Foundation;

namespace Gemvault.Interface.Tests;

/// <summary>A scene with nothing but popups and a clock.</summary>
public abstract class PopupFixture
{
    protected Driver driver = new();

    protected PopupFixture(params Node[] nodes)
    {
        Boot.RegisterAll();
        driver.Stage.Scenes.Register("Test", () => new Scene { Children = { nodes, new PopupManager(), new MainClock() } });
        driver.Stage.Scenes.Load("Test");
        driver.Step();
    }

    protected static string Top => EventPlayer.Top;

    protected void Show(string id, bool jumpTo = false, bool overlap = false)
    {
        driver.Await(PopupManager.ShowPopPageAsync(id, jumpTo, overlap));
        driver.Step();
    }
}
