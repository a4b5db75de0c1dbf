using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop.Tests;

[Collection(nameof(StudioThread))]
public class PainterTests(StudioThread thread)
{
    private const int Width = 270;
    private const int Height = 480;
    private const int Rows = 12;

    [Fact]
    public void The_first_frame_lacks_no_picture_and_no_text()
    {
        var driver = new Driver();
        driver.Stage.Screen.Resize(Width, Height);
        for (int row = 0; row < Rows; row++)
        {
            float y = Screen.ReferenceHeight * (0.5f - (row + 0.5f) / Rows);
            driver.Stage.Root.Children.Add([
                new Sprite($"props/dice_{row % 6 + 1}") { Position = new(-270, y), Size = new(100, 100) },
                new Label { Text = $"Row {row}", Position = new(270, y) },
            ]);
        }

        uint[] pixels = thread.Run(studio => DrawOnce(studio.Device, driver.Stage));

        var drawnHalfRows = pixels.Index().Where(pixel => pixel.Item != pixels[0]).Select(pixel => HalfRowOf(pixel.Index));
        Assert.Equal(2 * Rows, drawnHalfRows.Distinct().Count());

        static (int, bool) HalfRowOf(int index) => (index / Width * Rows / Height, index % Width < Width / 2);
    }

    private static uint[] DrawOnce(GraphicsDevice device, Stage stage)
    {
        using var pictures = new PictureCache(stage.Platform.Assets);
        using var painter = new Painter(device, pictures);
        using var target = new RenderTarget2D(device, Width, Height);
        device.SetRenderTarget(target);
        painter.Draw(stage, TimeSpan.FromMinutes(1));
        device.SetRenderTarget(null);
        var pixels = new uint[Width * Height];
        target.GetData(pixels);
        return pixels;
    }
}
