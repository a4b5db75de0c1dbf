using System.Numerics;
using Gemvault.Engine;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

public partial class Painter
{
    private const float ShadeAlpha = 0.45f,
        ShadeDrop = 0.07f,
        CapitalsHeight = 0.72f;

    /// <summary>A line of a label as it lies on the card.</summary>
    private sealed class Written
    {
        public string Text = "";
        public float Size,
            OutlineWidth;
        public Writing Letters,
            Outline;

        public bool IsLost => Letters.Patch?.IsFree == true || Outline.Patch?.IsFree == true;
    }

    private void Draw(Label label, float alpha, Box? clip)
    {
        var trace = Follow(label, out var place);
        float scale = place.Width / MathF.Max(1e-3f, label.Width);
        if (label.ShownSize * scale < 1)
            return;
        Write(label, trace, label.ShownSize * scale);

        // All shades and outlines lie behind all letters, so that no letter covers its neighbour.
        var style = label.Style;
        var pen = new Pen(batch, place, label, label.World * toWindow, trace.IsStill && place.IsUpright, scale, alpha, clip);
        if (style.Outline is { } outline)
        {
            if (style.HasShade)
                for (int i = 0; i < trace.Lines.Count; i++)
                    pen.Put(i, trace.Lines[i], trace.Lines[i].Outline, outline.Fade(outline.A * ShadeAlpha), null, ShadeDrop);
            for (int i = 0; i < trace.Lines.Count; i++)
                pen.Put(i, trace.Lines[i], trace.Lines[i].Outline, outline, null, 0);
        }
        for (int i = 0; i < trace.Lines.Count; i++)
            pen.Put(i, trace.Lines[i], trace.Lines[i].Letters, style.Fill, style.Lower, 0);
    }

    /// <summary>Brings the label's lines to the card in the size in which they are shown, unless they are there.</summary>
    private void Write(Label label, Trace trace, float size)
    {
        var lines = label.Lines;
        float outline = label.Style.Outline is null ? 0 : label.Style.OutlineWidth;
        for (int i = 0; i < lines.Count; i++)
        {
            if (trace.Lines.Count == i)
                trace.Lines.Add(new Written());
            var written = trace.Lines[i];
            bool fits = written.Size == size || !trace.IsShapeStill && written.Size >= size * 0.8f;
            if (!fits || written.Text != lines[i].Text || written.OutlineWidth != outline || written.IsLost)
            {
                Free(written);
                // What grows or shrinks is written in the size in which it will probably come to rest.
                float resting = label.ShownSize * pixelsPerUnit;
                written.Size = trace.IsShapeStill || resting < size * 0.8f ? size : resting;
                (written.Text, written.OutlineWidth) = (lines[i].Text, outline);
                written.Letters = letters.Write(atlas, written.Text, written.Size, 0);
                written.Outline = outline > 0 ? letters.Write(atlas, written.Text, written.Size, outline) : default;
            }
            if (written.Letters.Patch is { } patch)
                patch.Seen = atlas.Frame;
            if (written.Outline.Patch is { } behind)
                behind.Seen = atlas.Frame;
        }
        while (trace.Lines.Count > lines.Count)
        {
            Free(trace.Lines[^1]);
            trace.Lines.RemoveAt(trace.Lines.Count - 1);
        }
    }

    private void Free(Written written)
    {
        if (written.Letters.Patch is { } patch)
            atlas.Free(patch);
        if (written.Outline.Patch is { } behind)
            atlas.Free(behind);
    }

    /// <summary>Puts written lines on their places.</summary>
    private readonly struct Pen(
        Batch batch,
        Place place,
        Label label,
        Matrix3x2 toWindow,
        bool isSharp,
        float scale,
        float alpha,
        Box? clip
    )
    {
        public void Put(int line, Written written, Writing writing, Color color, Color? lower, float drop)
        {
            if (writing.Patch is not { } patch)
                return;
            var start = Vector2.Transform(label.Lines[line].Start - new Vector2(0, drop * label.ShownSize), toWindow);
            if (isSharp)
                start = Place.Round(start);
            float stretch = label.ShownSize * scale / written.Size;
            var (right, down) = (place.Right / place.Width * stretch, place.Down / place.Height * stretch);
            var box = new Place(
                start + writing.Offset.X * right + writing.Offset.Y * down,
                right * patch.Area.Width,
                down * patch.Area.Height
            );

            var ink = Ink(color, alpha);
            if (lower is null)
            {
                Band(patch, box, 0, 1, ink, ink);
                return;
            }
            // The colour changes from the head of a capital to its foot.
            var foot = Ink(lower.Value, alpha);
            float height = patch.Area.Height,
                baseline = -writing.Offset.Y / height,
                head = MathF.Max(0, baseline - CapitalsHeight * written.Size / height);
            Band(patch, box, 0, head, ink, ink);
            Band(patch, box, head, baseline, ink, foot);
            Band(patch, box, baseline, 1, foot, foot);
        }

        private void Band(Patch patch, Place box, float from, float to, Gpu.Color upper, Gpu.Color lower)
        {
            var (area, whole) = (patch.Area, new Vector2(patch.Texture.Width, patch.Texture.Height));
            float top = area.Y + from * area.Height,
                bottom = area.Y + to * area.Height;
            batch.Add(
                patch.Texture,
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
