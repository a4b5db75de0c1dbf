using System.Numerics;

namespace Gemvault.Desktop;

/// <summary>
/// Keeps the mix under a ceiling. It delays the sound by 3 ms, so that it can turn down smoothly before a peak instead of clipping it.
/// </summary>
public sealed class Limiter
{
    /// <summary>-2 dBFS, which leaves room for the peaks between samples.</summary>
    public const float Ceiling = 0.79f;

    private const int LookAhead = 128;
    private const float ReleasePerFrame = 1 / (0.08f * Mixer.Rate);

    private readonly Vector2[] delayed = new Vector2[LookAhead];
    private int oldest;
    private float gain = 1;
    private float fallPerFrame;
    private float target = 1;
    private int heldFrames;

    public void Apply(Span<Vector2> frames)
    {
        foreach (ref var frame in frames)
        {
            Follow(MathF.Max(MathF.Abs(frame.X), MathF.Abs(frame.Y)));
            (frame, delayed[oldest]) = (delayed[oldest] * gain, frame);
            oldest = (oldest + 1) % LookAhead;
        }
    }

    /// <summary>Moves the gain so that it is low enough when this peak leaves the delay.</summary>
    private void Follow(float peak)
    {
        if (heldFrames > 0)
            heldFrames--;
        else
            target = MathF.Min(1, target * (1 + ReleasePerFrame));
        if (peak * target > Ceiling)
        {
            target = Ceiling / peak;
            fallPerFrame = MathF.Max(fallPerFrame, (gain - target) / LookAhead);
        }
        // A peak just under the ceiling holds the gain too, or the release would lift it over.
        if (peak * target > Ceiling * 0.9f)
            heldFrames = LookAhead;
        gain = MathF.Max(target, gain - fallPerFrame);
        if (gain == target)
            fallPerFrame = 0;
    }
}
