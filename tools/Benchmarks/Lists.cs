/*
 * Sends a fixed script of 240 input events to a ranking list, once with the wheel and once with a
 * dragging pointer, and prints the slowest step, the slowest drawing and how far the list got. The
 * outer method binds one small render target, and its local function plays the script in several
 * rounds. Both arrays keep the smallest time per frame number over the rounds, so the printed
 * figure is the largest of these minima.
 */
using Gemvault.Gallery;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Benchmarks;

/// <summary>Measures the slowest frame while the leaderboard's 100 rows are scrolled from top to bottom.</summary>
public static class Lists
{
    // A small window makes this measure CPU time.
    private const int Width = 270;
    private const int Height = 480;
    private const int Rounds = 4;
    private const int Frames = 240;

    public static void Measure(Studio studio)
    {
        using var target = new RenderTarget2D(studio.Device, Width, Height);
        studio.Device.SetRenderTarget(target);
        Console.WriteLine("The slowest frame of 100 rows:  step    drawing   scrolled");
        Measure("by the wheel", frame => frame % 2 == 0 ? new(InputKind.Wheel, new(0, -1)) : new(InputKind.Move, default));
        Measure("by dragging", Drag);

        void Measure(string name, Func<int, InputEvent> inputAt)
        {
            // Starting at the largest double lets the first round replace each entry.
            double[] steps = [.. Enumerable.Repeat(double.MaxValue, Frames)];
            double[] drawings = [.. steps];
            float scrolled = 0;
            // The best of several identical rounds filters out other load on the machine.
            for (int round = 0; round < Rounds; round++)
            {
                // A new world for each round gives frame i the same state every time; otherwise
                // the minimum would compare unlike frames.
                var driver = new Driver();
                driver.Stage.Screen.Resize(Width, Height);
                Testing.Samples.Ranking.World(driver);
                driver.Stage.Input.Send(new InputEvent(InputKind.Move, default));
                // This drawing is not timed, so the work of a first drawing stays out of frame 0.
                studio.Painter.Draw(driver.Stage, TimeSpan.FromSeconds(9));
                for (int i = 0; i < Frames; i++)
                {
                    driver.Stage.Input.Send(inputAt(i));
                    steps[i] = Math.Min(steps[i], Cost.OnThread(() => driver.Step()));
                    drawings[i] = Math.Min(drawings[i], Cost.OnThread(() => studio.Painter.Draw(driver.Stage, TimeSpan.Zero)));
                }
                scrolled = driver.Stage.Root.Find<Events.RankingList>()!.Rows.Progress;
            }
            Console.WriteLine($"{name, -26} {steps.Max(), 7:0.00} ms {drawings.Max(), 7:0.00} ms {scrolled, 8:0 %}");
        }
    }

    /// <summary>A quick stroke upwards every twelve frames.</summary>
    private static InputEvent Drag(int frame)
    {
        // Step 0 presses at y = -450, each frame moves 90 on, and step 11 releases at 540; 240
        // frames make 20 strokes.
        int step = frame % 12;
        var kind = step switch
        {
            0 => InputKind.Down,
            11 => InputKind.Up,
            _ => InputKind.Move,
        };
        return new(kind, new(-100, step * 90 - 450));
    }
}
