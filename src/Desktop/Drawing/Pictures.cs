using System.Numerics;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Finds pictures in the size in which they are shown, and has them drawn where that size is missing.</summary>
public sealed class Pictures(Assets assets) : IDisposable
{
    private const int GreatestSide = 4000, GreatestInMotion = 1024, BigArea = 512 * 512, SketchScale = 6;

    private readonly Dictionary<(string Name, bool Repeats), Picture?> pictures = [];
    private readonly Workshop workshop = new();
    private long frame;

    /// <summary>True when something is to be seen for the first time and is still being drawn. Nothing is waited for twice.</summary>
    public bool HasGaps { get; private set; }

    /// <summary>How many pictures are still being drawn.</summary>
    public int Coming { get; private set; }

    /// <summary>A picture by name; null when there is none. One that is to be repeated is kept apart.</summary>
    public Picture? Get(string name, bool repeats = false)
    {
        if (pictures.TryGetValue((name, repeats), out var picture)) return picture;
        return pictures[(name, repeats)] = assets.Picture(name) is { } info ? new Picture(assets.PathOf($"art/{name}.svg"), info, repeats) : null;
    }

    /// <summary>
    /// The best there is for a size. What stands still gets its very own size soon;
    /// what grows or shrinks gets the size in which it will probably come to rest.
    /// </summary>
    public Patch? Find(Picture picture, Vector2 size, Vector2 restingSize, bool isStill)
    {
        // A flash that is blown up far beyond its usual size is not looked at closely.
        if (!isStill && restingSize.X < 0.8f * size.X) size *= MathF.Min(1, GreatestInMotion / MathF.Max(size.X, size.Y));
        var (width, height) = Whole(size);
        var found = picture.Find(width, height, out bool isExact);
        if (!isExact && (isStill || found is null || found.Area.Width < 0.8f * width))
        {
            if (!isStill && restingSize.X >= 0.8f * size.X) (width, height) = Whole(restingSize);
            // A whole background takes a while. A quick small one stands in for it.
            if (found is null && width * height > BigArea) Draw(picture, width / SketchScale, height / SketchScale);
            Draw(picture, width, height);
        }
        if (found is null) HasGaps |= picture.IsWhole && picture.MissedSince(frame) == frame;
        return found;
    }

    /// <summary>Has a picture drawn that will soon be seen.</summary>
    public void Prepare(string name, Vector2 size)
    {
        var (width, height) = Whole(size);
        if (Get(name) is { } picture) Draw(picture, width, height);
    }

    /// <summary>Has the small pictures of a folder drawn as soon as there is time, so that none is missing in the moment in which it is needed.</summary>
    public void PrepareAll(string folder, float pixelsPerUnit)
    {
        foreach (string name in assets.List($"art/{folder}"))
        {
            if (Get($"{folder}/{name}") is not { } picture) continue;
            var (width, height) = Whole(picture.Info.Size * pixelsPerUnit);
            if (width * height > BigArea) continue;
            Coming++;
            workshop.Add(new Order(picture, width, height), isUrgent: false);
        }
    }

    public void NextFrame() => frame++;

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

    private void Draw(Picture picture, int width, int height)
    {
        if (!picture.Expect(width, height)) return;
        Coming++;
        workshop.Add(new Order(picture, width, height));
    }

    private static (int, int) Whole(Vector2 size) =>
        (Math.Clamp((int)MathF.Round(size.X), 1, GreatestSide), Math.Clamp((int)MathF.Round(size.Y), 1, GreatestSide));
}
