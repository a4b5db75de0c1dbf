using System.Numerics;
using Gemvault.Engine;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

public partial class Painter
{
    private static readonly Color missing = Color.Hex("#ff4fd8", 0.6f);

    private void Draw(Sprite sprite, float alpha, Box? clip)
    {
        var trace = Follow(sprite, out var place);
        var tint = sprite.Tint;
        var picture = sprite.Picture!.Length > 0 ? pictures.Get(sprite.Picture, sprite.Repeats) : null;
        if (sprite.Picture.Length > 0 && picture is not { IsWhole: true })
        {
            log?.WarnOnce($"There is no picture \"{sprite.Picture}\".");
            (picture, tint) = (null, missing);
        }
        if (trace.IsStill && place.IsUpright)
            place = place.Sharp();
        if (place.Width < 0.01f || place.Height < 0.01f)
            return;

        var brush = new Brush(batch, place, Ink(tint, alpha, sprite.Blend == Blend.Add), sprite, clip);
        if (picture is null)
            brush.Fill(atlas.White(batch.Texture));
        else if (sprite.Repeats)
            Repeat(brush, sprite, picture);
        else if (picture.Info.Corners is { } corners)
            Stretch(brush, sprite, picture, corners, trace);
        else if (Find(picture, new Vector2(place.Width, place.Height), sprite.Size * pixelsPerUnit, trace.IsShapeStill) is { } patch)
            brush.Fill(patch);
    }

    private void Repeat(Brush brush, Sprite sprite, Picture picture)
    {
        var size = picture.Info.Size;
        if (Find(picture, size * pixelsPerUnit, size * pixelsPerUnit, true) is not { } tile)
            return;
        var start = new Vector2(-sprite.Offset.X, sprite.Offset.Y - sprite.Height) / size;
        brush.Part(tile, Vector2.Zero, Vector2.One, start, start + sprite.Size / size, repeats: true);
    }

    /// <summary>Draws the corners in their own shape, and stretches what lies between them.</summary>
    private void Stretch(Brush brush, Sprite sprite, Picture picture, Vector4 corners, Trace trace)
    {
        var place = brush.Place;
        float scale = sprite.CornerScale * trace.Place.Width / sprite.Width;
        var size = picture.Info.Size;
        if (Find(picture, size * scale, size * sprite.CornerScale * pixelsPerUnit, trace.IsShapeStill) is not { } patch)
            return;
        var across = Cuts(corners.X, corners.Z, place.Width, patch.Area.Width, size.X);
        var down = Cuts(corners.Y, corners.W, place.Height, patch.Area.Height, size.Y);
        for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
            brush.Part(
                patch,
                new Vector2(across[x].Place, down[y].Place),
                new Vector2(across[x + 1].Place, down[y + 1].Place),
                new Vector2(across[x].Texture, down[y].Texture),
                new Vector2(across[x + 1].Texture, down[y + 1].Texture)
            );

        CutList Cuts(float first, float last, float length, int pixels, float units)
        {
            float perUnit = pixels / units;
            var (textureFirst, textureLast) = (MathF.Round(first * perUnit) / pixels, MathF.Round(last * perUnit) / pixels);
            (first, last) = (MathF.Round(first * scale) / length, MathF.Round(last * scale) / length);
            // Where there is no room for both corners they shrink together.
            float shrink = MathF.Min(1, 1 / (first + last));
            CutList cuts = default;
            cuts[1] = (first * shrink, textureFirst);
            cuts[2] = (1 - last * shrink, 1 - textureLast);
            cuts[3] = (1, 1);
            return cuts;
        }
    }

    [System.Runtime.CompilerServices.InlineArray(4)]
    private struct CutList
    {
        private (float Place, float Texture) first;
    }

    /// <summary>Lays parts of a texture on parts of a sprite, as much of it as the sprite shows.</summary>
    private readonly struct Brush(Batch batch, Place place, Gpu.Color ink, Sprite sprite, Box? clip)
    {
        public Place Place => place;

        public void Fill(Patch patch)
        {
            if (sprite.FillKind == FillKind.Radial && sprite.FillAmount < 1)
                Turn(patch);
            else
                Part(patch, Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.One);
        }

        public void Part(Patch patch, Vector2 from, Vector2 to, Vector2 textureFrom, Vector2 textureTo, bool repeats = false)
        {
            var (shownFrom, shownTo) = Shown();
            var (start, end) = (Vector2.Max(from, shownFrom), Vector2.Min(to, shownTo));
            if (start.X >= end.X || start.Y >= end.Y)
                return;
            var perPlace = (textureTo - textureFrom) / (to - from);
            (textureFrom, textureTo) = (textureFrom + (start - from) * perPlace, textureFrom + (end - from) * perPlace);
            batch.Add(
                patch.Texture,
                sprite.Blend,
                clip,
                Corner(patch, start, textureFrom),
                Corner(patch, new(end.X, start.Y), new(textureTo.X, textureFrom.Y)),
                Corner(patch, end, textureTo),
                Corner(patch, new(start.X, end.Y), new(textureFrom.X, textureTo.Y)),
                repeats
            );
        }

        private (Vector2, Vector2) Shown()
        {
            float amount = Math.Clamp(sprite.FillAmount, 0, 1);
            return sprite.FillKind switch
            {
                FillKind.FromLeft => (Vector2.Zero, new(amount, 1)),
                FillKind.FromRight => (new(1 - amount, 0), Vector2.One),
                FillKind.FromTop => (Vector2.Zero, new(1, amount)),
                FillKind.FromBottom => (new(0, 1 - amount), Vector2.One),
                _ => (Vector2.Zero, Vector2.One),
            };
        }

        /// <summary>Shows a piece of it like that of a cake, from the top with the clock.</summary>
        private void Turn(Patch patch)
        {
            var middle = new Vector2(0.5f);
            var last = new Vector2(0.5f, 0);
            for (int i = 1; i <= 8; i++)
            {
                float turn = MathF.Min(i / 8f, sprite.FillAmount);
                if (turn <= (i - 1) / 8f)
                    break;
                var (sine, cosine) = MathF.SinCos(turn * MathF.Tau);
                var next = middle + new Vector2(sine, -cosine) * 0.5f / MathF.Max(MathF.Abs(sine), MathF.Abs(cosine));
                batch.Add(
                    patch.Texture,
                    sprite.Blend,
                    clip,
                    Corner(patch, middle, middle),
                    Corner(patch, last, last),
                    Corner(patch, next, next),
                    Corner(patch, next, next)
                );
                last = next;
            }
        }

        private Corner Corner(Patch patch, Vector2 at, Vector2 texture)
        {
            var (x, y) = (sprite.FlipX ? 1 - at.X : at.X, sprite.FlipY ? 1 - at.Y : at.Y);
            var area = patch.Area;
            var point = new Vector2(area.X + texture.X * area.Width, area.Y + texture.Y * area.Height);
            return new Corner(place.At(x, y), point / new Vector2(patch.Texture.Width, patch.Texture.Height), ink);
        }
    }
}
