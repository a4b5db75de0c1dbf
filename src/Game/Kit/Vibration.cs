// Stub: only counts the requests.

using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>
/// Haptic feedback, unless the player has switched it off. A desktop cannot vibrate, so requests are only recorded for tests.
/// </summary>
public sealed class Vibration
{
    /// <summary>Seconds of a long high-frequency vibration.</summary>
    public const float Long_HF_Time = 0.15f;

    /// <summary>Seconds of a short high-frequency vibration.</summary>
    public const float Short_HF_Time = 0.1f;

    private int ticks;
    private bool isRunning;

    private static Vibration Instance => Stage.Current.Get<Vibration>();

    /// <summary>The number of short vibrations so far.</summary>
    public static int Ticks => Instance.ticks;

    /// <summary>True from the start of a long vibration until it is cancelled.</summary>
    public static bool IsRunning => Instance.isRunning;

    public static void SimpleVibrate(bool ingame_Mode)
    {
        if (UserDataManager.VibrationOn)
            Instance.ticks++;
    }

    public static void SimpleLongVibrate(bool ingame_Mode, bool hf) => Instance.isRunning = UserDataManager.VibrationOn;

    public static void Cancel() => Instance.isRunning = false;
}
