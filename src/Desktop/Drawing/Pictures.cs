using System.Numerics;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Finds pictures in the size in which they are shown, and has them drawn where that size is missing.</summary>
public sealed class Pictures(Assets assets) : IDisposable
{
    private const int GreatestSide = 4000,
        GreatestInMotion = 1024,
        BigArea = 512 * 512,
        SketchScale = 6,
        FramesToSettle = 30;

    private readonly Dictionary<(string Name, bool Repeats), Picture?> pictures = [];
    private readonly RasterWorkers workshop = new();
    private string[] ready = [];
    private float scale;
    private long frame,
        settled;

    /// <summary>True when something is to be seen for the first time and is still being drawn. Nothing is waited for twice.</summary>
    public bool HasGaps { get; private set; }

    /// <summary>How many pictures are still being drawn.</summary>
    public int Coming { get; private set; }

    /// <summary>A picture by name; null when there is none. One that is to be repeated is kept apart.</summary>
    public Picture? Get(string name, bool repeats = false)
    {
        if (pictures.TryGetValue((name, repeats), out var picture))
            return picture;
        return pictures[(name, repeats)] = assets.Picture(name) is { } info
            ? new Picture(assets.PathOf($"art/{name}.svg"), info, repeats, isSoft: name.StartsWith("fx/"))
            : null;
    }

    /// <summary>
    /// The best there is for a size. What stands still gets its very own size soon;
    /// what grows or shrinks gets the size in which it will probably come to rest.
    /// </summary>
    public Patch? Find(Picture picture, Vector2 size, Vector2 restingSize, bool isStill)
    {
        isStill &= !picture.IsSoft;
        // A flash that is blown up far beyond its usual size is not looked at closely.
        if (!isStill && restingSize.X < 0.8f * size.X)
            size *= MathF.Min(1, GreatestInMotion / MathF.Max(size.X, size.Y));
        var (width, height) = Whole(size);
        var found = picture.Find(width, height, out bool isExact);
        if (!isExact && (isStill || found is null || !IsEnough(new Vector2(found.Area.Width, found.Area.Height), size)))
        {
            if (!isStill)
                (width, height) = Whole(IsEnough(restingSize, size) ? restingSize : Outgrow(restingSize, size));
            // A whole background takes a while. A quick small one stands in for it.
            if (found is null && width * height > BigArea)
                Draw(picture, width / SketchScale, height / SketchScale);
            Draw(picture, width, height);
        }
        if (found is null)
            HasGaps |= picture.IsWhole && picture.MissedSince(frame) == frame;
        return found;
    }

    /// <summary>Has a picture drawn that will soon be seen.</summary>
    public void Prepare(string name, Vector2 size)
    {
        var (width, height) = Whole(size);
        if (Get(name) is { } picture)
            Draw(picture, width, height);
    }

    /// <summary>From now on the small pictures of these folders are drawn before they are needed, so that none is missing in its moment.</summary>
    public void KeepReady(string[] folders, float pixelsPerUnit)
    {
        (ready, scale) = (folders, pixelsPerUnit);
        foreach (string folder in folders)
            PrepareAll(folder);
    }

    /// <summary>Begins a frame. When the window has got another size, all pictures are soon needed in another size too.</summary>
    public void NextFrame(Atlas atlas, float pixelsPerUnit)
    {
        frame++;
        if (MathF.Abs(pixelsPerUnit - scale) > 1e-4f)
            (scale, settled) = (pixelsPerUnit, frame + FramesToSettle);
        if (frame != settled)
            return;
        atlas.Tidy();
        KeepReady(ready, scale);
    }

    /// <summary>Brings finished pictures to the card, waiting for the first of them as long as told.</summary>
    public bool Receive(Atlas atlas, TimeSpan patience)
    {
        HasGaps = false;
        bool hasAny = false;
        while (workshop.TryTake(hasAny ? TimeSpan.Zero : patience, out var done))
        {
            done.Order.Picture.Receive(done.Order, done.Raster, atlas);
            Coming--;
            hasAny = true;
        }
        return hasAny;
    }

    public void Dispose() => workshop.Dispose();

    private void PrepareAll(string folder)
    {
        foreach (string name in assets.List($"art/{folder}"))
        {
            if (Get($"{folder}/{name}") is not { } picture)
                continue;
            var (width, height) = Whole(picture.Info.Size * scale);
            if (!Atlas.IsSmall(width + 2 * AtlasPage.Margin, height + 2 * AtlasPage.Margin))
                continue;
            picture.KeepReady(width, height);
            Coming++;
            workshop.Add(new Order(picture, width, height), isUrgent: false);
        }
    }

    private void Draw(Picture picture, int width, int height)
    {
        if (!picture.Expect(width, height))
            return;
        Coming++;
        workshop.Add(new Order(picture, width, height));
    }

    /// <summary>Whatever grows beyond its resting size gets half as much again each time, and not another size in every frame.</summary>
    private static Vector2 Outgrow(Vector2 restingSize, Vector2 size)
    {
        float growth = MathF.Max(size.X / restingSize.X, size.Y / restingSize.Y);
        float more = MathF.Pow(1.5f, MathF.Ceiling(MathF.Log(growth, 1.5f))) / growth;
        return size * MathF.Max(1, MathF.Min(more, GreatestInMotion / MathF.Max(size.X, size.Y)));
    }

    /// <summary>Whether a picture of one size can be stretched to another without looking coarse.</summary>
    private static bool IsEnough(Vector2 size, Vector2 wanted) => size.X >= 0.8f * wanted.X && size.Y >= 0.8f * wanted.Y;

    private static (int, int) Whole(Vector2 size) =>
        (Math.Clamp((int)MathF.Round(size.X), 1, GreatestSide), Math.Clamp((int)MathF.Round(size.Y), 1, GreatestSide));
}
