/*
 * Guards the PNG files of the art folder against drifting from their SVG sources, by rendering
 * each source again and comparing samples.
 */
using SkiaSharp;
using Svg.Skia;

namespace Gemvault.Desktop.Tests;

public class ReadyPictureTests
{
    /// <summary>Who changes the drawing makes the picture anew with tools/ready.cs.</summary>
    [Fact]
    public void Ready_made_pictures_look_like_their_drawings()
    {
        var files = Directory.GetFiles(Assets.Open().PathOf("art"), "*.png", SearchOption.AllDirectories);
        // Makes the test fail when no picture is found, where the check below would pass with
        // nothing to do.
        Assert.NotEmpty(files);
        Assert.All(
            files,
            file =>
            {
                using var ready = SKBitmap.Decode(file);
                using var svg = new SKSvg();
                using var drawn = new SKBitmap(ready.Info);
                using var canvas = new SKCanvas(drawn);
                canvas.DrawPicture(svg.Load(Path.ChangeExtension(file, "svg")));
                // Samples every seventh pixel both ways and compares only green. A difference of
                // up to 3 in 255 is allowed, so small deviations in rendering do not count.
                for (int y = 0; y < ready.Height; y += 7)
                for (int x = 0; x < ready.Width; x += 7)
                    Assert.InRange(Math.Abs(ready.GetPixel(x, y).Green - drawn.GetPixel(x, y).Green), 0, 3);
            }
        );
    }
}
