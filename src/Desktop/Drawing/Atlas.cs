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

    /// <summary>It must be there at a moment's notice, however long it has not been seen.</summary>
    public bool IsReady { get; set; }
    public bool IsFree { get; set; }
}

/// <summary>
/// All pixels on the graphics card: small pictures and words share sheets, big ones have textures of their own.
/// What has not been seen for a while makes room for others.
/// </summary>
public sealed class Atlas(GraphicsDevice device) : IDisposable
{
    private const int SheetWidth = 2048,
        SheetHeight = 4096,
        BigArea = 512 * 512,
        BigHeight = 300;
    private const int TextureFrames = 600;

    /// <summary>What has not been seen for so many frames makes room for others; the shorter time counts only where the longer one does not help.</summary>
    private static readonly int[] sheetFrames = [1800, 300];

    private readonly List<AtlasPage> sheets = [];
    private readonly List<Patch> onSheets = [],
        alone = [];

    /// <summary>Whether something of this size shares a sheet with others. High ones would waste a whole shelf.</summary>
    public static bool IsSmall(int width, int height) => width * height <= BigArea && height <= BigHeight && width <= SheetWidth;

    /// <summary>The number of the running frame.</summary>
    public long Frame { get; private set; }

    /// <summary>How many sheets there are.</summary>
    public int Sheets => sheets.Count;

    public void NextFrame()
    {
        Frame++;
        for (int i = alone.Count - 1; i >= 0; i--)
            if (Frame - alone[i].Seen > TextureFrames)
                Free(alone[i]);
    }

    /// <summary>Begins anew with what was seen just now.</summary>
    public void Tidy()
    {
        const int justNow = 10;
        foreach (var patch in onSheets)
            patch.IsReady = false;
        FreeUnseen(justNow);
        for (int i = sheets.Count - 1; i > 0; i--)
        {
            if (onSheets.Exists(patch => patch.Texture == sheets[i].Texture))
                continue;
            sheets[i].Dispose();
            sheets.RemoveAt(i);
        }
    }

    /// <summary>White pixels for plain rectangles, on the given texture if it has any.</summary>
    public Patch White(Texture2D? beside)
    {
        foreach (var sheet in sheets)
            if (sheet.Texture == beside)
                return sheet.White;
        if (sheets.Count == 0)
            sheets.Add(new AtlasPage(device, SheetWidth, SheetHeight));
        return sheets[0].White;
    }

    /// <summary>Brings pixels to the card. Those without a margin can be repeated, and stand alone.</summary>
    public Patch Put(Raster raster)
    {
        var (pixels, width, height, margin) = raster;
        var patch = margin > 0 && IsSmall(width, height) ? PutOnSheet(pixels, width, height) : PutAlone(raster);
        raster.Return();
        patch.Seen = Frame;
        return patch;
    }

    public void Free(Patch patch)
    {
        if (patch.IsFree)
            return;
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
        foreach (var sheet in sheets)
            sheet.Dispose();
        foreach (var patch in alone)
            patch.Texture.Dispose();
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
        for (int i = 0; patch is null && i < sheetFrames.Length; i++)
        {
            FreeUnseen(sheetFrames[i]);
            patch = TryPut();
        }
        if (patch is null)
        {
            sheets.Add(new AtlasPage(device, SheetWidth, SheetHeight));
            patch = TryPut()!;
        }
        onSheets.Add(patch);
        return patch;

        Patch? TryPut()
        {
            foreach (var sheet in sheets)
                if (sheet.Put(pixels, width, height) is { } put)
                    return put;
            return null;
        }
    }

    private void FreeUnseen(int frames)
    {
        for (int i = onSheets.Count - 1; i >= 0; i--)
            if (!onSheets[i].IsReady && Frame - onSheets[i].Seen > frames)
                Free(onSheets[i]);
    }
}
