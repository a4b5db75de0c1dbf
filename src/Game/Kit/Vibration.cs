// Stub: only counts the requests.

using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>
/// Short and long ticks in the player's hand, unless he has switched them off. This machine has nothing that could shake;
/// checks read what would.
/// </summary>
public sealed class Vibration
{
    /// <summary>Seconds of a long and a short high-frequency vibration.</summary>
    public const float Long_HF_Time = 0.15f,
        Short_HF_Time = 0.1f;

    private int ticks;
    private bool isRunning;

    private static Vibration Instance => Stage.Current.Get<Vibration>();

    /// <summary>The short ticks so far.</summary>
    public static int Ticks => Instance.ticks;

    /// <summary>True from the start of a long vibration until it is cancelled.</summary>
    public static bool IsRunning => Instance.isRunning;

    public static void SimpleVibrate(bool ingame_Mode) => Instance.ticks += UserDataManager.VibrationOn ? 1 : 0;

    public static void SimpleLongVibrate(bool ingame_Mode, bool hf) => Instance.isRunning = UserDataManager.VibrationOn;

    public static void Cancel() => Instance.isRunning = false;
}
