using System.Numerics;
using Gemvault.Engine;
using Microsoft.Xna.Framework.Graphics;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

/// <summary>Draws what stands on a stage.</summary>
public sealed partial class Painter(GraphicsDevice device, Assets assets) : IDisposable
{
    private readonly DrawList drawList = new();
    private readonly Batch batch = new(device);
    private readonly Atlas atlas = new(device);
    private readonly Pictures pictures = new(assets);
    private readonly Letters letters = new();
    private Log log = null!;
    private Matrix3x2 toWindow;
    private float pixelsPerUnit;

    public void Draw(Stage stage)
    {
        log = stage.Log;
        pixelsPerUnit = stage.Screen.PixelsPerUnit;
        toWindow = Matrix3x2.CreateScale(pixelsPerUnit, -pixelsPerUnit) * Matrix3x2.CreateTranslation(stage.Screen.Window / 2);
        var items = drawList.Collect(stage.Root);
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            if (item.Node is Sprite { Picture: not null } sprite) Draw(sprite, item.Alpha, ToWindow(item.Clip));
            else if (item.Node is Label { Text.Length: > 0 } label) Draw(label, item.Alpha, ToWindow(item.Clip));
            else if (item.Node is Particles { Living.Length: > 0 } cloud) Draw(cloud, item.Alpha, ToWindow(item.Clip));
        }
        batch.Flush();
    }

    public void Dispose()
    {
        batch.Dispose();
        atlas.Dispose();
        letters.Dispose();
    }

    private Box? ToWindow(Box? clip)
    {
        if (clip is not { } box) return null;
        box = box.Transform(toWindow);
        return new Box(Place.Round(box.Min), Place.Round(box.Max));
    }

    private static Gpu.Color Ink(Color color, float alpha, bool adds = false)
    {
        alpha *= color.A;
        return new Gpu.Color(color.R * alpha, color.G * alpha, color.B * alpha, adds ? 0 : alpha);
    }

    /// <summary>Remembers where a node was, to know what stands still.</summary>
    private sealed class Trace
    {
        public Place Place;
        public bool IsShapeStill, IsStill;
        public Writing?[] Fills = [], Outlines = [];
        public string Text = "";

        public void Follow(Place place)
        {
            IsShapeStill = place.Right == Place.Right && place.Down == Place.Down;
            IsStill = IsShapeStill && Vector2.DistanceSquared(place.Origin, Place.Origin) < 1e-6f;
            Place = place;
        }
    }

    private Trace Follow(Node node, out Place place)
    {
        place = Place.Of(node.Bounds, node.World * toWindow);
        if (node.Drawn is not Trace trace) node.Drawn = trace = new Trace();
        trace.Follow(place);
        return trace;
    }
}
