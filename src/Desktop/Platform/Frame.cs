using Gemvault.Engine;
using Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

/// <summary>What the system draws around the window, and where it stands on the screen.</summary>
internal static unsafe class Frame
{
    private const int UsualTitle = 40,
        SmallestHeight = 480,
        IconSize = 128;
    private const uint RedGreenBlueAlpha = 0x16762004;

    /// <summary>As tall as the screen allows beside its bars and the window's own title.</summary>
    public static (int Width, int Height) UsualSize()
    {
        if (Sdl.GetDisplayUsableBounds(0, out var area) != 0)
            return (540, 960);
        int height = Math.Max(SmallestHeight, area.Height - UsualTitle) / 16 * 16;
        return (height * 9 / 16, height);
    }

    /// <summary>Moves the window so that its title and its foot are on the screen.</summary>
    public static void Place(GameWindow window)
    {
        if (
            Sdl.GetDisplayUsableBounds(0, out var area) != 0
            || Sdl.GetWindowBorders(window.Handle, out int top, out _, out int bottom, out _) != 0
        )
            return;
        int free = area.Height - window.ClientBounds.Height - top - bottom;
        window.Position = new Point(area.X + (area.Width - window.ClientBounds.Width) / 2, area.Y + top + Math.Max(0, free / 2));
    }

    public static void SetIcon(nint window, Assets assets)
    {
        const string name = "logo/logo_gem";
        if (assets.Picture(name) is not { } info)
            return;
        var raster = new Picture(assets.PathOf($"art/{name}.svg"), info, repeats: true).Draw(IconSize, IconSize);
        fixed (uint* pixels = raster.Pixels)
        {
            nint surface = Sdl.CreateSurface(pixels, IconSize, IconSize, 32, IconSize * 4, RedGreenBlueAlpha);
            Sdl.SetWindowIcon(window, surface);
            Sdl.FreeSurface(surface);
        }
        raster.Return();
    }
}
