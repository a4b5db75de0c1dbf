/*
 * Draws sprites as plain fills, whole pictures, tiles or nine slices. Draw settles the rectangle,
 * tint and picture, and Paint picks the form. A Brush then turns parts of the rectangle, given as
 * fractions from 0 to 1, into quads in the batch, limited by the fill amount and mirrored by the
 * flips. The rectangle comes from StateOf, which computes it once per frame, so toWindow must be
 * set before Draw is called.
 */
using System.Numerics;
using Gemvault.Engine;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

public partial class Painter
{
    private const float HoverBrightness = 0.24f;

    private static readonly Color missingTint = Color.Hex("#ff4fd8", 0.6f);

    private void Draw(Sprite sprite, float alpha, Box? clip, float light = 0)
    {
        var state = StateOf(sprite, out var rect);
        var tint = sprite.Tint;
        // An empty name means a plain fill and leaves the picture null without a warning. Callers
        // must rule out a null name.
        var picture = sprite.Picture!.Length > 0 ? pictures.Get(sprite.Picture, sprite.Repeats) : null;
        if (sprite.Picture.Length > 0 && picture is not { IsValid: true })
        {
            log?.WarnOnce($"There is no picture \"{sprite.Picture}\".");
            picture = null;
            tint = missingTint;
        }
        // Snapping a moving sprite would make it jump from pixel to pixel. Only the local copy is
        // snapped; state.Rect keeps the exact values that the next frame is compared with.
        if (state.IsStill && rect.IsAxisAligned)
            rect = rect.SnapToPixels();
        if (rect.Width < 0.01f || rect.Height < 0.01f)
            return;

        // A sprite out of view still goes through Paint, so that Find is asked for its picture,
        // but Part adds no quads for it.
        bool isInView = rect.Touches(clip ?? window);
        var color = Premultiply(tint, alpha, sprite.Blend == Blend.Add);
        Paint(new Brush(batch, rect, color, sprite, clip, isInView), sprite, picture, state);
        // The hover light is a second pass with a colour alpha of 0, which brightens what the
        // first pass drew instead of covering it. At full light and alpha, a white tint adds 0.24
        // of the picture's own colour.
        if (light > 0 && sprite.Blend == Blend.Normal)
            Paint(
                new Brush(batch, rect, Premultiply(tint, alpha * light * HoverBrightness, adds: true), sprite, clip, isInView),
                sprite,
                picture,
                state
            );
    }

    private void Paint(Brush brush, Sprite sprite, Picture? picture, NodeState state)
    {
        var rect = brush.Rect;
        if (picture is null)
            brush.Fill(atlas.White(batch.Texture));
        else if (sprite.Repeats)
            Repeat(brush, sprite, picture);
        else if (picture.Info.Corners is { } corners)
            Stretch(brush, sprite, picture, corners, state);
        else if (
            Find(
                picture,
                new Vector2(rect.Width, rect.Height),
                sprite.Size * state.RestingScale * pixelsPerUnit,
                state.IsShapeStill,
                brush.IsInView
            ) is
            { } region
        )
            brush.Fill(region);
    }

    private void Repeat(Brush brush, Sprite sprite, Picture picture)
    {
        var size = picture.Info.Size;
        // The tile is requested at its natural size and as still, so moving or resizing the sprite
        // asks for no other raster.
        if (Find(picture, size * pixelsPerUnit, size * pixelsPerUnit, true, brush.IsInView) is not { } tile)
            return;
        // Texture coordinates count in tiles and are 0 at the sprite's offset, so the pattern
        // stays put there when the size changes. A 250 by 100 sprite with offset (125, 50) and 100
        // by 100 tiles runs from (-1.25, -0.5) to (1.25, 0.5).
        var start = new Vector2(-sprite.Offset.X, sprite.Offset.Y - sprite.Height) / size;
        brush.Part(tile, Vector2.Zero, Vector2.One, start, start + sprite.Size / size, repeats: true);
    }

    /// <summary>Draws a nine-slice sprite.</summary>
    private void Stretch(Brush brush, Sprite sprite, Picture picture, Vector4 corners, NodeState state)
    {
        var rect = brush.Rect;
        // Pixels per picture unit in the corners. A sprite 200 units wide that covers 400 pixels
        // gives 2 at a CornerScale of 1. The width serves both axes, so corners keep their
        // proportions.
        float scale = sprite.CornerScale * state.Rect.Width / sprite.Width;
        var size = picture.Info.Size;
        if (Find(picture, size * scale, size * sprite.CornerScale * pixelsPerUnit, state.IsShapeStill, brush.IsInView) is not { } region)
            return;
        var across = Cuts(corners.X, corners.Z, rect.Width, region.Area.Width, size.X);
        var down = Cuts(corners.Y, corners.W, rect.Height, region.Area.Height, size.Y);
        for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
            brush.Part(
                region,
                new Vector2(across[x].Position, down[y].Position),
                new Vector2(across[x + 1].Position, down[y + 1].Position),
                new Vector2(across[x].Texture, down[y].Texture),
                new Vector2(across[x + 1].Texture, down[y + 1].Texture)
            );

        // Returns the four cuts along one axis, as fractions of the rectangle and of the texture.
        // With corners of 20 in a picture of 100 units and 200 texels, at scale 2 and a length of
        // 400, the inner cuts are (0.1, 0.2) and (0.9, 0.8). Rounding puts them on whole pixels
        // and texels.
        CutList Cuts(float first, float last, float length, int pixels, float units)
        {
            float perUnit = pixels / units;
            var (textureFirst, textureLast) = (MathF.Round(first * perUnit) / pixels, MathF.Round(last * perUnit) / pixels);
            (first, last) = (MathF.Round(first * scale) / length, MathF.Round(last * scale) / length);
            // Corners that would overlap shrink proportionally.
            float shrink = MathF.Min(1, 1 / (first + last));
            // The first cut stays (0, 0). At a length of 50 the same corners would take 0.8 each,
            // so they shrink to 0.5 and Part skips the empty middle.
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
        private (float Position, float Texture) first;
    }

    /// <summary>Adds a sprite's quads to the batch, applying its fill amount and flips.</summary>
    private readonly struct Brush(Batch batch, ScreenRect rect, Gpu.Color color, Sprite sprite, Box? clip, bool isInView)
    {
        public ScreenRect Rect => rect;
        public bool IsInView => isInView;

        public void Fill(AtlasRegion region)
        {
            if (sprite.FillKind == FillKind.Radial && sprite.FillAmount < 1)
                FillRadial(region);
            else
                Part(region, Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.One);
        }

        public void Part(AtlasRegion region, Vector2 from, Vector2 to, Vector2 textureFrom, Vector2 textureTo, bool repeats = false)
        {
            var (shownFrom, shownTo) = Shown();
            var (start, end) = (Vector2.Max(from, shownFrom), Vector2.Min(to, shownTo));
            if (!isInView || start.X >= end.X || start.Y >= end.Y)
                return;
            // Empty parts have returned by now, so neither axis divides by zero. The texture is
            // cut in step with the position: a part from 0.25 to 0.75, shown up to 0.5, keeps the
            // first half of its texture range.
            var texturePerUnit = (textureTo - textureFrom) / (to - from);
            (textureFrom, textureTo) = (textureFrom + (start - from) * texturePerUnit, textureFrom + (end - from) * texturePerUnit);
            batch.Add(
                region.Texture,
                sprite.Blend,
                clip,
                Corner(region, start, textureFrom),
                Corner(region, new(end.X, start.Y), new(textureTo.X, textureFrom.Y)),
                Corner(region, end, textureTo),
                Corner(region, new(start.X, end.Y), new(textureFrom.X, textureTo.Y)),
                repeats,
                isOpaque: region.IsOpaque && color.A == byte.MaxValue
            );
        }

        /// <summary>
        /// The range of the rectangle that a straight fill leaves visible: FromRight at 0.25 gives
        /// x from 0.75 to 1. Other kinds show everything here, as Fill handles the radial one.
        /// </summary>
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

        /// <summary>Draws a radial fill, clockwise from the top.</summary>
        private void FillRadial(AtlasRegion region)
        {
            var middle = new Vector2(0.5f);
            var last = new Vector2(0.5f, 0);
            for (int i = 1; i <= 8; i++)
            {
                // Each step covers an eighth of a turn, and the last one stops at the fill amount.
                // At 0.3 the third wedge ends early and the fourth breaks the loop; at 0 nothing
                // is drawn.
                float turn = MathF.Min(i / 8f, sprite.FillAmount);
                if (turn <= (i - 1) / 8f)
                    break;
                var (sine, cosine) = MathF.SinCos(turn * MathF.Tau);
                // Dividing by the larger component moves the point from a circle to the edge of
                // the square: an eighth of a turn gives (1, 0), the top right corner. Since wedges
                // end at the corners, their outer edges stay straight.
                var next = middle + new Vector2(sine, -cosine) * 0.5f / MathF.Max(MathF.Abs(sine), MathF.Abs(cosine));
                batch.Add(
                    region.Texture,
                    sprite.Blend,
                    clip,
                    Corner(region, middle, middle),
                    Corner(region, last, last),
                    Corner(region, next, next),
                    Corner(region, next, next)
                );
                last = next;
            }
        }

        /// <summary>
        /// Flips mirror the position but not the texture point, so the fill direction is mirrored
        /// as well: FromLeft with FlipX fills from the right.
        /// </summary>
        private Corner Corner(AtlasRegion region, Vector2 at, Vector2 texture)
        {
            var (x, y) = (sprite.FlipX ? 1 - at.X : at.X, sprite.FlipY ? 1 - at.Y : at.Y);
            var area = region.Area;
            var point = new Vector2(area.X + texture.X * area.Width, area.Y + texture.Y * area.Height);
            return new Corner(rect.At(x, y), point / new Vector2(region.Texture.Width, region.Texture.Height), color);
        }
    }
}
