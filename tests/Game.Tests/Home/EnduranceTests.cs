using System.Runtime.CompilerServices;
using Gemvault.Interface;

namespace Gemvault.Home.Tests;

public class EnduranceTests
{
    /// <summary>A node that is still subscribed to a stage event, or is still in one of its lists, leaks its whole scene.</summary>
    [Fact]
    public void Nothing_keeps_a_scene_that_has_gone()
    {
        var driver = new Driver(seed: 3);
        var scenes = GoToAndFro(driver, 4);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        // The last home and level scenes may be referenced until the next ones load.
        Assert.All(scenes.SkipLast(2), scene => Assert.False(scene.IsAlive));
        Assert.Empty(driver.Errors);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference> GoToAndFro(Driver driver, int times)
    {
        var scenes = new List<WeakReference>();
        for (int i = 0; i < times; i++)
        {
            var player = LevelPlayer.Enter(driver);
            player.Move();
            scenes.Add(new WeakReference(driver.Stage.Scenes.Active));
            driver.Stage.Scenes.Load(HomeScene.SceneName);
            driver.Seconds(3);
            _ = PopupManager.ShowPopPageAsync("SettingPopup");
            driver.Seconds(1);
            driver.Stage.Screen.Resize(600 + i, 1000);
            driver.Stage.Texts.Language = i % 2 == 0 ? "de" : "en";
            driver.Seconds(1);
            scenes.Add(new WeakReference(driver.Stage.Scenes.Active));
        }
        return scenes;
    }
}
