using System.Numerics;
using Gemvault.Engine;
using SkiaSharp;

namespace Gemvault.Desktop;

/// <summary>A line of text on the graphics card, and where it lies from the start of its baseline, in pixels.</summary>
public sealed record Writing(Patch Patch, Vector2 Offset, float Size);

/// <summary>Draws lines of text: the bare letters, or the round outline behind them.</summary>
public sealed class Letters : IDisposable
{
    private const float PathSize = 100;

    private readonly SKTypeface face = SKTypeface.FromData(SKData.CreateCopy(Font.Usual.Data));
    private readonly SKFont font;
    private readonly Dictionary<char, SKPath?> paths = [];

    public Letters() => font = new SKFont(face, PathSize) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };

    /// <summary>Writes a line in white. The outline's width is a part of the size; 0 writes the letters themselves.</summary>
    public Writing? Write(Atlas atlas, string text, float size, float outline)
    {
        float scale = size / PathSize;
        using var builder = new SKPathBuilder();
        float x = 0;
        foreach (char letter in text)
        {
            if (PathOf(letter) is { } path) builder.AddPath(path, x, 0);
            x += Font.Usual.WidthOf(letter) * PathSize;
        }
        using var line = builder.Detach();
        var bounds = line.TightBounds;
        if (bounds.IsEmpty) return null;
        float grow = outline * PathSize;
        int left = (int)MathF.Floor((bounds.Left - grow) * scale) - 1, top = (int)MathF.Floor((bounds.Top - grow) * scale) - 1;
        int right = (int)MathF.Ceiling((bounds.Right + grow) * scale) + 1, bottom = (int)MathF.Ceiling((bounds.Bottom + grow) * scale) + 1;
        var raster = Raster.Draw(right - left, bottom - top, canvas =>
        {
            canvas.Translate(-left, -top);
            canvas.Scale(scale);
            using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
            if (outline > 0) (ink.Style, ink.StrokeWidth, ink.StrokeJoin) = (SKPaintStyle.StrokeAndFill, 2 * grow, SKStrokeJoin.Round);
            canvas.DrawPath(line, ink);
        });
        return new Writing(atlas.Put(raster), new Vector2(left, top), size);
    }

    public void Dispose()
    {
        font.Dispose();
        face.Dispose();
    }

    private SKPath? PathOf(char letter)
    {
        if (!paths.TryGetValue(letter, out var path)) paths[letter] = path = font.GetGlyphPath(font.GetGlyph(letter));
        return path;
    }
}
