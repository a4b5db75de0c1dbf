namespace Gemvault.Kit;

/// <summary>The device's vibrator, registered with <see cref="Stage.Set{T}"/>.</summary>
public interface IVibrator
{
    bool HasVibrator { get; }
    bool HasAmplitudeControl { get; }
    int ApiLevel { get; }

    /// <summary>Vibrates once. An amplitude of null asks for the plain call of old systems.</summary>
    void OneShot(long milliseconds, int? amplitude);

    /// <summary>Plays steps of milliseconds, and repeats from the given index unless that is -1.</summary>
    void Waveform(long[] pattern, int[]? amplitudes, int repeat);

    void Predefined(int effectId);

    void Cancel();
}
