/*
 * Measures three scenes at rest, one after the other: home, the event page with the most sprites
 * and the level with the most to draw. For each, Measure lets the scene settle, warms it up,
 * records the garbage of 600 frames, and times the step and the whole frame. CompareWithBareBatch
 * sets that frame against a SpriteBatch that draws the rectangles from Quads, so the ratio shows
 * what the engine adds to bare drawing. The results go to the console.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Microsoft.Xna.Framework.Graphics;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Benchmarks;

/// <summary>Measures frames at rest: their cost against a plain <see cref="SpriteBatch"/> with the same rectangles, and their garbage.</summary>
public static class Frames
{
    /// <summary>
    /// An odd number, so that the median is the middle value itself: index 61 / 2 = 30 of the
    /// sorted times.
    /// </summary>
    private const int Rounds = 61;
    /// <summary>
    /// The ten seconds named in the table's heading, at 60 frames a second.
    /// </summary>
    private const int RestingFrames = 600;

    public static void MeasureAll(LateGame game, IEnumerable<Pages.Opening> openings)
    {
        Console.WriteLine($"{"A frame at rest", -34} sprites    step  times the bare batch (at most 1.25), and the garbage of 10 s");
        Measure(game, "home");

        string page = openings.Where(opening => IsOfEvent(opening.Page)).MaxBy(opening => opening.Sprites)!.Page;
        PopupManager.Show(page);
        Measure(game, page);

        int level = BusiestLevel();
        // BusiestLevel has made a driver with a stage of its own, so the game's stage must become
        // the current one again before a level is entered.
        game.Driver.Stage.MakeCurrent();
        game.EnterLevel(level);
        Measure(game, $"level {level} of {HomePresser.LevelCount}");
        game.GoHome();
    }

    /// <summary>What a stage shows, as rectangles. An outlined label is drawn three times: shadow, outline and fill.</summary>
    public static IEnumerable<Box> Quads(Stage stage) =>
        from item in new DrawList().Collect(stage.Root)
        let box = item.Node.Bounds.Transform(item.Node.World)
        let shown = box.Intersect(item.Clip ?? stage.Root.Bounds)
        where shown.Size.X > 0 && shown.Size.Y > 0
        let count = item.Node switch
        {
            // Other nodes, and sprites without a picture, count as nothing. The three rectangles
            // of an outlined label are identical, each covering the visible part of its bounds.
            Sprite { Picture: not null } => 1,
            Label label => label.Style.Outline is null ? 1 : 3,
            _ => 0,
        }
        from quad in Enumerable.Repeat(shown, count)
        select quad;

    private static bool IsOfEvent(string page) => PopupPages.Instance.Make(page).GetType().Namespace == typeof(EventBase).Namespace;

    private static int BusiestLevel()
    {
        var driver = new Driver();
        return Enumerable
            .Range(1, HomePresser.LevelCount)
            .MaxBy(level =>
            {
                // One driver enters every level in turn. Five steps let the board appear before
                // its draw items are counted.
                LevelPlayer.Enter(driver, level);
                driver.Step(5);
                return new DrawList().Collect(driver.Stage.Root).Count;
            });
    }

    private static void Measure(LateGame game, string name)
    {
        game.Driver.Seconds(RestingFrame.SecondsToSettle);
        // An unmeasured run of the same length, so that one-time costs are paid before the garbage
        // is recorded. Pictures still being rasterized are waited for as well.
        for (int i = 0; i < RestingFrames; i++)
            game.Frame();
        game.Studio.Painter.WaitForPictures();
        var frames = RestingFrame.Measure(game.Driver, RestingFrames, game.Frame);
        double step = Enumerable.Range(0, Rounds).Select(_ => Cost.OnThread(() => game.Driver.Step())).Median();
        var (sprites, ratio) = CompareWithBareBatch(game);
        Console.WriteLine($"  {name, -32} {sprites, 7} {step, 4:0.00} ms {ratio, 5:0.00}");
        PrintGarbage("no text changes (0 bytes)", [.. frames.Where(frame => frame.NewTexts.Length == 0)]);
        PrintGarbage("a text changes", [.. frames.Where(frame => frame.NewTexts.Length > 0)]);
    }

    private static void PrintGarbage(string kind, RestingFrame[] frames) =>
        Console.WriteLine(
            $"    {kind, -30} {frames.Sum(frame => frame.Garbage), 7} bytes in {frames.Count(frame => frame.Garbage > 0)} of {frames.Length} frames"
        );

    private static (int Sprites, double Ratio) CompareWithBareBatch(LateGame game)
    {
        var device = game.Studio.Device;
        var stage = game.Driver.Stage;
        float scale = stage.Screen.PixelsPerUnit;
        // The stage has its origin in the middle and y pointing up, while pixels count down from
        // the top left. At a scale of 0.5, a box whose upper edge is at 100 starts 50 pixels above
        // the middle.
        var rectangles = Quads(stage)
            .Select(box => new Gpu.Rectangle(
                (int)(LateGame.Width / 2f + box.Min.X * scale),
                (int)(LateGame.Height / 2f - box.Max.Y * scale),
                (int)(box.Size.X * scale),
                (int)(box.Size.Y * scale)
            ))
            .ToArray();
        using var target = new RenderTarget2D(device, LateGame.Width, LateGame.Height);
        device.SetRenderTarget(target);
        using var plain = new Texture2D(device, 128, 128);
        // Each texel is 0x7FFFFFFF, white with an alpha of 127, so the rectangles are blended like
        // translucent sprites.
        plain.SetData(Enumerable.Repeat(uint.MaxValue / 2, 128 * 128).ToArray());
        using var spriteBatch = new SpriteBatch(device);
        var pixel = new uint[1];

        // Alternating, so that both see the same machine load.
        return (rectangles.Length, Enumerable.Range(0, Rounds).Select(_ => Time(PlayFrame) / Time(DrawBare)).Median());

        // The step is timed along with the drawing, so the ratio covers the whole frame and not
        // the painter alone.
        void PlayFrame()
        {
            stage.Step();
            game.Studio.Painter.Draw(stage, TimeSpan.Zero);
        }

        void DrawBare()
        {
            device.Clear(Gpu.Color.Black);
            spriteBatch.Begin();
            foreach (var rectangle in rectangles)
                spriteBatch.Draw(plain, rectangle, Gpu.Color.White);
            spriteBatch.End();
        }

        double Time(Action draw) =>
            Cost.OnAllThreads(() =>
            {
                draw();
                // Reading a pixel waits until everything is drawn.
                target.GetData(0, new Gpu.Rectangle(0, 0, 1, 1), pixel, 0, 1);
            });
    }
}
