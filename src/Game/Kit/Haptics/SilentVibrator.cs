namespace Gemvault.Kit;

/// <summary>A vibrator that accepts everything and only remembers it.</summary>
public sealed class SilentVibrator : IVibrator
{
    public bool HasVibrator => true;
    public bool HasAmplitudeControl { get; set; } = true;
    public int ApiLevel { get; set; } = 29;

    /// <summary>The number of short vibrations so far.</summary>
    public int Ticks { get; private set; }

    /// <summary>True from the start of a repeating waveform until it is cancelled.</summary>
    public bool IsRunning { get; private set; }

    public (long Milliseconds, int? Amplitude) LastOneShot { get; private set; }
    public (long[] Pattern, int[]? Amplitudes) LastWaveform { get; private set; }
    public int LastEffect { get; private set; } = -1;

    public void OneShot(long milliseconds, int? amplitude)
    {
        LastOneShot = (milliseconds, amplitude);
        Ticks++;
    }

    public void Waveform(long[] pattern, int[]? amplitudes, int repeat)
    {
        LastWaveform = (pattern, amplitudes);
        IsRunning = repeat >= 0;
    }

    public void Predefined(int effectId)
    {
        LastEffect = effectId;
        Ticks++;
    }

    public void Cancel() => IsRunning = false;
}
