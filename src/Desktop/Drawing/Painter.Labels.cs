/*
 * Draws labels from cached white images of their lines, which are tinted through the colours of
 * the quads. Draw has Write compare each cached line with the label and queue the outdated ones
 * for rasterizing, then Pen adds quads for the images at hand. A queued line has no image and is
 * skipped until UploadNewLines has put its rasters on the atlas, so a true result there means that
 * earlier Draw calls left lines out. The atlas may evict images at any age limit it reaches, which
 * the next Write notices and repairs.
 */
using System.Numerics;
using Gemvault.Engine;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

public partial class Painter
{
    private const float ShadowAlpha = 0.45f;
    /// <summary>
    /// Like the height of capitals below, a share of the font size: at size 50 the shadow lies 3.5
    /// lower.
    /// </summary>
    private const float ShadowDrop = 0.07f;
    private const float CapitalsHeight = 0.72f;

    /// <summary>Font sizes this close differ only by rounding errors.</summary>
    private const float SameSize = 1e-3f;

    /// <summary>
    /// Filled by BeginRasterizing and emptied by UploadNewLines. Whether it is empty also decides
    /// where the next line is rasterized.
    /// </summary>
    private readonly Queue<(CachedLine Line, Task<LineRasters> Rasters)> newLines = [];

    private readonly record struct LineRasters(TextRaster? Fill, TextRaster? Outline);

    /// <summary>The rasterized images of one line of a label.</summary>
    private sealed class CachedLine
    {
        public string Text = "";
        public Font? Font;
        public float Size;
        public float OutlineWidth;
        public TextImage Fill;
        public TextImage Outline;

        /// <summary>
        /// A line without images, such as one still in the queue, does not count as lost, so it is
        /// not queued again.
        /// </summary>
        public bool IsLost => Fill.AtlasRegion?.IsFreed == true || Outline.AtlasRegion?.IsFreed == true;
    }

    private void Draw(Label label, float alpha, Box? clip)
    {
        var state = StateOf(label, out var rect);
        // Window pixels per unit of the label. The lower limit avoids a division by zero for a
        // label without width.
        float scale = rect.Width / MathF.Max(1e-3f, label.Width);
        float size = label.FittedFontSize * scale;
        // Outlines and accents reach beyond the label's rectangle.
        if (size < 1 || !rect.Touches(clip ?? window, margin: size))
            return;
        // Comes after the visibility test, so hidden labels cost no rasterizing. Their images are
        // not marked as used either and may be evicted meanwhile.
        Write(label, state, size);

        // Shadows and outlines are drawn before any fill, so that they never cover another line.
        var style = label.Style;
        var pen = new Pen(batch, rect, label, label.World * toWindow, state.IsStill && rect.IsAxisAligned, scale, alpha, clip);
        if (style.Outline is { } outline)
        {
            if (style.HasShadow)
                for (int i = 0; i < state.Lines.Count; i++)
                    pen.Put(i, state.Lines[i], state.Lines[i].Outline, outline.WithAlpha(outline.A * ShadowAlpha), null, ShadowDrop);
            for (int i = 0; i < state.Lines.Count; i++)
                pen.Put(i, state.Lines[i], state.Lines[i].Outline, outline, null, 0);
        }
        for (int i = 0; i < state.Lines.Count; i++)
            pen.Put(i, state.Lines[i], state.Lines[i].Fill, style.Fill, style.GradientBottom, 0);
    }

    /// <summary>Has those lines of a label that are not cached at a suitable size rasterized.</summary>
    private void Write(Label label, NodeState state, float size)
    {
        var lines = label.Lines;
        float outline = label.Style.Outline is null ? 0 : label.Style.OutlineWidth;
        for (int i = 0; i < lines.Count; i++)
        {
            if (state.Lines.Count == i)
                state.Lines.Add(new CachedLine());
            var cached = state.Lines[i];
            // At rest the image must match the size exactly to look sharp. While the shape
            // changes, a larger one will do, or one that is smaller within the limit, so that a
            // zoom does not rasterize anew in each frame. A new line has size 0 and doesn't fit.
            bool fits = MathF.Abs(cached.Size - size) < SameSize || !state.IsShapeStill && cached.Size >= size * PictureCache.MinResolution;
            if (!fits || cached.Text != lines[i].Text || cached.Font != label.Font || cached.OutlineWidth != outline || cached.IsLost)
            {
                Free(cached);
                // Text that is being scaled is rasterized at its unscaled size, where it will probably stop.
                float resting = label.FittedFontSize * pixelsPerUnit;
                // With font size 40 and 2 pixels per unit, a label passing through half scale is
                // rasterized at 80, not 40, and needs no new image when it stops at full scale. If
                // the resting size is too coarse for the current one, the current size is used.
                cached.Size = state.IsShapeStill || resting < size * PictureCache.MinResolution ? size : resting;
                cached.Text = lines[i].Text;
                cached.OutlineWidth = outline;
                cached.Font = label.Font;
                BeginRasterizing(cached, RasterizerOf(label.Font));
            }
            // The atlas evicts by age, so marking the images each frame keeps it from freeing them
            // while new lines are uploaded.
            if (cached.Fill.AtlasRegion is { } region)
                region.LastUsedFrame = atlas.Frame;
            if (cached.Outline.AtlasRegion is { } behind)
                behind.LastUsedFrame = atlas.Frame;
        }
        while (state.Lines.Count > lines.Count)
        {
            Free(state.Lines[^1]);
            state.Lines.RemoveAt(state.Lines.Count - 1);
        }
    }

    /// <summary>A counter that changes is written on the spot; the many lines of a new page are written side by side.</summary>
    private void BeginRasterizing(CachedLine line, TextRasterizer rasterizer)
    {
        // Copied, so that the task does not read fields of the line from another thread.
        var (text, size, outline) = (line.Text, line.Size, line.OutlineWidth);
        var task = new Task<LineRasters>(() =>
            new(rasterizer.Write(text, size, 0), outline > 0 ? rasterizer.Write(text, size, outline) : null)
        );
        // The first line runs here at once and later ones on the thread pool. Lines of one font
        // share a rasterizer, whose Write must therefore bear calls side by side.
        if (newLines.Count == 0)
            task.RunSynchronously();
        else
            task.Start();
        newLines.Enqueue((line, task));
    }

    /// <summary>Waits for the lines that this frame lacks and uploads them; false if it lacks none.</summary>
    private bool UploadNewLines()
    {
        bool hasAny = newLines.Count > 0;
        while (newLines.TryDequeue(out var next))
        {
            // Result blocks until the task is done, and throws here if the rasterizing failed. The
            // upload itself stays on the calling thread.
            next.Line.Fill = Upload(next.Rasters.Result.Fill);
            next.Line.Outline = Upload(next.Rasters.Result.Outline);
        }
        return hasAny;

        TextImage Upload(TextRaster? text) => text is var (raster, offset) ? new(atlas.Put(raster), offset) : default;
    }

    private TextRasterizer RasterizerOf(Font font)
    {
        if (!textRasterizers.TryGetValue(font, out var rasterizer))
            textRasterizers[font] = rasterizer = new TextRasterizer(font);
        return rasterizer;
    }

    private void Free(CachedLine cached)
    {
        if (cached.Fill.AtlasRegion is { } region)
            atlas.Free(region);
        if (cached.Outline.AtlasRegion is { } behind)
            atlas.Free(behind);
        // Without this, Pen would go on drawing from freed space until the new images arrive.
        // Freeing an evicted region again does no harm, as the atlas ignores it.
        cached.Fill = default;
        cached.Outline = default;
    }

    /// <summary>Adds the quads of a label's cached lines to the batch.</summary>
    private readonly struct Pen(
        Batch batch,
        ScreenRect rect,
        Label label,
        Matrix3x2 toWindow,
        bool isSharp,
        float scale,
        float alpha,
        Box? clip
    )
    {
        public void Put(int line, CachedLine cached, TextImage image, Color color, Color? lower, float drop)
        {
            if (image.AtlasRegion is not { } region)
                return;
            // The drop is applied in the label's own units before the transform, so the shadow
            // turns and scales with the label.
            var start = Vector2.Transform(label.Lines[line].Start - new Vector2(0, drop * label.FittedFontSize), toWindow);
            if (isSharp)
                start = ScreenRect.Round(start);
            // Image pixels to window pixels: an image made at size 80 and shown at 40 gives 0.5,
            // so 200 pixels of it cover 100.
            float stretch = label.FittedFontSize * scale / cached.Size;
            var (right, down) = (rect.Right / rect.Width * stretch, rect.Down / rect.Height * stretch);
            var box = new ScreenRect(
                start + image.Offset.X * right + image.Offset.Y * down,
                right * region.Area.Width,
                down * region.Area.Height
            );

            var topColor = Premultiply(color, alpha);
            if (lower is null)
            {
                Band(region, box, 0, 1, topColor, topColor);
                return;
            }
            // The gradient runs from cap height to the baseline.
            var bottomColor = Premultiply(lower.Value, alpha);
            float height = region.Area.Height;
            // The offset leads from the baseline up to the image's top, hence the minus. With size
            // 100, height 100 and offset -80, the baseline lies at 0.8 of the image and the cap
            // height at 0.8 - 0.72 = 0.08. Text lower than capitals would give a negative top, so
            // that is held at 0.
            float baseline = -image.Offset.Y / height;
            float capTop = MathF.Max(0, baseline - CapitalsHeight * cached.Size / height);
            Band(region, box, 0, capTop, topColor, topColor);
            Band(region, box, capTop, baseline, topColor, bottomColor);
            Band(region, box, baseline, 1, bottomColor, bottomColor);
        }

        private void Band(AtlasRegion region, ScreenRect box, float from, float to, Gpu.Color upper, Gpu.Color lower)
        {
            // The shares from and to apply to both the box on screen and the area on the texture,
            // so neighbouring bands meet without a shift in the letters.
            var area = region.Area;
            var whole = new Vector2(region.Texture.Width, region.Texture.Height);
            float top = area.Y + from * area.Height;
            float bottom = area.Y + to * area.Height;
            batch.Add(
                region.Texture,
                Blend.Normal,
                clip,
                new Corner(box.At(0, from), new Vector2(area.Left, top) / whole, upper),
                new Corner(box.At(1, from), new Vector2(area.Right, top) / whole, upper),
                new Corner(box.At(1, to), new Vector2(area.Right, bottom) / whole, lower),
                new Corner(box.At(0, to), new Vector2(area.Left, bottom) / whole, lower)
            );
        }
    }
}
