using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Blend = Gemvault.Engine.Blend;
using Gpu = Microsoft.Xna.Framework;
using GpuBlend = Microsoft.Xna.Framework.Graphics.Blend;

namespace Gemvault.Desktop;

/// <summary>A corner of something drawn: its place in pixels, its place on the texture from 0 to 1, and its colour.</summary>
public readonly record struct Corner(Vector2 Place, Vector2 Texture, Gpu.Color Color);

/// <summary>Gathers the quads of a frame and draws neighbours of one texture and blending together.</summary>
public sealed class Batch(GraphicsDevice device) : IDisposable
{
    private const int QuadsPerCall = 8192,
        MostVeils = 8;

    // Colours are premultiplied, so that adding is plain mixing with no opacity of its own.
    private readonly BlendState plain = BlendState.AlphaBlend;
    private readonly BlendState screen = new()
    {
        ColorSourceBlend = GpuBlend.One,
        ColorDestinationBlend = GpuBlend.InverseSourceColor,
        AlphaSourceBlend = GpuBlend.Zero,
        AlphaDestinationBlend = GpuBlend.One,
    };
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
    private readonly List<Corner> polygon = [],
        cut = [];
    private VertexPositionColorTexture[] vertices = new VertexPositionColorTexture[4096];
    private readonly List<RenderTarget2D> veils = [];
    private int width,
        height;
    private int count,
        veil,
        veilCount,
        veilStart;

    private readonly record struct Run(Texture2D Texture, BlendState Blend, bool Repeats, int Veil, int First);

    /// <summary>The texture of the last quad.</summary>
    public Texture2D? Texture => runs.Count > 0 ? runs[^1].Texture : null;

    /// <summary>Adds a quad, given around its edge. What lies outside the clip is cut off.</summary>
    public void Add(
        Texture2D texture,
        Blend blend,
        Engine.Box? clip,
        in Corner a,
        in Corner b,
        in Corner c,
        in Corner d,
        bool repeats = false
    )
    {
        Begin(
            texture,
            blend switch
            {
                Blend.Screen => screen,
                Blend.Multiply => multiply,
                _ => plain,
            },
            repeats
        );
        if (clip is not { } box || box.Contains(a.Place) && box.Contains(b.Place) && box.Contains(c.Place) && box.Contains(d.Place))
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
        for (int i = 1; i + 1 < polygon.Count; i += 2)
            Put(polygon[0], polygon[i], polygon[i + 1], polygon[Math.Min(i + 2, polygon.Count - 1)]);
    }

    /// <summary>Gathers what follows into a picture of its own, that is then seen through as a whole; false when there are too many of them.</summary>
    public bool BeginVeil()
    {
        if (veilCount == MostVeils)
            return false;
        if (veilCount == veils.Count)
            veils.Add(new RenderTarget2D(device, width, height));
        (veil, veilStart) = (++veilCount, count);
        return true;
    }

    public void EndVeil(float alpha)
    {
        var texture = veils[veil - 1];
        var (min, max) = (new Vector2(width, height), Vector2.Zero);
        for (int i = veilStart; i < count; i++)
        {
            var place = new Vector2(vertices[i].Position.X, vertices[i].Position.Y);
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }
        (min, max) = (Vector2.Max(min, Vector2.Zero), Vector2.Min(max, new Vector2(width, height)));
        veil = 0;
        if (min.X >= max.X || min.Y >= max.Y)
            return;
        var ink = new Gpu.Color(alpha, alpha, alpha, alpha);
        Add(texture, Blend.Normal, null, At(min), At(max with { Y = min.Y }), At(max), At(min with { Y = max.Y }));

        Corner At(Vector2 place) => new(place, place / new Vector2(width, height), ink);
    }

    /// <summary>Draws everything gathered on a ground, and begins anew.</summary>
    public void Flush(Gpu.Color ground)
    {
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        if (veilCount > 0)
        {
            var window = device.GetRenderTargets();
            for (int i = 1; i <= veilCount; i++)
            {
                device.SetRenderTarget(veils[i - 1]);
                Draw(i, Gpu.Color.Transparent);
            }
            device.SetRenderTargets(window.Length > 0 ? window : null);
        }
        Draw(0, ground);
        Clear(width, height);
    }

    /// <summary>Begins anew, for a window of this size.</summary>
    public void Clear(int width, int height)
    {
        if ((width, height) != (this.width, this.height))
        {
            foreach (var old in veils)
                old.Dispose();
            veils.Clear();
        }
        (this.width, this.height) = (width, height);
        runs.Clear();
        count = veil = veilCount = 0;
    }

    public void Dispose()
    {
        foreach (var texture in veils)
            texture.Dispose();
        effect.Dispose();
    }

    private void Begin(Texture2D texture, BlendState blend, bool repeats)
    {
        if (
            runs.Count > 0
            && runs[^1] is var last
            && last.Texture == texture
            && last.Blend == blend
            && last.Repeats == repeats
            && last.Veil == veil
        )
            return;
        if (runs.Count > 0 && runs[^1].First == count)
            runs.RemoveAt(runs.Count - 1);
        runs.Add(new Run(texture, blend, repeats, veil, count));
    }

    private void Draw(int veil, Gpu.Color ground)
    {
        device.Clear(ground);
        for (int i = 0; i < runs.Count; i++)
            if (runs[i].Veil == veil)
                Draw(runs[i], i + 1 < runs.Count ? runs[i + 1].First : count);
    }

    private void Draw(Run run, int end)
    {
        device.BlendState = run.Blend;
        device.SamplerStates[0] = run.Repeats ? SamplerState.LinearWrap : SamplerState.LinearClamp;
        effect.CurrentTechnique.Passes[0].Apply();
        device.Textures[0] = run.Texture;
        for (int first = run.First; first < end; first += QuadsPerCall * 4)
        {
            int quads = Math.Min(QuadsPerCall, (end - first) / 4);
            device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, vertices, first, quads * 4, indices, 0, quads * 2);
        }
    }

    private void Put(in Corner a, in Corner b, in Corner c, in Corner d)
    {
        if (count + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        vertices[count++] = Vertex(a);
        vertices[count++] = Vertex(b);
        vertices[count++] = Vertex(c);
        vertices[count++] = Vertex(d);
    }

    private static VertexPositionColorTexture Vertex(in Corner corner) =>
        new(new Gpu.Vector3(corner.Place.X, corner.Place.Y, 0), corner.Color, new Gpu.Vector2(corner.Texture.X, corner.Texture.Y));

    /// <summary>Keeps the part of the polygon that lies on one side of a level or upright line.</summary>
    private void Cut(int axis, float line, int side)
    {
        cut.Clear();
        for (int i = 0; i < polygon.Count; i++)
        {
            var (from, to) = (polygon[i], polygon[(i + 1) % polygon.Count]);
            float before = (from.Place[axis] - line) * side,
                after = (to.Place[axis] - line) * side;
            if (before >= 0)
                cut.Add(from);
            if (before >= 0 == after >= 0)
                continue;
            float t = before / (before - after);
            cut.Add(
                new Corner(
                    Vector2.Lerp(from.Place, to.Place, t),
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
        var numbers = new short[QuadsPerCall * 6];
        for (int quad = 0; quad < QuadsPerCall; quad++)
        for (int i = 0; i < 6; i++)
            numbers[quad * 6 + i] = (short)(quad * 4 + (i < 3 ? i : (i - 1) % 4));
        return numbers;
    }
}
