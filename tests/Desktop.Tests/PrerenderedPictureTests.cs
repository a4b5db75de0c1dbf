/*
 * Compares each PNG in the art folder with a fresh rendering of the SVG of the same name beside
 * it, so a drawing changed without its picture is noticed.
 */
using SkiaSharp;
using Svg.Skia;

namespace Gemvault.Desktop.Tests;

public class PrerenderedPictureTests
{
    /// <summary>After changing such an SVG, regenerate its PNG with tools/ready.cs.</summary>
    [Fact]
    public void Prerendered_pictures_look_like_their_svg_files()
    {
        var files = Directory.GetFiles(Assets.Open().PathOf("art"), "*.png", SearchOption.AllDirectories);
        // Assert.All passes on an empty list, so a wrong folder would otherwise go unseen.
        Assert.NotEmpty(files);
        Assert.All(
            files,
            file =>
            {
                using var png = SKBitmap.Decode(file);
                using var svg = new SKSvg();
                // Takes over the size and pixel format of the PNG, and the SVG is drawn unscaled,
                // so both have to agree in size.
                using var drawn = new SKBitmap(png.Info);
                using var canvas = new SKCanvas(drawn);
                canvas.DrawPicture(svg.Load(Path.ChangeExtension(file, "svg")));
                for (int y = 0; y < png.Height; y += 7)
                for (int x = 0; x < png.Width; x += 7)
                    Assert.InRange(Math.Abs(png.GetPixel(x, y).Green - drawn.GetPixel(x, y).Green), 0, 3);
            }
        );
    }
}
