using System.Buffers;
using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Premultiplied pixels ready for upload. The array is pooled and may be longer than the image.</summary>
public readonly record struct Raster(uint[] Pixels, int Width, int Height, int Margin)
{
    /// <summary>Renders into a new raster and repeats its edge pixels into the margin.</summary>
    public static unsafe Raster Draw(int width, int height, int margin, Action<SKCanvas> draw)
    {
        int fullWidth = width + 2 * margin;
        int fullHeight = height + 2 * margin;
        var pixels = ArrayPool<uint>.Shared.Rent(fullWidth * fullHeight);
        fixed (uint* start = pixels)
        {
            var info = new SKImageInfo(fullWidth, fullHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(info, (nint)start, info.RowBytes);
            var canvas = surface.Canvas;
            canvas.Clear();
            canvas.Translate(margin, margin);
            canvas.ClipRect(new SKRect(0, 0, width, height));
            draw(canvas);
            surface.Flush();
        }
        if (margin > 0)
            RepeatEdge(pixels, fullWidth, fullHeight);
        return new Raster(pixels, fullWidth, fullHeight, margin);
    }

    /// <summary>Returns the array to the pool.</summary>
    public void Return() => ArrayPool<uint>.Shared.Return(Pixels);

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
