using System.Numerics;
using Gemvault.Engine;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

public partial class Painter
{
    private const float ShadeAlpha = 0.45f, ShadeDrop = 0.07f, CapitalsHeight = 0.72f;

    private void Draw(Label label, float alpha, Box? clip)
    {
        var trace = Follow(label, out var place);
        float scale = place.Width / MathF.Max(1e-3f, label.Width), size = label.ShownSize * scale;
        if (size < 1) return;
        Write(label, trace, size);

        var style = label.Style;
        if (style.Outline is { } outline)
        {
            if (style.HasShade) Put(trace.Outlines, outline.Fade(ShadeAlpha), null, ShadeDrop);
            Put(trace.Outlines, outline, null, 0);
        }
        Put(trace.Fills, style.Fill, style.Lower, 0);

        void Put(Writing?[] lines, Color color, Color? lower, float drop)
        {
            var world = label.World * toWindow;
            for (int i = 0; i < lines.Length; i++)
            {
                if (lines[i] is not { } writing) continue;
                var start = Vector2.Transform(label.Lines[i].Start - new Vector2(0, drop * label.ShownSize), world);
                if (trace.IsStill && place.IsUpright) start = Place.Round(start);
                var (right, down) = (place.Right / place.Width, place.Down / place.Height);
                float stretch = size / writing.Size;
                var area = writing.Patch.Area;
                var corner = start + (writing.Offset.X * right + writing.Offset.Y * down) * stretch;
                var box = new Place(corner, right * area.Width * stretch, down * area.Height * stretch);
                Lay(writing, box, color, lower);
            }
        }

        void Lay(Writing writing, Place box, Color color, Color? lower)
        {
            var ink = Ink(color, alpha);
            if (lower is null)
            {
                Band(writing.Patch, box, 0, 1, ink, ink);
                return;
            }
            var foot = Ink(lower.Value, alpha);
            float height = writing.Patch.Area.Height, baseline = -writing.Offset.Y / height, head = baseline - CapitalsHeight * writing.Size / height;
            Band(writing.Patch, box, 0, head, ink, ink);
            Band(writing.Patch, box, head, baseline, ink, foot);
            Band(writing.Patch, box, baseline, 1, foot, foot);
        }

        void Band(Patch patch, Place box, float from, float to, Gpu.Color upper, Gpu.Color lower)
        {
            var (area, whole) = (patch.Area, new Vector2(patch.Texture.Width, patch.Texture.Height));
            float top = area.Y + from * area.Height, bottom = area.Y + to * area.Height;
            batch.Add(patch.Texture, Blend.Normal, clip,
                new Corner(box.At(0, from), new Vector2(area.Left, top) / whole, upper), new Corner(box.At(1, from), new Vector2(area.Right, top) / whole, upper),
                new Corner(box.At(1, to), new Vector2(area.Right, bottom) / whole, lower), new Corner(box.At(0, to), new Vector2(area.Left, bottom) / whole, lower));
        }
    }

    /// <summary>Brings the label's lines to the card, in the size in which they are shown.</summary>
    private void Write(Label label, Trace trace, float size)
    {
        float known = trace.Fills.FirstOrDefault(line => line is not null)?.Size ?? 0;
        bool fits = known == size || !trace.IsShapeStill && known >= size * 0.8f;
        if (trace.Text == label.Text && fits) return;
        if (!trace.IsShapeStill) size = MathF.Max(size, label.ShownSize * pixelsPerUnit);
        foreach (var old in trace.Fills.Concat(trace.Outlines))
            if (old is not null) atlas.Free(old.Patch);
        trace.Text = label.Text;
        trace.Fills = [.. label.Lines.Select(line => letters.Write(atlas, line.Text, size, 0))];
        trace.Outlines = label.Style.Outline is null ? [] : [.. label.Lines.Select(line => letters.Write(atlas, line.Text, size, label.Style.OutlineWidth))];
    }
}
