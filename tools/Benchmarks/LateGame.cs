using Gemvault.App;
using Gemvault.Desktop;
using Gemvault.Gallery;
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Testing.Days;

namespace Gemvault.Benchmarks;

/// <summary>The game with the save of <see cref="Day40"/>, drawn by the real painter.</summary>
public sealed class LateGame
{
    /// <summary>The size of the window on a screen of 1920 x 1080.</summary>
    public const int Width = 576;
    public const int Height = 1024;

    public LateGame(Studio studio, int daysAway = 0)
    {
        Studio = studio;
        var (disk, clock) = Day40.Read();
        clock.Skip(TimeSpan.FromDays(daysAway));
        Driver = new Driver(data: disk, clock: clock, assets: Studio.Assets);
        Driver.Stage.Screen.Resize(Width, Height);
        Driver.Stage.Get<AssetBundles>().Unloaded += studio.Painter.Free;
        DesktopKit.Attach();
        Boot.Start(Driver.Stage);
        studio.Pictures.Preload(Window.PreloadedFolders, Driver.Stage.Screen.PixelsPerUnit);
        studio.Pictures.ParseAhead(Window.ParsedFolders);
    }

    public Studio Studio { get; }
    public Driver Driver { get; }

    /// <summary>Draws the whole frame, but fills only the studio's tiny window: filling is the graphics card's work, not the game's.</summary>
    public void Draw()
    {
        Studio.Device.SetRenderTarget(null);
        Studio.Painter.Draw(Driver.Stage, TimeSpan.FromMinutes(1));
        Studio.Device.Present();
    }

    public void Frame()
    {
        Driver.Step();
        Draw();
    }

    /// <summary>Waits for home, and enters the events that wait for a click, so that all of them run.</summary>
    public void JoinAllEvents()
    {
        Day40.ClosePopups(Driver, Draw);
        Day40.JoinAllEvents();
        GoHome();
    }

    public void GoHome()
    {
        Driver.Stage.Scenes.Load(HomeScene.SceneName);
        Driver.Step(2);
        Garbage.Collect();
        Garbage.Trim();
        Day40.ClosePopups(Driver, Draw);
        Driver.Seconds(3);
        Draw();
    }

    public void EnterLevel(int level)
    {
        LevelPlayer.Enter(Driver, level).Wait();
        Draw();
    }
}
