using System.Diagnostics;
using Gemvault.Gallery;
using Microsoft.Xna.Framework.Graphics;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Benchmarks;

/// <summary>Measures drawing a level, compared with a plain <see cref="SpriteBatch"/> drawing the same rectangles.</summary>
public static class Frames
{
    public static void MeasureAll(Studio studio)
    {
        const int width = 1080;
        const int height = 1920;
        const int rounds = 30;
        const int frames = 20;

        var driver = new Driver();
        driver.Stage.Screen.Resize(width, height);
        Show.All.First(show => show.Name == "levels-start").Build(driver);
        using var target = new RenderTarget2D(studio.Device, width, height);
        studio.Device.SetRenderTarget(target);

        var rectangles = new DrawList()
            .Collect(driver.Stage.Root)
            .Select(item => item.Node)
            .SelectMany(node => Enumerable.Repeat(node, QuadCount(node)))
            .Select(node => node.Bounds.Transform(node.World))
            .Select(box => new Gpu.Rectangle(
                (int)(box.Min.X + width / 2f),
                (int)(height / 2f - box.Max.Y),
                (int)box.Size.X,
                (int)box.Size.Y
            ))
            .ToArray();
        using var plain = new Texture2D(studio.Device, 128, 128);
        plain.SetData(Enumerable.Repeat(uint.MaxValue / 2, 128 * 128).ToArray());
        using var spriteBatch = new SpriteBatch(studio.Device);

        var pixel = new uint[1];
        double step = double.MaxValue;
        for (int round = 0; round < rounds; round++)
            step = Math.Min(step, Measure(() => driver.Step()));
        double painted = double.MaxValue;
        double bare = double.MaxValue;
        // Alternating, so that both see the same machine load.
        for (int round = 0; round < rounds; round++)
        {
            painted = Math.Min(painted, Measure(() => studio.Painter.Draw(driver.Stage, TimeSpan.FromSeconds(9))));
            bare = Math.Min(bare, Measure(DrawBare));
        }
        long stepGarbage = Garbage(() => driver.Step());
        long drawGarbage = Garbage(() => studio.Painter.Draw(driver.Stage, TimeSpan.Zero));

        Console.WriteLine($"A level, {rectangles.Length} sprites at {width} x {height}:");
        Console.WriteLine($"  step     {step, 7:0.000} ms");
        Console.WriteLine($"  drawing  {painted, 7:0.000} ms, {painted / bare:0.00} times the bare sprite batch ({bare:0.000} ms)");
        Console.WriteLine($"  garbage  {stepGarbage} bytes a step, {drawGarbage} bytes a drawing");

        long Garbage(Action action)
        {
            long least = long.MaxValue;
            for (int round = 0; round < 5; round++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                for (int i = 0; i < frames; i++)
                    action();
                least = Math.Min(least, (GC.GetAllocatedBytesForCurrentThread() - before) / frames);
            }
            return least;
        }

        void DrawBare()
        {
            spriteBatch.Begin();
            foreach (var rectangle in rectangles)
                spriteBatch.Draw(plain, rectangle, Gpu.Color.White);
            spriteBatch.End();
        }

        double Measure(Action action)
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < frames; i++)
                action();
            // Reading a pixel waits until everything is drawn.
            target.GetData(0, new Gpu.Rectangle(0, 0, 1, 1), pixel, 0, 1);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;
        }
    }

    /// <summary>An outlined label is drawn three times: shadow, outline and fill.</summary>
    private static int QuadCount(Node node) =>
        node switch
        {
            Sprite { Picture: not null } => 1,
            Label label => label.Style.Outline is null ? 1 : 3,
            _ => 0,
        };
}
