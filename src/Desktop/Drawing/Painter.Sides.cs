using System.Numerics;
using Gemvault.Engine;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

// The letterbox bars around the game's screen: the colours of the scene's background, under a pattern of leaves. What shades the screen
// shades them too.
public partial class Painter
{
    private const float EdgeWidth = 8;
    private const float ColorChangePerFrame = 0.08f;
    private const float MaxShadeBrightness = 0.5f;

    private static readonly Vector3 sideTint = new(0.66f, 0.76f, 0.84f);
    private static readonly Color edgeColor = Color.Hex("#123a7c");

    private readonly Vector3[] sideColors = [.. Enumerable.Repeat(new Vector3(0.4f, 0.65f, 0.9f), Palette.Bands)];
    private readonly Sprite[] patterns = [new(), new()];
    private readonly Sprite[] edges = [new(), new()];
    private readonly Sprite[] shades = [new(""), new("")];
    private string? background;
    private Vector3[] backgroundColors = [];

    private void DrawSides(IReadOnlyList<DrawItem> items, Screen screen)
    {
        var free = (screen.Window / screen.PixelsPerUnit - screen.Size) / 2;
        if (MathF.Max(free.X, free.Y) * screen.PixelsPerUnit < 0.5f)
            return;
        FollowBackground(FindBackground(items, screen));
        var shade = FindShade(items, screen);
        var axis = free.X > free.Y ? Vector2.UnitX : Vector2.UnitY;
        var across = (Vector2.One - axis) * screen.Window / screen.PixelsPerUnit;
        for (int i = 0; i < 2; i++)
        {
            var direction = i == 0 ? -axis : axis;
            // An explicit size, because a sprite needs a stage to look up its natural one.
            patterns[i].Size = across + axis * free;
            patterns[i].Position = direction * (screen.Size + free) / 2;
            patterns[i].Picture = "ui/side";
            patterns[i].Repeats = true;
            edges[i].Size = across + axis * EdgeWidth;
            edges[i].Picture = "";
            edges[i].Tint = edgeColor;
            edges[i].Position = direction * (screen.Size + new Vector2(EdgeWidth)) / 2;
            DrawGradient(patterns[i]);
            Draw(patterns[i], 1, null);
            Draw(edges[i], 1, null);
            if (shade.A == 0)
                continue;
            shades[i].Size = patterns[i].Size;
            shades[i].Position = patterns[i].Position;
            shades[i].Tint = shade;
            Draw(shades[i], 1, null);
        }
    }

    /// <summary>The rearmost picture that is about as large as the screen.</summary>
    private static string? FindBackground(IReadOnlyList<DrawItem> items, Screen screen)
    {
        for (int i = 0; i < items.Count; i++)
            if (items[i].Node is Sprite { Picture.Length: > 0, Repeats: false, Blend: Blend.Normal } sprite)
                if (sprite.Width >= screen.Size.X && sprite.Height >= 0.8f * screen.Size.Y)
                    return sprite.Picture;
        return null;
    }

    /// <summary>
    /// The sum of the dark, plain sprites that fill the screen: the shade behind a popup, or around a tutorial's target. A page that fills
    /// the screen hides the shades behind it.
    /// </summary>
    private Color FindShade(IReadOnlyList<DrawItem> items, Screen screen)
    {
        var filling = screen.Size * screen.PixelsPerUnit * 0.9f;
        var shade = Color.Black.WithAlpha(0);
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i].Node is not Sprite { Picture: not null, Blend: Blend.Normal } sprite)
                continue;
            StateOf(sprite, out var rect);
            if (rect.Width < filling.X || rect.Height < filling.Y)
                continue;
            var tint = sprite.Tint;
            float alpha = items[i].Alpha * tint.A;
            float sum = alpha + shade.A * (1 - alpha);
            bool isShade = sprite.Picture.Length == 0 && tint.R + tint.G + tint.B < MaxShadeBrightness;
            if (!isShade)
                shade = shade.WithAlpha(shade.A * (1 - alpha));
            else if (sum > 0)
                shade = Color.Lerp(shade, tint, alpha / sum).WithAlpha(sum);
        }
        return shade;
    }

    /// <summary>Moves the bars' colours towards those of the background, so that they change softly with the scene.</summary>
    private void FollowBackground(string? name)
    {
        if (name is not null && name != background && pictures.Get(name) is { IsValid: true } picture)
        {
            backgroundColors = Palette.Of(picture);
            if (background is null)
                backgroundColors.CopyTo(sideColors, 0);
            background = name;
        }
        for (int i = 0; i < backgroundColors.Length; i++)
            sideColors[i] = Vector3.Lerp(sideColors[i], backgroundColors[i], ColorChangePerFrame);
    }

    /// <summary>Fills a bar with the colours from top to bottom, darker than the scene so that it stays behind.</summary>
    private void DrawGradient(Sprite bar)
    {
        StateOf(bar, out var rect);
        rect = rect.SnapToPixels();
        var white = atlas.White(batch.Texture);
        var texel = new Vector2(white.Area.Center.X, white.Area.Center.Y) / new Vector2(white.Texture.Width, white.Texture.Height);
        for (int i = 1; i < Palette.Bands; i++)
            batch.Add(white.Texture, Blend.Normal, null, At(0, i - 1), At(1, i - 1), At(1, i), At(0, i));

        Corner At(float x, int band)
        {
            var color = sideColors[band] * sideColors[band] * sideTint;
            return new Corner(rect.At(x, band / (Palette.Bands - 1f)), texel, new Gpu.Color(color.X, color.Y, color.Z));
        }
    }
}
