using System.Runtime.InteropServices;
using Gemvault.Engine;
using Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

/// <summary>The window's initial size, position and icon, and its place among the desktop's other programs.</summary>
internal static unsafe class WindowFrame
{
    private const int TitleBarHeight = 40;
    private const int MinHeight = 480;
    private const int IconSize = 128;
    private const uint RedGreenBlueAlpha = 0x16762004;

    /// <summary>False if SDL found no display and fell back on a driver that shows nothing, without being asked to.</summary>
    public static bool HasDisplay()
    {
        string? driver = Marshal.PtrToStringUTF8(Sdl.GetVideoDriver());
        return driver is not (null or "offscreen" or "dummy")
            || driver is not null && driver == Environment.GetEnvironmentVariable("SDL_VIDEODRIVER");
    }

    /// <summary>
    /// Lets the screen go dark, and KDE keep its effects. MonoGame and SDL switch off both for every game. Call it before the window
    /// opens.
    /// </summary>
    public static void LeaveDesktopAsItIs()
    {
        Sdl.EnableScreenSaver();
        _ = Sdl.SetHint("SDL_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR", "0");
    }

    /// <summary>The tallest 9:16 size that fits the screen, leaving space for task bars and the title bar.</summary>
    public static (int Width, int Height) DefaultSize()
    {
        if (Sdl.GetDisplayUsableBounds(0, out var area) != 0)
            return (540, 960);
        int height = Math.Max(MinHeight, area.Height - TitleBarHeight) / 16 * 16;
        return (height * 9 / 16, height);
    }

    /// <summary>Centres the window, keeping its title bar on the screen.</summary>
    public static void Center(GameWindow window)
    {
        if (Sdl.GetDisplayUsableBounds(0, out var area) != 0)
            return;
        if (Sdl.GetWindowBorders(window.Handle, out int top, out _, out int bottom, out _) != 0)
            return;
        int free = area.Height - window.ClientBounds.Height - top - bottom;
        window.Position = new Point(area.X + (area.Width - window.ClientBounds.Width) / 2, area.Y + top + Math.Max(0, free / 2));
    }

    /// <summary>Keeps the window large enough for its texts to be read.</summary>
    public static void LimitSize(nint window) => Sdl.SetWindowMinimumSize(window, MinHeight * 9 / 16, MinHeight);

    public static void SetIcon(nint window, Assets assets)
    {
        const string name = "logo/logo_gem";
        if (assets.Picture(name) is not { } info)
            return;
        using var raster = new Picture(assets.PathOf($"art/{name}.svg"), info, repeats: true).Draw(IconSize, IconSize);
        fixed (uint* pixels = raster.Pixels)
        {
            nint surface = Sdl.CreateSurface(pixels, IconSize, IconSize, 32, IconSize * 4, RedGreenBlueAlpha);
            Sdl.SetWindowIcon(window, surface);
            Sdl.FreeSurface(surface);
        }
    }
}
