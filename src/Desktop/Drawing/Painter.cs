using System.Diagnostics;
using System.Numerics;
using Gemvault.Engine;
using Microsoft.Xna.Framework.Graphics;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

/// <summary>Draws what stands on a stage.</summary>
public sealed partial class Painter : IDisposable
{
    private readonly DrawList drawList = new();
    private readonly Batch batch;
    private readonly Atlas atlas;
    private readonly Pictures pictures;
    private readonly Letters letters = new();
    private Log? log;
    private Matrix3x2 toPixels,
        toWindow;
    private float pixelsPerUnit;

    public Painter(GraphicsDevice device, Pictures pictures)
    {
        this.pictures = pictures;
        batch = new Batch(device);
        atlas = new Atlas(device);
    }

    /// <summary>What is seen where nothing stands.</summary>
    public Gpu.Color Ground { get; init; } = Gpu.Color.Black;

    /// <summary>Draws a frame. It waits so long for pictures that are seen for the first time; after that they appear when they are ready.</summary>
    public void Draw(Stage stage, TimeSpan patience)
    {
        log = stage.Log;
        Draw(stage.Root, stage.Screen, patience);
    }

    /// <summary>Draws a tree, whether it stands on a stage or not.</summary>
    public void Draw(Node root, Screen screen, TimeSpan patience)
    {
        pixelsPerUnit = screen.PixelsPerUnit;
        toPixels = Matrix3x2.CreateScale(pixelsPerUnit, -pixelsPerUnit) * Matrix3x2.CreateTranslation(screen.Window / 2);
        atlas.NextFrame();
        pictures.NextFrame(atlas, pixelsPerUnit);
        pictures.Receive(atlas, TimeSpan.Zero);
        var items = drawList.Collect(root);
        long start = Stopwatch.GetTimestamp();
        Gather(items, screen);
        while (pictures.HasGaps && patience - Stopwatch.GetElapsedTime(start) is { Ticks: > 0 } left && pictures.Receive(atlas, left))
        {
            Gather(items, screen);
        }
        batch.Flush(Ground);
    }

    /// <summary>Waits until every picture that the last frame wanted is there.</summary>
    public void Finish()
    {
        while (pictures.Coming > 0)
            pictures.Receive(atlas, Timeout.InfiniteTimeSpan);
    }

    public void Dispose()
    {
        batch.Dispose();
        atlas.Dispose();
        letters.Dispose();
    }

    private void Gather(IReadOnlyList<DrawItem> items, Screen screen)
    {
        batch.Clear((int)screen.Window.X, (int)screen.Window.Y);
        OpacityGroup? veil = null;
        Node? ground = null;
        toWindow = toPixels;
        bool isVeiled = false;
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            if (item.OpacityGroup?.Node != veil?.Node)
            {
                if (isVeiled)
                    batch.EndVeil(veil!.Value.Alpha);
                veil = item.OpacityGroup;
                isVeiled = veil is not null && batch.BeginVeil();
            }
            if (item.Ground != ground)
            {
                ground = item.Ground;
                toWindow = ground is null ? toPixels : FitTiles(ground);
            }
            Draw(item.Node, isVeiled ? item.Alpha / veil!.Value.Alpha : item.Alpha, ToWindow(item.Clip));
        }
        if (isVeiled)
            batch.EndVeil(veil!.Value.Alpha);
        toWindow = toPixels;
        DrawSides(screen);
    }

    /// <summary>The way to the window for all that stands on tiles, changed by less than a pixel a tile.</summary>
    private Matrix3x2 FitTiles(Node ground)
    {
        toWindow = toPixels;
        var trace = Follow(ground, out _);
        var tiling = ground.Tiling!.Value;
        var world = ground.World * toPixels;
        float width = tiling.Size * Math2D.ScaleOf(world).X;
        if (width < 4 || MathF.Abs(world.M12) > 1e-3f)
            return toPixels;
        var corner = Vector2.Transform(tiling.Corner, world);
        return toPixels
            * Matrix3x2.CreateTranslation(-corner)
            * Matrix3x2.CreateScale(MathF.Round(width) / width)
            * Matrix3x2.CreateTranslation(trace.IsStill ? Place.Round(corner) : corner);
    }

    private void Draw(Node node, float alpha, Box? clip)
    {
        if (node is Sprite { Picture: not null } sprite)
            Draw(sprite, alpha, clip);
        else if (node is Label { Text.Length: > 0 } label)
            Draw(label, alpha, clip);
        else if (node is Particles { Living.Length: > 0 } cloud)
            Draw(cloud, alpha, clip);
    }

    private Patch? Find(Picture picture, Vector2 size, Vector2 restingSize, bool isStill)
    {
        var found = pictures.Find(picture, size, restingSize, isStill);
        if (found is not null)
            found.Seen = atlas.Frame;
        return found;
    }

    private Box? ToWindow(Box? clip)
    {
        if (clip is not { } box)
            return null;
        box = box.Transform(toWindow);
        return new Box(Place.Round(box.Min), Place.Round(box.Max));
    }

    private static Gpu.Color Ink(Color color, float alpha, bool adds = false)
    {
        alpha *= color.A;
        return new Gpu.Color(color.R * alpha, color.G * alpha, color.B * alpha, adds ? 0 : alpha);
    }

    /// <summary>What is remembered of a node, and where it is in this frame.</summary>
    private Trace Follow(Node node, out Place place)
    {
        if (node.Drawn is not Trace trace)
            node.Drawn = trace = new Trace();
        if (trace.Frame != atlas.Frame)
            trace.Follow(Place.Of(node.Bounds, node.World * toWindow), atlas.Frame);
        place = trace.Place;
        return trace;
    }

    /// <summary>Remembers where a node was, to know what stands still; and what a label has written.</summary>
    private sealed class Trace
    {
        public Place Place;
        public long Frame;
        public bool IsShapeStill,
            IsStill;
        public readonly List<Written> Lines = [];

        public void Follow(Place place, long frame)
        {
            IsShapeStill = place.Right == Place.Right && place.Down == Place.Down;
            // What turns round in a slow swing hardly moves, but is not at rest: it would jump to a whole pixel and back.
            IsStill = IsShapeStill && Vector2.DistanceSquared(place.Origin, Place.Origin) < 1e-9f;
            (Place, Frame) = (place, frame);
        }
    }
}
