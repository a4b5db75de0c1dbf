/*
 * Checks the painter by the pixels it produces. Each test builds a stage through a Driver, sizes
 * its screen and hands it to DrawOnce on the studio thread, which owns the graphics device.
 * DrawOnce renders a single frame into a texture of the window's size and returns its pixels row
 * by row, so the tests find a place by dividing the index by the width.
 */
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop.Tests;

[Collection(nameof(StudioThread))]
public class PainterTests(StudioThread thread)
{
    private const int Width = 270;
    private const int Height = 480;
    private const int Rows = 12;

    [DrawingFact]
    public void The_first_frame_lacks_no_picture_and_no_text()
    {
        var driver = new Driver();
        driver.Stage.Screen.Resize(Width, Height);
        for (int row = 0; row < Rows; row++)
        {
            // The centre of each row, from the top down: about 0.458 of the height for row 0 and
            // -0.458 for row 11.
            float y = Screen.ReferenceHeight * (0.5f - (row + 0.5f) / Rows);
            driver.Stage.Root.Children.Add([
                new Sprite($"props/dice_{row % 6 + 1}") { Position = new(-270, y), Size = new(100, 100) },
                new Label { Text = $"Row {row}", Position = new(270, y) },
            ]);
        }

        uint[] pixels = thread.Run(studio => DrawOnce(studio.Device, driver.Stage));

        // The first pixel serves as the background colour. Each of the 24 half rows needs a pixel
        // that differs from it, so a single missing picture or label fails the test.
        var drawnHalfRows = pixels.Index().Where(pixel => pixel.Item != pixels[0]).Select(pixel => HalfRowOf(pixel.Index));
        Assert.Equal(2 * Rows, drawnHalfRows.Distinct().Count());

        static (int, bool) HalfRowOf(int index) => (index / Width * Rows / Height, index % Width < Width / 2);
    }

    [DrawingFact]
    public void Fading_groups_show_through_each_other_only_where_they_overlap()
    {
        var driver = new Driver();
        driver.Stage.Screen.Resize(Width, Height);
        driver.Stage.Root.Children.Add([Group("#ff0000", -300), Group("#00ff00", 300), Group("#0000ff", -200)]);

        uint[] pixels = thread.Run(studio => DrawOnce(studio.Device, driver.Stage));

        // Alpha, blue, green and red, from left to right.
        uint[] expected = [0xff000000, 0xff000099, 0xff99003d, 0xff990000, 0xff009900];
        // Reads the middle line, where Distinct keeps the order of first appearance. An alpha of
        // 0.6 gives 0x99, and the red under the blue keeps 0.4 of that, 0x3d. The two squares of a
        // group lie on each other, and fading them separately would give a stronger colour than
        // 0x99.
        Assert.Equal(expected, pixels.Skip(Height / 2 * Width).Take(Width).Distinct());

        static Node Group(string color, float x) =>
            new()
            {
                X = x,
                Alpha = 0.6f,
                Children = { Square(color), Square(color) },
            };

        static Sprite Square(string color) => new("") { Size = new(200, 200), Tint = Color.Hex(color) };
    }

    [DrawingFact]
    public void A_shade_darkens_the_side_art_too_until_a_page_covers_it()
    {
        // A shade of 0.75 lets a quarter of the light through, and so do two of 0.5, as 0.5 times
        // 0.5 is 0.25. A page above the shade must bring back exactly the full brightness.
        double bright = SideBrightness(Page());
        Assert.Equal(0.25 * bright, SideBrightness(Page(), Shade(0.75f)), 0.03 * bright);
        Assert.Equal(0.25 * bright, SideBrightness(Page(), Shade(0.5f), Shade(0.5f)), 0.03 * bright);
        Assert.Equal(bright, SideBrightness(Page(), Shade(0.75f), Page()));

        static Sprite Page() => new("ui/ground_blue") { Fill = Vector2.Zero };

        static Sprite Shade(float alpha) =>
            new("")
            {
                Fill = Vector2.Zero,
                Tint = Color.Black,
                Alpha = alpha,
            };
    }

    /// <summary>The mean of all channels of the pixels left of the screen.</summary>
    private double SideBrightness(params Node[] nodes)
    {
        var driver = new Driver();
        driver.Stage.Screen.Resize(2 * Width, Height);
        driver.Stage.Root.Children.Add(nodes);
        uint[] pixels = thread.Run(studio => DrawOnce(studio.Device, driver.Stage));
        // Takes columns 0 to 66 of 540, well away from the screen in the middle. The three colour
        // channels are added up, so white counts 765, and the alpha in the top byte is left out.
        return pixels
            .Where((_, i) => i % (2 * Width) < Width / 4)
            .Average(pixel => (pixel & 255) + (pixel >> 8 & 255) + (pixel >> 16 & 255));
    }

    private static uint[] DrawOnce(GraphicsDevice device, Stage stage)
    {
        using var pictures = new PictureCache(stage.Platform.Assets);
        using var painter = new Painter(device, pictures);
        using var target = new RenderTarget2D(device, (int)stage.Screen.Window.X, (int)stage.Screen.Window.Y);
        // The target is removed again before GetData, so that drawing into it is finished when its
        // pixels are read.
        device.SetRenderTarget(target);
        painter.Draw(stage, TimeSpan.FromMinutes(1));
        device.SetRenderTarget(null);
        var pixels = new uint[target.Width * target.Height];
        target.GetData(pixels);
        return pixels;
    }
}
