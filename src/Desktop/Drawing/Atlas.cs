using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>A rectangle of pixels on a texture.</summary>
public sealed class Patch(Texture2D texture, Rectangle area)
{
    public Texture2D Texture => texture;
    public Rectangle Area => area;

    /// <summary>The frame in which it was last seen.</summary>
    public long Seen { get; set; }
    public bool IsFree { get; set; }
}

/// <summary>
/// All pixels on the graphics card: small pictures and words share sheets, big ones have textures of their own.
/// What has not been seen for a while makes room for others.
/// </summary>
public sealed class Atlas(GraphicsDevice device) : IDisposable
{
    private const int SheetWidth = 4096, SheetHeight = 2048, BigArea = 512 * 512, BigHeight = 640;
    private const int SheetFrames = 1800, TextureFrames = 600;

    private readonly List<Sheet> sheets = [];
    private readonly List<Patch> onSheets = [], alone = [];

    /// <summary>The number of the running frame.</summary>
    public long Frame { get; private set; }

    public void NextFrame()
    {
        Frame++;
        for (int i = alone.Count - 1; i >= 0; i--)
            if (Frame - alone[i].Seen > TextureFrames) Free(alone[i]);
    }

    /// <summary>White pixels for plain rectangles, on the given texture if it has any.</summary>
    public Patch White(Texture2D? beside)
    {
        foreach (var sheet in sheets)
            if (sheet.Texture == beside) return sheet.White;
        if (sheets.Count == 0) sheets.Add(new Sheet(device, SheetWidth, SheetHeight));
        return sheets[0].White;
    }

    /// <summary>Brings pixels to the card. Those without a margin can be repeated, and stand alone.</summary>
    public Patch Put(Raster raster)
    {
        var (pixels, width, height, margin) = raster;
        var patch = margin == 0 || width * height > BigArea || height > BigHeight || width > SheetWidth ? PutAlone(raster) : PutOnSheet(pixels, width, height);
        raster.Return();
        patch.Seen = Frame;
        return patch;
    }

    public void Free(Patch patch)
    {
        if (patch.IsFree) return;
        patch.IsFree = true;
        if (alone.Remove(patch))
        {
            patch.Texture.Dispose();
            return;
        }
        onSheets.Remove(patch);
        sheets.Find(sheet => sheet.Texture == patch.Texture)!.Free(patch.Area);
    }

    public void Dispose()
    {
        foreach (var sheet in sheets) sheet.Dispose();
        foreach (var patch in alone) patch.Texture.Dispose();
    }

    private Patch PutAlone(Raster raster)
    {
        var (pixels, width, height, margin) = raster;
        var texture = new Texture2D(device, width, height);
        texture.SetData(pixels, 0, width * height);
        alone.Add(new Patch(texture, new Rectangle(margin, margin, width - 2 * margin, height - 2 * margin)));
        return alone[^1];
    }

    private Patch PutOnSheet(uint[] pixels, int width, int height)
    {
        var patch = TryPut();
        if (patch is null)
        {
            for (int i = onSheets.Count - 1; i >= 0; i--)
                if (Frame - onSheets[i].Seen > SheetFrames) Free(onSheets[i]);
            patch = TryPut();
        }
        if (patch is null)
        {
            sheets.Add(new Sheet(device, SheetWidth, SheetHeight));
            patch = TryPut()!;
        }
        onSheets.Add(patch);
        return patch;

        Patch? TryPut()
        {
            foreach (var sheet in sheets)
                if (sheet.Put(pixels, width, height) is { } put) return put;
            return null;
        }
    }
}
