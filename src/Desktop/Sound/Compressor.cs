using System.Numerics;

namespace Gemvault.Desktop;

/// <summary>Turns the effects down while many sound for a long time, as in the payout. It is too slow to touch a single match.</summary>
public sealed class Compressor
{
    /// <summary>-21.5 dBFS, as mean power.</summary>
    private const float Threshold = 0.007f;

    /// <summary>Of every dB above the threshold, this part is taken off.</summary>
    private const float Strength = 0.8f;
    private const float AveragingPerFrame = 1 / (0.6f * Mixer.Rate);

    private float power;

    public void Apply(Span<Vector2> frames)
    {
        foreach (ref var frame in frames)
        {
            power += (frame.LengthSquared() / 2 - power) * AveragingPerFrame;
            if (power > Threshold)
                frame *= MathF.Pow(Threshold / power, Strength / 2);
        }
    }
}
