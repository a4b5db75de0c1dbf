using Gemvault.Gallery;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Benchmarks;

/// <summary>Measures the slowest frames of play: thirty powerups at once, and rainbow combinations.</summary>
public static class Blasts
{
    // A small window makes this measure CPU time; the GPU's load is given as overdraw, in screens.
    private const int Width = 135;
    private const int Height = 240;
    private const int Rounds = 4;
    private const int Frames = 150;

    public static void MeasureAll(Studio studio)
    {
        using var target = new RenderTarget2D(studio.Device, Width, Height);
        studio.Device.SetRenderTarget(target);
        Console.WriteLine("The slowest frame of:           step    drawing   painted area");
        Measure("thirty rockets and bombs", "-x|", SetOffThirty);
        Measure("thirty fly-bombs", "o", SetOffThirty);
        Measure("a rainbow with a bomb", "*x", Join);
        Measure("two rainbows", "**", Join);

        void Measure(string name, string powerups, Action<BoardFixture> start)
        {
            var (steps, drawings) = (new double[Frames], new double[Frames]);
            Array.Fill(steps, double.MaxValue);
            Array.Fill(drawings, double.MaxValue);
            float area = 0;
            // The best of several identical rounds filters out other load on the machine.
            for (int round = 0; round < Rounds; round++)
            {
                var driver = new Driver();
                driver.Stage.Screen.Resize(Width, Height);
                var board = new BoardFixture(Field(powerups), "RYBGP", driver: driver);
                driver.Seconds(1);
                start(board);
                for (int i = 0; i < Frames; i++)
                {
                    steps[i] = Math.Min(steps[i], Cost.OnThread(() => driver.Step()));
                    drawings[i] = Math.Min(drawings[i], Cost.OnThread(() => studio.Painter.Draw(driver.Stage, TimeSpan.Zero)));
                    if (round == 0)
                        area = Math.Max(area, AreaOf(driver.Stage));
                }
            }
            Console.WriteLine($"{name, -26} {steps.Max(), 7:0.00} ms {drawings.Max(), 7:0.00} ms {area, 6:0.0} screens");
        }
    }

    /// <summary>Overdraw: the total sprite area in screens.</summary>
    private static float AreaOf(Stage stage)
    {
        var screen = stage.Root.Bounds;
        return new DrawList()
                .Collect(stage.Root)
                .Select(item => item.Node)
                .OfType<Sprite>()
                .Where(sprite => sprite.Picture is not null)
                .Select(sprite => sprite.Bounds.Transform(sprite.World).Intersect(screen).Size)
                .Where(size => size.X > 0 && size.Y > 0)
                .Sum(size => size.X * size.Y) / (screen.Size.X * screen.Size.Y);
    }

    private static void SetOffThirty(BoardFixture board)
    {
        for (int i = 0; i < 30; i++)
            board.Board.QueueClick(new(i % 9, i / 9));
    }

    private static void Join(BoardFixture board) => board.Board.QueueSwap(new(0, 0), new(1, 0));

    /// <summary>A board without matches that starts with two powerups if the first is a rainbow, and otherwise with thirty.</summary>
    private static string Field(string powerups)
    {
        int count = powerups[0] == '*' ? 2 : 30;
        var rows = Enumerable.Range(0, 9).Select(y => string.Concat(Enumerable.Range(0, 9).Select(x => Cell(x, y))));
        return string.Join('\n', rows);

        char Cell(int x, int y) => y * 9 + x < count ? powerups[(y * 9 + x) % powerups.Length] : "RYBGP"[(x + 2 * y) % 5];
    }
}
