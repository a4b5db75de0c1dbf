using System.Globalization;
using Gemvault.Player;

namespace Gemvault.Kit;

// The general operations, fitted to what the device's vibrator can do.
public sealed partial class Vibration
{
    private const int MaxAmplitude = 255;
    private const int AmplitudeApiLevel = 26;
    private const int PredefinedApiLevel = 29;

    /// <summary>What the platform calls its default amplitude.</summary>
    private const int DEFAULT_AMPLITUDE = -1;

    private IVibrator? vibrator;
    private int defaultAmplitude = MaxAmplitude;

    private static bool HasEffects => GetApiLevel() >= AmplitudeApiLevel;

    public static void Initialize()
    {
        if (Instance.vibrator is not null)
            return;
        Instance.vibrator = Stage.Current.Find<IVibrator>();
        if (HasEffects)
            Instance.defaultAmplitude = Math.Clamp(DEFAULT_AMPLITUDE, 1, MaxAmplitude);
    }

    public static bool HasVibrator() => Instance.vibrator is { HasVibrator: true };

    public static bool HasAmplitudeControl() => HasEffects && Instance.vibrator is { HasVibrator: true, HasAmplitudeControl: true };

    public static int GetApiLevel() => Instance.vibrator?.ApiLevel ?? 1;

    public static int GetDefaultAmplitude() => Instance.defaultAmplitude;

    /// <summary>Parses milliseconds that are separated by commas.</summary>
    public static long[] ParsePattern(string pattern) =>
        [.. pattern.Split(',').Select(step => long.Parse(step, CultureInfo.InvariantCulture))];

    /// <summary>Vibrates once. A negative amplitude is the strongest, and 0 the default.</summary>
    public static void Vibrate(long milliseconds, int amplitude, bool cancel)
    {
        if (ReadyVibrator() is not { } device)
            return;
        if (cancel)
            Cancel();
        if (amplitude is < 0 or > MaxAmplitude || !HasAmplitudeControl())
            amplitude = MaxAmplitude;
        else if (amplitude == 0)
            amplitude = Instance.defaultAmplitude;
        device.OneShot(milliseconds, HasEffects ? amplitude : null);
    }

    /// <summary>Plays a waveform. A negative amplitude is the weakest; amplitudes that don't match the pattern are dropped.</summary>
    public static void Vibrate(long[] pattern, int[]? amplitudes, int repeat, bool cancel)
    {
        if (ReadyVibrator() is not { } device)
            return;
        if (cancel)
            Cancel();
        bool usesAmplitudes = amplitudes?.Length == pattern.Length && HasAmplitudeControl();
        device.Waveform(
            pattern,
            usesAmplitudes ? Array.ConvertAll(amplitudes!, value => Math.Clamp(value, 1, MaxAmplitude)) : null,
            repeat
        );
    }

    public static void VibratePredefined(int effectId, bool cancel)
    {
        if (ReadyVibrator() is not { } device)
            return;
        if (device.ApiLevel < PredefinedApiLevel)
        {
            Warn("This system is too old for predefined vibrations.");
            return;
        }
        if (cancel)
            Cancel();
        device.Predefined(effectId);
    }

    /// <summary>Stops a running vibration, even if the player has switched vibration off.</summary>
    public static void Cancel()
    {
        if (HasVibrator())
            Instance.vibrator!.Cancel();
    }

    /// <summary>The vibrator, if there is one and the player wants it.</summary>
    private static IVibrator? ReadyVibrator()
    {
        if (!UserDataManager.VibrationOn)
            return null;
        Initialize();
        if (HasVibrator())
            return Instance.vibrator;
        Warn("There is no vibrator.");
        return null;
    }

    private static void Warn(string text)
    {
        if (Instance.LogLevel != logLevel.Disabled)
            Stage.Current.Log.Warning(text);
    }
}
