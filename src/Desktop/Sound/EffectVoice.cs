using System.Numerics;

namespace Gemvault.Desktop;

/// <summary>Plays a sound effect once or in a loop. One that is played once is dropped if it takes too long to load.</summary>
/// <param name="pitch">In octaves.</param>
public sealed class EffectVoice(Sound sound, float pitch, bool loops) : Voice(loops ? LoopFadeSeconds : FadeSeconds, fadesIn: false)
{
    private const float FadeSeconds = 0.02f;
    private const float LoopFadeSeconds = 0.13f;
    private const int LongestWait = Mixer.Rate / 5;

    private readonly double speed = Math.Pow(2, pitch);
    private double position;
    private int waitedFrames;

    protected override Vector2 NextFrame()
    {
        if (sound.Samples is not { Length: > 0 } samples)
        {
            waitedFrames++;
            if (!loops && waitedFrames > LongestWait)
                Stop();
            return Vector2.Zero;
        }
        if (loops && position >= samples.Length)
            position %= samples.Length;
        int index = (int)position;
        if (index >= samples.Length)
        {
            Stop();
            return Vector2.Zero;
        }
        float sample = float.Lerp(samples[index], samples[(index + 1) % samples.Length], (float)(position - index));
        position += speed;
        return new Vector2(sample);
    }
}

/// <summary>A sound effect's file, and its mono samples once the <see cref="SoundLoader"/> has decoded them.</summary>
public sealed class Sound(string file)
{
    private volatile short[]? samples;

    public string File => file;

    public short[]? Samples
    {
        get => samples;
        set => samples = value;
    }
}
