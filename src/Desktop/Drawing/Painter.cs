using System.Numerics;
using Gemvault.Engine;
using Microsoft.Xna.Framework.Graphics;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

/// <summary>Renders a node tree.</summary>
public sealed partial class Painter : IDisposable
{
    private const float HoverGrowth = 12;
    private const float SmallButtonWidth = 170;

    private readonly DrawList drawList = new();
    private readonly Batch batch;
    private readonly Atlas atlas;
    private readonly PictureCache pictures;
    private readonly Dictionary<Font, TextRasterizer> textRasterizers = [];
    private Log? log;
    private Matrix3x2 toPixels;
    private Matrix3x2 toWindow;
    private float pixelsPerUnit;
    private Box window;

    public Painter(GraphicsDevice device, PictureCache pictures)
    {
        this.pictures = pictures;
        batch = new Batch(device);
        atlas = new Atlas(device);
    }

    /// <summary>The clear colour.</summary>
    public Gpu.Color ClearColor { get; init; } = Gpu.Color.Black;

    /// <summary>What pictures and text take up on the graphics card.</summary>
    public long TextureBytes => atlas.Textures.Sum(texture => (long)texture.Width * texture.Height * sizeof(uint));

    /// <summary>
    /// Draws a frame, waiting up to <paramref name="timeout"/> for newly shown pictures. Slower ones appear in a later frame.
    /// </summary>
    public void Draw(Stage stage, TimeSpan timeout)
    {
        log = stage.Log;
        Draw(stage.Root, stage.Screen, timeout);
    }

    /// <summary>Draws a tree that need not belong to a stage.</summary>
    public void Draw(Node root, Screen screen, TimeSpan timeout)
    {
        pixelsPerUnit = screen.PixelsPerUnit;
        toPixels = Matrix3x2.CreateScale(pixelsPerUnit, -pixelsPerUnit) * Matrix3x2.CreateTranslation(screen.Window / 2);
        window = new Box(Vector2.Zero, screen.Window);
        atlas.NextFrame();
        pictures.NextFrame(atlas, pixelsPerUnit);
        var items = drawList.Collect(root);
        FillBatch(items, screen);
        bool hasNewLines = UploadNewLines();
        if (pictures.WaitForMissing(atlas, timeout) || hasNewLines)
            FillBatch(items, screen);
        batch.Flush(ClearColor);
    }

    /// <summary>Blocks until all requested pictures are rasterized.</summary>
    public void WaitForPictures() => pictures.WaitForAll(atlas);

    /// <summary>Takes the pictures of an unloaded bundle off the graphics card.</summary>
    public void Free(AssetBundle bundle) => pictures.Free(bundle, atlas);

    public void Dispose()
    {
        batch.Dispose();
        atlas.Dispose();
        foreach (var rasterizer in textRasterizers.Values)
            rasterizer.Dispose();
    }

    private void FillBatch(IReadOnlyList<DrawItem> items, Screen screen)
    {
        batch.Clear((int)screen.Window.X, (int)screen.Window.Y);
        OpacityGroup? group = null;
        Node? ground = null;
        toWindow = toPixels;
        bool isInGroup = false;
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            if (item.OpacityGroup?.Node != group?.Node)
            {
                if (isInGroup)
                    batch.EndGroup(group!.Value.Alpha);
                group = item.OpacityGroup;
                isInGroup = group is not null && batch.BeginGroup();
            }
            if (item.TilingRoot != ground)
            {
                ground = item.TilingRoot;
                toWindow = ground is null ? toPixels : FitTiles(ground);
            }
            var clip = ToWindow(item.Clip);
            var unswollen = toWindow;
            if (item.LitRoot is { } lit)
                toWindow = Swell(lit) * toWindow;
            Draw(item.Node, isInGroup ? item.Alpha / group!.Value.Alpha : item.Alpha, clip, item.LitRoot?.HoverLight ?? 0);
            toWindow = unswollen;
        }
        if (isInGroup)
            batch.EndGroup(group!.Value.Alpha);
        toWindow = toPixels;
        DrawSides(items, screen);
    }

    /// <summary>Enlarges a node under the mouse a little, because light alone does not show on a white icon.</summary>
    private static Matrix3x2 Swell(Node lit)
    {
        float growth = HoverGrowth / MathF.Max(lit.Width, SmallButtonWidth);
        return Matrix3x2.CreateScale(1 + growth * lit.HoverLight, lit.ToWorld(lit.Bounds.Center));
    }

    /// <summary>The window transform for nodes on a tile grid, adjusted so that a tile is a whole number of pixels wide.</summary>
    private Matrix3x2 FitTiles(Node ground)
    {
        toWindow = toPixels;
        var state = StateOf(ground, out _);
        var tiling = ground.Tiling!.Value;
        var world = ground.World * toPixels;
        float width = tiling.Size * Math2D.ScaleOf(world).X;
        if (width < 4 || MathF.Abs(world.M12) > 1e-3f)
            return toPixels;
        var corner = Vector2.Transform(tiling.Corner, world);
        return toPixels
            * Matrix3x2.CreateTranslation(-corner)
            * Matrix3x2.CreateScale(MathF.Round(width) / width)
            * Matrix3x2.CreateTranslation(state.IsStill ? ScreenRect.Round(corner) : corner);
    }

    private void Draw(Node node, float alpha, Box? clip, float light)
    {
        if (node is Sprite { Picture: not null } sprite)
            Draw(sprite, alpha, clip, light);
        else if (node is Label { Text.Length: > 0 } label)
            Draw(label, alpha, clip);
        else if (node is Particles { Alive.Length: > 0 } cloud)
            Draw(cloud, alpha, clip);
    }

    private AtlasRegion? Find(Picture picture, Vector2 size, Vector2 restingSize, bool isStill, bool isInView = true)
    {
        var found = pictures.Find(picture, size, restingSize, isStill, isInView);
        if (found is not null)
            found.LastUsedFrame = atlas.Frame;
        return found;
    }

    private Box? ToWindow(Box? clip)
    {
        if (clip is not { } box)
            return null;
        box = box.Transform(toWindow);
        return new Box(ScreenRect.Round(box.Min), ScreenRect.Round(box.Max));
    }

    private static Gpu.Color Premultiply(Color color, float alpha, bool adds = false)
    {
        alpha *= color.A;
        return new Gpu.Color(color.R * alpha, color.G * alpha, color.B * alpha, adds ? 0 : alpha);
    }

    /// <summary>Returns a node's state, updated with its rectangle in this frame.</summary>
    private NodeState StateOf(Node node, out ScreenRect rect)
    {
        if (node.RenderCache is not NodeState state)
        {
            state = new NodeState(RestingScaleOf(node));
            node.RenderCache = state;
        }
        if (state.Frame != atlas.Frame)
            state.Update(ScreenRect.Of(node.Bounds, node.World * toWindow), atlas.Frame);
        rect = state.Rect;
        return state;
    }

    private static float RestingScaleOf(Node? node) =>
        node is null ? 1 : (node.IsMiniature ? node.Scale.X : 1) * RestingScaleOf(node.Parent);

    /// <summary>Per-node render state: the last rectangle, to detect motion, and a label's cached lines.</summary>
    private sealed class NodeState(float restingScale)
    {
        public readonly float RestingScale = restingScale;
        public ScreenRect Rect;
        public long Frame;
        public bool IsShapeStill;
        public bool IsStill;
        public readonly List<CachedLine> Lines = [];

        public void Update(ScreenRect rect, long frame)
        {
            IsShapeStill = rect.Right == Rect.Right && rect.Down == Rect.Down;
            // The tolerance is tiny: a slow swing must not count as still at its turning point, or it would snap to a pixel and back.
            IsStill = IsShapeStill && Vector2.DistanceSquared(rect.Origin, Rect.Origin) < 1e-9f;
            Rect = rect;
            Frame = frame;
        }
    }
}
