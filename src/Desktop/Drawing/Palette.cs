using System.Numerics;

namespace Gemvault.Desktop;

/// <summary>Finds the colours that a picture is remembered by.</summary>
public static class Palette
{
    public const int Bands = 4;

    private const int Width = 36;
    private const int Height = 64;

    /// <summary>
    /// The colour of each horizontal band, from the top. Vivid pixels count far more than pale ones, because a plain mean is grey.
    /// </summary>
    public static Vector3[] Of(Picture picture)
    {
        using var raster = picture.Draw(Width, Height);
        var sums = new Vector4[Bands];
        int count = raster.Width * raster.Height;
        for (int i = 0; i < count; i++)
        {
            uint pixel = raster.Pixels[i];
            var color = new Vector3((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16)) / byte.MaxValue;
            float chroma = MathF.Max(color.X, MathF.Max(color.Y, color.Z)) - MathF.Min(color.X, MathF.Min(color.Y, color.Z));
            sums[i * Bands / count] += new Vector4(color, 1) * (MathF.Pow(chroma, 4) + 1e-5f);
        }
        return [.. sums.Select(sum => sum.AsVector3() / sum.W)];
    }
}
