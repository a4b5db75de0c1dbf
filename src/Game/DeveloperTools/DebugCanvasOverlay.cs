using static Gemvault.Editor.EditorTheme;

namespace Gemvault.DeveloperTools;

/// <summary>Shows the frame rate and the last frame's time, over everything else.</summary>
public sealed class DebugCanvasOverlay : Node
{
    private const int _cacheNumbersAmount = 300;
    private const int _averageFromAmount = 30;

    /// <summary>The weight of the newest frame in the smoothed frame time.</summary>
    private const double Smoothing = 0.2;

    private readonly string[] CachedNumberStrings = [.. Enumerable.Range(0, _cacheNumbersAmount).Select(number => $"{number}")];
    private readonly int[] _frameRateSamples = new int[_averageFromAmount];
    private readonly Label fpsText = Text("0 FPS", 24);
    private readonly Label ftText = Text("0 ms", 24);
    private double? smoothedSeconds;
    private int _averageCounter;

    public DebugCanvasOverlay()
    {
        Stage.Current.Set(this);
        Layer = Engine.Layer.GuideLayer;
        Order = int.MaxValue;
        Anchor = new(0.5f, 1);
        Pivot = new(0.5f, 1);
        Size = new(280, 34);
        Children.Add([Background(Ground), fpsText.CenterAt(70, 17), ftText.CenterAt(206, 17)]);
    }

    /// <summary>The window calls it for every frame that it draws, with the real time since the one before.</summary>
    public void OnFrame(double seconds)
    {
        smoothedSeconds = double.Lerp(smoothedSeconds ?? seconds, seconds, Smoothing);
        _frameRateSamples[_averageCounter] = (int)Math.Round(1 / smoothedSeconds.Value);
        _averageCounter = (_averageCounter + 1) % _averageFromAmount;
        int average = (int)Math.Round(_frameRateSamples.Average());
        string rate = average switch
        {
            < 0 => "< 0",
            < _cacheNumbersAmount => CachedNumberStrings[average],
            _ => $"> {_cacheNumbersAmount}",
        };
        fpsText.Text = $"{rate} FPS";
        ftText.Text = FormattableString.Invariant($"{Math.Round(seconds, 4) * 1000:0.#} ms");
    }
}
