using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Finds pictures in the size in which they are shown, and has them drawn where that size is missing.</summary>
public sealed class Pictures(Assets assets, Atlas atlas) : IDisposable
{
    private const int GreatestSide = 4000;

    private readonly Dictionary<(string Name, bool Repeats), Picture?> pictures = [];
    private readonly Workshop workshop = new();

    /// <summary>True when something could not be shown at all, because it is still being drawn.</summary>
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
    public Patch? Find(Picture picture, System.Numerics.Vector2 size, System.Numerics.Vector2 restingSize, bool isStill)
    {
        var (width, height) = Whole(size);
        var found = picture.Find(width, height, out bool isExact);
        if (!isExact && (isStill || found is null || found.Area.Width < 0.8f * width))
        {
            if (!isStill && restingSize.X >= 0.8f * size.X) (width, height) = Whole(restingSize);
            if (picture.Expect(width, height))
            {
                Coming++;
                workshop.Add(new Order(picture, width, height));
            }
        }
        if (found is null) HasGaps |= picture.IsWhole;
        else found.Seen = atlas.Frame;
        return found;
    }

    /// <summary>Brings finished pictures to the card, waiting for the first of them as long as told.</summary>
    public bool Receive(TimeSpan patience)
    {
        HasGaps = false;
        bool hasAny = false;
        while (workshop.TryTake(hasAny ? TimeSpan.Zero : patience, out var done))
        {
            done.Order.Picture.Receive(done.Order, done.Raster is { } raster ? atlas.Put(raster) : null);
            Coming--;
            hasAny = true;
        }
        return hasAny;
    }

    public void Dispose() => workshop.Dispose();

    private static (int, int) Whole(System.Numerics.Vector2 size) =>
        (Math.Clamp((int)MathF.Round(size.X), 1, GreatestSide), Math.Clamp((int)MathF.Round(size.Y), 1, GreatestSide));
}
