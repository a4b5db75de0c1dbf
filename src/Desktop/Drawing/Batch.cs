/*
 * Gathers textured quads in the order they are added, clips them on the processor and draws them
 * in few calls. Add opens or continues a run through Begin, and Put appends corners to one vertex
 * array that the runs divide among themselves. Quads between BeginGroup and EndGroup are marked
 * for a render target, which EndGroup adds to the window as a single quad. Flush fills the
 * targets, then draws the window and empties the batch. Clear must set the window size before
 * groups are used, because at size zero EndGroup drops them.
 */
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Blend = Gemvault.Engine.Blend;
using Gpu = Microsoft.Xna.Framework;
using GpuBlend = Microsoft.Xna.Framework.Graphics.Blend;

namespace Gemvault.Desktop;

/// <summary>A quad's corner: position in pixels, texture coordinate from 0 to 1, and colour.</summary>
public readonly record struct Corner(Vector2 Position, Vector2 Texture, Gpu.Color Color);

/// <summary>Collects a frame's quads and draws consecutive ones with the same texture and blend state in one call.</summary>
public sealed class Batch(GraphicsDevice device) : IDisposable
{
    /// <summary>
    /// Four corners a quad make 32768 corners in a call, so the indices run from 0 to 32767, the
    /// largest short. A higher number would overflow them.
    /// </summary>
    private const int QuadsPerCall = 8192;
    private const int MaxGroups = 8;

    // Colours are premultiplied, so additive blending is alpha blending with an alpha of zero.
    private readonly BlendState plain = BlendState.AlphaBlend;
    /// <summary>
    /// Gives source + destination * (1 - source), so 0.5 over 0.4 becomes 0.7. The alpha factors
    /// leave the target's alpha as it was.
    /// </summary>
    private readonly BlendState screen = new()
    {
        ColorSourceBlend = GpuBlend.One,
        ColorDestinationBlend = GpuBlend.InverseSourceColor,
        AlphaSourceBlend = GpuBlend.Zero,
        AlphaDestinationBlend = GpuBlend.One,
    };
    /// <summary>
    /// Gives destination * (source + 1 - source alpha). A transparent premultiplied pixel is zero
    /// throughout and so leaves the destination unchanged.
    /// </summary>
    private readonly BlendState multiply = new()
    {
        ColorSourceBlend = GpuBlend.DestinationColor,
        ColorDestinationBlend = GpuBlend.InverseSourceAlpha,
        AlphaSourceBlend = GpuBlend.Zero,
        AlphaDestinationBlend = GpuBlend.One,
    };

    private readonly SpriteEffect effect = new(device);
    private readonly short[] indices = MakeIndices();
    private readonly List<Run> runs = [];
    private readonly List<Corner> polygon = [];
    private readonly List<Corner> cut = [];
    private VertexPositionColorTexture[] vertices = new VertexPositionColorTexture[4096];
    /// <summary>
    /// Each is as large as the window. They are kept from frame to frame until Clear gets another
    /// size.
    /// </summary>
    private readonly List<RenderTarget2D> groupTargets = [];

    /// <summary>Where this frame's groups lie, and on which target, counted from 1. The window is target 0.</summary>
    private readonly List<(Gpu.Rectangle Area, int Target)> groups = [];
    private int width;
    private int height;
    private int count;
    /// <summary>
    /// The group number that new runs get: 0 for the window, otherwise the place, counted from 1,
    /// that the open group will take in the list of groups.
    /// </summary>
    private int group;
    private int targetCount;
    private int groupStart;

    /// <summary>
    /// Quads with the same state, from corner First up to the First of the next run, or up to the
    /// corner count for the last run. Blend states compare by reference, so a new BlendState for
    /// each quad would split the runs.
    /// </summary>
    private readonly record struct Run(Texture2D Texture, BlendState Blend, bool Repeats, int Group, int First);

    /// <summary>The texture of the last quad.</summary>
    public Texture2D? Texture => runs.Count > 0 ? runs[^1].Texture : null;

    /// <summary>Adds a quad whose corners are given in order around it, clipped to <paramref name="clip"/>.</summary>
    public void Add(
        Texture2D texture,
        Blend blend,
        Engine.Box? clip,
        in Corner a,
        in Corner b,
        in Corner c,
        in Corner d,
        bool repeats = false,
        bool isOpaque = false
    )
    {
        var blendState = blend switch
        {
            Blend.Screen => screen,
            Blend.Multiply => multiply,
            _ => isOpaque ? BlendState.Opaque : plain,
        };
        // Comes before the clipping, so a quad that is cut away entirely may leave an empty run
        // behind. The next Begin continues or removes it.
        Begin(texture, blendState, repeats);
        if (
            clip is not { } box
            || box.Contains(a.Position) && box.Contains(b.Position) && box.Contains(c.Position) && box.Contains(d.Position)
        )
        {
            Put(a, b, c, d);
            return;
        }
        polygon.Clear();
        polygon.Add(a);
        polygon.Add(b);
        polygon.Add(c);
        polygon.Add(d);
        Cut(0, box.Min.X, 1);
        Cut(0, box.Max.X, -1);
        Cut(1, box.Min.Y, 1);
        Cut(1, box.Max.Y, -1);
        // Fans the polygon out from its first corner, two triangles to a quad. Four cuts can turn
        // a convex quad into 8 corners, which make three quads. With 5 corners the second quad is
        // 0, 3, 4, 4, and its last triangle has no area. An empty polygon adds nothing.
        for (int i = 1; i + 1 < polygon.Count; i += 2)
            Put(polygon[0], polygon[i], polygon[i + 1], polygon[Math.Min(i + 2, polygon.Count - 1)]);
    }

    /// <summary>
    /// Redirects the following quads to a render target that <see cref="EndGroup"/> blends as a whole; false when there are too many.
    /// </summary>
    public bool BeginGroup()
    {
        // On false nothing has changed: the following quads go straight to the window, and
        // EndGroup must not be called.
        if (groups.Count == MaxGroups)
            return false;
        // The list gets its entry only in EndGroup. So groups can't be nested, and an open one
        // must be ended before Flush looks up its target.
        group = groups.Count + 1;
        groupStart = count;
        return true;
    }

    public void EndGroup(float alpha)
    {
        // The bounds start inside out, so a group without corners fails the size test below and is
        // dropped.
        var (min, max) = (new Vector2(width, height), Vector2.Zero);
        for (int i = groupStart; i < count; i++)
        {
            var position = new Vector2(vertices[i].Position.X, vertices[i].Position.Y);
            (min, max) = (Vector2.Min(min, position), Vector2.Max(max, position));
        }
        (min, max) = (Vector2.Max(min, Vector2.Zero), Vector2.Min(max, new Vector2(width, height)));
        // Reset before Add, or the quad that shows the group would be drawn into the group itself.
        group = 0;
        if (min.X >= max.X || min.Y >= max.Y)
        {
            DropGroup();
            return;
        }
        var texture = PlaceGroup(min, max);
        // The target holds premultiplied colours, so fading scales all four channels alike.
        var color = new Gpu.Color(alpha, alpha, alpha, alpha);
        Add(texture, Blend.Normal, null, At(min), At(max with { Y = min.Y }), At(max), At(min with { Y = max.Y }));

        // The target has the window's size, so a pixel lies at the same place on both.
        Corner At(Vector2 position) => new(position, position / new Vector2(width, height), color);
    }

    /// <summary>Clears to the background colour, draws all quads and empties the batch.</summary>
    public void Flush(Gpu.Color background)
    {
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        if (targetCount > 0)
        {
            // The caller may be drawing to a render target of its own, which is set again after
            // the groups. An empty array stands for the back buffer, which is selected with null.
            var window = device.GetRenderTargets();
            for (int i = 1; i <= targetCount; i++)
            {
                device.SetRenderTarget(groupTargets[i - 1]);
                Draw(i, Gpu.Color.Transparent);
            }
            device.SetRenderTargets(window.Length > 0 ? window : null);
        }
        Draw(0, background);
        Clear(width, height);
    }

    /// <summary>Empties the batch and sets the window size.</summary>
    public void Clear(int width, int height)
    {
        if ((width, height) != (this.width, this.height))
        {
            foreach (var old in groupTargets)
                old.Dispose();
            groupTargets.Clear();
        }
        (this.width, this.height) = (width, height);
        runs.Clear();
        count = 0;
        group = 0;
        groups.Clear();
        targetCount = 0;
    }

    public void Dispose()
    {
        foreach (var texture in groupTargets)
            texture.Dispose();
        effect.Dispose();
    }

    /// <summary>Forgets the last group, which has nothing in the window, so that it uses up no target.</summary>
    private void DropGroup()
    {
        while (runs.Count > 0 && runs[^1].Group == groups.Count + 1)
            runs.RemoveAt(runs.Count - 1);
        // The next quads overwrite the group's corners, and the run before the group ends here
        // again.
        count = groupStart;
    }

    /// <summary>Groups that don't overlap share a target, because each takes as much memory as the window.</summary>
    private RenderTarget2D PlaceGroup(Vector2 min, Vector2 max)
    {
        // Keeps groups on one target apart, since their bounds are truncated to whole pixels and
        // linear sampling also reads the pixels beside an edge.
        const int gap = 2;
        var area = new Gpu.Rectangle((int)min.X, (int)min.Y, (int)(max.X - min.X), (int)(max.Y - min.Y));
        area.Inflate(gap, gap);
        // Goes one above the highest target among the groups it overlaps. If the second group
        // overlaps the first it gets 2, and a third that overlaps neither gets 1 again.
        int target = 1;
        foreach (var other in groups)
            if (other.Area.Intersects(area))
                target = Math.Max(target, other.Target + 1);
        groups.Add((area, target));
        targetCount = Math.Max(targetCount, target);
        // A new target number is at most one above the highest so far, so one more texture is
        // enough.
        if (targetCount > groupTargets.Count)
            groupTargets.Add(new RenderTarget2D(device, width, height));
        return groupTargets[target - 1];
    }

    private int TargetOf(Run run) => run.Group == 0 ? 0 : groups[run.Group - 1].Target;

    private void Begin(Texture2D texture, BlendState blend, bool repeats)
    {
        var run = new Run(texture, blend, repeats, group, count);
        if (runs.Count > 0 && runs[^1] with { First = count } == run)
            return;
        // The last run got no quads, so it is replaced.
        if (runs.Count > 0 && runs[^1].First == count)
            runs.RemoveAt(runs.Count - 1);
        runs.Add(run);
    }

    private void Draw(int target, Gpu.Color background)
    {
        device.Clear(background);
        // Applied once the target is set, because SpriteEffect derives its projection from pixels
        // from the current viewport.
        effect.CurrentTechnique.Passes[0].Apply();
        for (int i = 0; i < runs.Count; i++)
            if (TargetOf(runs[i]) == target)
                Draw(runs[i], i + 1 < runs.Count ? runs[i + 1].First : count);
    }

    private void Draw(Run run, int end)
    {
        device.BlendState = run.Blend;
        device.SamplerStates[0] = run.Repeats ? SamplerState.LinearWrap : SamplerState.LinearClamp;
        device.Textures[0] = run.Texture;
        // The indices count from the first corner of the call, so 10000 quads take one call of
        // 8192 and one of 1808.
        for (int first = run.First; first < end; first += QuadsPerCall * 4)
        {
            int quads = Math.Min(QuadsPerCall, (end - first) / 4);
            device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, vertices, first, quads * 4, indices, 0, quads * 2);
        }
    }

    private void Put(in Corner a, in Corner b, in Corner c, in Corner d)
    {
        // Both the length and the count are multiples of four, so one doubling makes enough room.
        if (count + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        vertices[count++] = Vertex(a);
        vertices[count++] = Vertex(b);
        vertices[count++] = Vertex(c);
        vertices[count++] = Vertex(d);
    }

    private static VertexPositionColorTexture Vertex(in Corner corner) =>
        new(new Gpu.Vector3(corner.Position.X, corner.Position.Y, 0), corner.Color, new Gpu.Vector2(corner.Texture.X, corner.Texture.Y));

    /// <summary>Clips the polygon to one side of a horizontal or vertical line.</summary>
    private void Cut(int axis, float line, int side)
    {
        // Side 1 keeps coordinates from the line upwards, and side -1 those up to the line.
        // Corners on the line are kept.
        cut.Clear();
        for (int i = 0; i < polygon.Count; i++)
        {
            var (from, to) = (polygon[i], polygon[(i + 1) % polygon.Count]);
            float before = (from.Position[axis] - line) * side;
            float after = (to.Position[axis] - line) * side;
            if (before >= 0)
                cut.Add(from);
            if ((before >= 0) == (after >= 0))
                continue;
            // The two distances differ in sign here, so the divisor is not zero. From 6 to 18 with
            // the line at 10 they are -4 and 8, so t is 1/3 and the new corner lies at 10.
            float t = before / (before - after);
            cut.Add(
                new Corner(
                    Vector2.Lerp(from.Position, to.Position, t),
                    Vector2.Lerp(from.Texture, to.Texture, t),
                    Gpu.Color.Lerp(from.Color, to.Color, t)
                )
            );
        }
        polygon.Clear();
        polygon.AddRange(cut);
    }

    private static short[] MakeIndices()
    {
        // Corners 0, 1, 2 and 2, 3, 0 form the two triangles of each quad.
        var numbers = new short[QuadsPerCall * 6];
        for (int quad = 0; quad < QuadsPerCall; quad++)
        for (int i = 0; i < 6; i++)
            numbers[quad * 6 + i] = (short)(quad * 4 + (i < 3 ? i : (i - 1) % 4));
        return numbers;
    }
}
