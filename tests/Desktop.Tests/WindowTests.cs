using Gemvault.App;
using SkiaSharp;

namespace Gemvault.Desktop.Tests;

[Trait("Speed", "Slow"), Collection(nameof(StudioThread))]
public sealed class WindowTests(StudioThread thread) : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("gemvault").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>The first level is won without a window, and once more, by the recording, in a real one: both must come to the same screen.</summary>
    [Fact]
    public void A_level_is_won_in_a_real_window()
    {
        using var expected = Win(out string recording);
        using var display = new Display();
        string picture = Path.Combine(folder, "end.png");
        Assert.Equal(0, display.Play(TimeSpan.FromMinutes(4), "--data", folder, "--replay", recording, "--picture", picture));
        using var seen = SKBitmap.Decode(picture);
        Assert.InRange(Difference(expected, seen), 0, 0.5);
    }

    private SKBitmap Win(out string recording)
    {
        var driver = new Driver(seed: 5);
        var stage = driver.Stage;
        var start = new RunStart
        {
            Seed = 5,
            Time = driver.Clock.UtcNow,
            Zone = driver.Clock.Zone.Id,
        };
        using (var recorder = new Recorder(stage, folder, start))
        {
            recorder.Note("Size 540 960");
            stage.Screen.Resize(540, 960);
            Boot.Start(stage);
            new LevelPlayer(driver) { IsGreedy = true }.PlayToEnd();
            driver.Seconds(1);
        }
        recording = Directory.GetFiles(folder, "*.run").Single();
        return thread.Run(studio => studio.Draw(stage));
    }

    /// <summary>How far two pictures differ on average, in steps of 255.</summary>
    private static double Difference(SKBitmap one, SKBitmap other)
    {
        Assert.Equal((one.Width, one.Height), (other.Width, other.Height));
        double sum = 0;
        for (int y = 0; y < one.Height; y++)
        for (int x = 0; x < one.Width; x++)
        {
            var (a, b) = (one.GetPixel(x, y), other.GetPixel(x, y));
            sum += Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
        }
        return sum / 3 / one.Width / one.Height;
    }
}
