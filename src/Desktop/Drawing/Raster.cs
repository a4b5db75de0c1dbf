using System.Buffers;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Premultiplied pixels ready for upload. They lie outside the managed heap, which would hold on to the large ones.</summary>
public sealed class Raster(int width, int height, int margin) : IDisposable
{
    private const int PixelsPerUpload = 512 * 512;

    private readonly SKBitmap bitmap = new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>Including the margin.</summary>
    public int Width => width;

    /// <summary>Including the margin.</summary>
    public int Height => height;
    public int Margin => margin;
    public unsafe Span<uint> Pixels => new((void*)bitmap.GetPixels(), width * height);
    public bool IsOpaque => !Pixels.ContainsAnyInRange(0u, 0xFEFFFFFF);

    /// <summary>Renders into a new raster and repeats its edge pixels into the margin.</summary>
    public static Raster Draw(int width, int height, int margin, Action<SKCanvas> draw)
    {
        var raster = new Raster(width + 2 * margin, height + 2 * margin, margin);
        using (var canvas = new SKCanvas(raster.bitmap))
        {
            canvas.Clear();
            canvas.Translate(margin, margin);
            canvas.ClipRect(new SKRect(0, 0, width, height));
            draw(canvas);
        }
        if (margin > 0)
            raster.RepeatEdge();
        return raster;
    }

    /// <summary>Uploads it in strips, because a texture takes only managed arrays.</summary>
    public void CopyTo(Texture2D texture, Point position)
    {
        int rowsPerStrip = PixelsPerUpload / width;
        uint[] strip = ArrayPool<uint>.Shared.Rent(PixelsPerUpload);
        for (int y = 0; y < height; y += rowsPerStrip)
        {
            int rows = Math.Min(rowsPerStrip, height - y);
            Pixels.Slice(y * width, rows * width).CopyTo(strip);
            texture.SetData(0, new Rectangle(position.X, position.Y + y, width, rows), strip, 0, rows * width);
        }
        ArrayPool<uint>.Shared.Return(strip);
    }

    public void Dispose() => bitmap.Dispose();

    private void RepeatEdge()
    {
        var pixels = Pixels;
        for (int y = 1; y < height - 1; y++)
        {
            pixels[y * width] = pixels[y * width + 1];
            pixels[(y + 1) * width - 1] = pixels[(y + 1) * width - 2];
        }
        pixels.Slice(width, width).CopyTo(pixels);
        pixels.Slice((height - 2) * width, width).CopyTo(pixels[((height - 1) * width)..]);
    }
}
