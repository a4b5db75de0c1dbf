using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Pixels of a picture with a margin around it, premultiplied.</summary>
public sealed record Raster(uint[] Pixels, int Width, int Height, int Margin)
{
    /// <summary>Draws something of a size into pixels; its edge is repeated in the margin.</summary>
    public static unsafe Raster Draw(int width, int height, Action<SKCanvas> draw, bool withMargin = true)
    {
        int margin = withMargin ? Sheet.Margin : 0;
        int fullWidth = width + 2 * margin, fullHeight = height + 2 * margin;
        var pixels = new uint[fullWidth * fullHeight];
        fixed (uint* start = pixels)
        {
            var info = new SKImageInfo(fullWidth, fullHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(info, (nint)start, info.RowBytes);
            var canvas = surface.Canvas;
            canvas.Translate(margin, margin);
            canvas.ClipRect(new SKRect(0, 0, width, height));
            draw(canvas);
            surface.Flush();
        }
        if (withMargin) RepeatEdge(pixels, fullWidth, fullHeight);
        return new Raster(pixels, fullWidth, fullHeight, margin);
    }

    private static void RepeatEdge(uint[] pixels, int width, int height)
    {
        for (int y = 1; y < height - 1; y++)
        {
            pixels[y * width] = pixels[y * width + 1];
            pixels[(y + 1) * width - 1] = pixels[(y + 1) * width - 2];
        }
        pixels.AsSpan(width, width).CopyTo(pixels);
        pixels.AsSpan((height - 2) * width, width).CopyTo(pixels.AsSpan((height - 1) * width));
    }
}
