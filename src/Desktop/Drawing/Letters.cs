using System.Numerics;
using Gemvault.Engine;
using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>Letters on the graphics card, and where they lie from the start of their baseline, in pixels.</summary>
public readonly record struct Writing(Patch? Patch, Vector2 Offset);

/// <summary>Writes lines of text: the bare letters, or the round outline behind them.</summary>
public sealed class Letters : IDisposable
{
    private const float PathSize = 100;

    private readonly SKFont font = new(SKTypeface.FromData(SKData.CreateCopy(Font.Usual.Data)), PathSize)
    {
        Hinting = SKFontHinting.None,
        LinearMetrics = true,
    };
    private readonly Dictionary<char, SKPath?> paths = [];

    public Writing Write(Atlas atlas, string text, float size, float outline) =>
        Write(text, size, outline) is var (raster, offset) ? new Writing(atlas.Put(raster), offset) : default;

    /// <summary>Writes in white. The outline's width is a part of the size; 0 writes the letters themselves. There is nothing to see of a space.</summary>
    public (Raster Raster, Vector2 Offset)? Write(string text, float size, float outline)
    {
        float scale = size / PathSize,
            grow = outline * PathSize;
        using var line = PathOf(text);
        var bounds = line.TightBounds;
        if (bounds.IsEmpty)
            return null;
        bounds.Inflate(grow, grow);
        int left = (int)MathF.Floor(bounds.Left * scale),
            top = (int)MathF.Floor(bounds.Top * scale);
        int right = (int)MathF.Ceiling(bounds.Right * scale),
            bottom = (int)MathF.Ceiling(bounds.Bottom * scale);
        // One pixel more on each side, because letters are also seen between pixels while they move.
        var raster = Raster.Draw(
            right - left + 2,
            bottom - top + 2,
            AtlasPage.Margin,
            canvas =>
            {
                canvas.Translate(1 - left, 1 - top);
                canvas.Scale(scale);
                using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
                if (outline > 0)
                    (ink.Style, ink.StrokeWidth, ink.StrokeJoin) = (SKPaintStyle.StrokeAndFill, 2 * grow, SKStrokeJoin.Round);
                canvas.DrawPath(line, ink);
            }
        );
        return (raster, new Vector2(left - 1, top - 1));
    }

    public void Dispose() => font.Dispose();

    private SKPath PathOf(string text)
    {
        using var builder = new SKPathBuilder();
        float x = 0;
        foreach (char letter in text)
        {
            if (!paths.TryGetValue(letter, out var path))
                paths[letter] = path = char.IsWhiteSpace(letter) ? null : font.GetGlyphPath(font.GetGlyph(letter));
            if (path is not null)
                builder.AddPath(path, x, 0);
            x += Font.Usual.WidthOf(letter) * PathSize;
        }
        return builder.Detach();
    }
}
