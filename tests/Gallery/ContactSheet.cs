using Gemvault.Gallery.Shows;
using Gemvault.LevelDrawing;
using SkiaSharp;

namespace Gemvault.Gallery;

/// <summary>The built levels of a range side by side, each just before its first move.</summary>
public static class ContactSheet
{
    private const int Width = 324;
    private const int Height = 576;
    private const int MaxColumns = 7;

    /// <summary>The props at the lower edge are cut off.</summary>
    private const int ShownHeight = 520;

    /// <param name="range">A text such as "41-60".</param>
    public static SKBitmap Draw(Studio studio, string range)
    {
        int[] levels = new LevelFolder(Assets.Open()).NumbersIn(range);
        int columns = Math.Min(levels.Length, MaxColumns);
        int rows = (levels.Length + columns - 1) / columns;
        var sheet = new SKBitmap(columns * Width, rows * ShownHeight);
        using var canvas = new SKCanvas(sheet);
        foreach (var (index, level) in levels.Index())
        {
            var driver = new Driver();
            driver.Stage.Screen.Resize(Width, Height);
            Levels.File(driver, level);
            using var picture = studio.Draw(driver.Stage);
            using var image = SKImage.FromBitmap(picture);
            using var shown = image.Subset(SKRectI.Create(Width, ShownHeight));
            canvas.DrawImage(shown, index % columns * Width, index / columns * ShownHeight, SKSamplingOptions.Default);
        }
        return sheet;
    }
}
