using System.Numerics;
using Gemvault.Engine;
using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Rasterized text in the atlas, and its offset in pixels from the start of the baseline.</summary>
public readonly record struct TextImage(AtlasRegion? AtlasRegion, Vector2 Offset);

/// <summary>A <see cref="TextImage"/> before its upload.</summary>
public readonly record struct TextRaster(Raster Raster, Vector2 Offset);

/// <summary>Rasterizes a line of text in one font: either its glyphs or the outline behind them. Thread-safe.</summary>
public sealed class TextRasterizer(Font font) : IDisposable
{
    private const float PathSize = 100;

    private readonly SKFont glyphs = new(SKTypeface.FromData(SKData.CreateCopy(font.Data)), PathSize)
    {
        Hinting = SKFontHinting.None,
        LinearMetrics = true,
    };
    private readonly Dictionary<char, SKPath?> paths = [];
    private readonly Lock gate = new();

    /// <summary>
    /// Rasterizes in white; null for blank text. <paramref name="outline"/> is a fraction of the size, or 0 for the glyphs.
    /// </summary>
    public TextRaster? Write(string text, float size, float outline)
    {
        float scale = size / PathSize;
        float grow = outline * PathSize;
        using var line = PathOf(text);
        var bounds = line.TightBounds;
        if (bounds.IsEmpty)
            return null;
        bounds.Inflate(grow, grow);
        int left = (int)MathF.Floor(bounds.Left * scale);
        int top = (int)MathF.Floor(bounds.Top * scale);
        int right = (int)MathF.Ceiling(bounds.Right * scale);
        int bottom = (int)MathF.Ceiling(bounds.Bottom * scale);
        // One pixel of padding, because moving text is sampled between pixels.
        var raster = Raster.Draw(
            right - left + 2,
            bottom - top + 2,
            AtlasPage.Margin,
            canvas =>
            {
                canvas.Translate(1 - left, 1 - top);
                canvas.Scale(scale);
                using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
                if (outline > 0)
                {
                    paint.Style = SKPaintStyle.StrokeAndFill;
                    paint.StrokeWidth = 2 * grow;
                    paint.StrokeJoin = SKStrokeJoin.Round;
                }
                canvas.DrawPath(line, paint);
            }
        );
        return new(raster, new Vector2(left - 1, top - 1));
    }

    public void Dispose() => glyphs.Dispose();

    private SKPath PathOf(string text)
    {
        using var scope = gate.EnterScope();
        using var builder = new SKPathBuilder();
        float x = 0;
        foreach (char letter in text)
        {
            if (!paths.TryGetValue(letter, out var path))
            {
                path = char.IsWhiteSpace(letter) ? null : glyphs.GetGlyphPath(glyphs.GetGlyph(letter));
                paths[letter] = path;
            }
            if (path is not null)
                builder.AddPath(path, x, 0);
            x += font.WidthOf(letter) * PathSize;
        }
        return builder.Detach();
    }
}
