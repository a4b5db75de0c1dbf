using Gemvault.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Gemvault.Desktop;

/// <summary>One picture file and the sizes in which it lies on the graphics card.</summary>
public sealed class Picture(PictureInfo info, SKPicture drawing)
{
    private readonly List<Patch> patches = [];

    public PictureInfo Info => info;
    public Patch? Tile { get; private set; }

    /// <summary>The patch that shows it in a size: the very one, or the best to stretch.</summary>
    public Patch? Find(int width, int height, bool exactly)
    {
        Patch? best = null;
        foreach (var patch in patches)
        {
            if (patch.Area.Width == width && patch.Area.Height == height) return patch;
            if (exactly || patch.Area.Width < 0.8f * width || patch.Area.Height < 0.8f * height) continue;
            if (best is null || patch.Area.Width < best.Area.Width) best = patch;
        }
        return best;
    }

    public Patch Make(Atlas atlas, int width, int height)
    {
        var patch = atlas.Put(Draw(width, height, true));
        patches.Add(patch);
        return patch;
    }

    /// <summary>A texture of its own, without a margin, that can be repeated.</summary>
    public Patch MakeTile(Atlas atlas, int width, int height) => Tile = atlas.Put(Draw(width, height, false));

    private Raster Draw(int width, int height, bool withMargin) => Raster.Draw(width, height, canvas =>
    {
        canvas.Scale(width / info.Size.X, height / info.Size.Y);
        canvas.DrawPicture(drawing);
    }, withMargin);
}

/// <summary>The pictures of assets/art by name.</summary>
public sealed class Pictures(Assets assets)
{
    private readonly Dictionary<string, Picture?> pictures = [];

    /// <summary>Null when there is no such picture, or when it can't be read.</summary>
    public Picture? Get(string name)
    {
        if (pictures.TryGetValue(name, out var picture)) return picture;
        return pictures[name] = Load(name);
    }

    private Picture? Load(string name)
    {
        if (assets.Picture(name) is not { } info) return null;
        var svg = new SKSvg();
        return svg.Load(assets.PathOf($"art/{name}.svg")) is { } drawing ? new Picture(info, drawing) : null;
    }
}
