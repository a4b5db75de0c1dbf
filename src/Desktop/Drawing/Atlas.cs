using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>All pixels on the graphics card: small pictures and words share sheets, big ones have textures of their own.</summary>
public sealed class Atlas(GraphicsDevice device) : IDisposable
{
    private const int SheetSize = 2048, BigArea = 512 * 512, BigHeight = 640;

    private readonly List<Sheet> sheets = [];

    /// <summary>White pixels for plain rectangles, on the given texture if it has any.</summary>
    public Patch White(Texture2D? beside)
    {
        foreach (var sheet in sheets)
            if (sheet.Texture == beside) return sheet.White;
        if (sheets.Count == 0) AddSheet();
        return sheets[0].White;
    }

    /// <summary>Brings pixels to the card. Those without a margin can be repeated, and stand alone.</summary>
    public Patch Put(Raster raster)
    {
        var (pixels, width, height, margin) = raster;
        if (margin == 0 || width * height > BigArea || height > BigHeight || width > SheetSize)
        {
            var texture = new Texture2D(device, width, height);
            texture.SetData(pixels, 0, width * height);
            return new Patch(texture, new Rectangle(margin, margin, width - 2 * margin, height - 2 * margin));
        }
        foreach (var sheet in sheets)
            if (sheet.Put(pixels, width, height) is { } patch) return patch;
        return AddSheet().Put(pixels, width, height)!;
    }

    public void Free(Patch patch)
    {
        if (patch.IsFree) return;
        if (sheets.Find(sheet => sheet.Texture == patch.Texture) is { } sheet)
        {
            sheet.Free(patch);
            return;
        }
        patch.IsFree = true;
        patch.Texture.Dispose();
    }

    public void Dispose()
    {
        foreach (var sheet in sheets) sheet.Dispose();
    }

    private Sheet AddSheet()
    {
        sheets.Add(new Sheet(device, SheetSize, SheetSize));
        return sheets[^1];
    }
}
