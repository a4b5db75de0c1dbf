namespace Gemvault.Kit;

/// <summary>Haptic feedback, unless the player has switched it off: a short tick, or a vibration that runs until cancelled.</summary>
public sealed partial class Vibration
{
    /// <summary>Seconds of a long high-frequency vibration.</summary>
    public const float Long_HF_Time = 0.15f;

    /// <summary>Seconds of a short high-frequency vibration.</summary>
    public const float Short_HF_Time = 0.1f;

    private const float TickCooldown = 0.02f;

    private double cooldownTime;

    /// <summary>How much is logged about vibrations.</summary>
    public enum logLevel
    {
        Disabled,
        Info,
        Warning,
    }

    /// <summary>Holds the tuning values. Their times are milliseconds, their amplitudes 1 to 255, or -1.</summary>
    public static Vibration Instance => Stage.Current.Get<Vibration>();

    /// <summary>Unless this is disabled, a vibration that the device can't make is logged as a warning.</summary>
    public logLevel LogLevel { get; set; } = logLevel.Disabled;

    /// <summary>Whether the short tick is a predefined effect instead of a one-shot.</summary>
    public bool usePreset { get; set; } = true;
    public int inGamePresetID { get; set; } = PredefinedEffect.EFFECT_CLICK;
    public int simpleTime { get; set; } = 10;
    public int simpleAmplitude { get; set; } = -1;
    public int simpleTime_InGame { get; set; } = 10;
    public int simpleAmplitude_InGame { get; set; } = -1;
    public int longVibrateGap { get; set; } = 100;

    /// <summary>Whether long vibrations are sent without amplitudes.</summary>
    public bool longVibrateMode2 { get; set; }
    public int longVibrateTime_HF { get; set; } = 15;
    public int longVibrateAmplitude_HF { get; set; } = 30;
    public int longVibrateGap_HF { get; set; } = 2;

    public static void SimpleVibrate(bool ingame_Mode)
    {
        double now = Stage.Current.Clock.Time;
        if (Instance.cooldownTime >= now)
            return;
        var (time, amplitude) = Instance.Pulse(ingame_Mode);
        if (Instance.usePreset)
            VibratePredefined(ingame_Mode ? Instance.inGamePresetID : PredefinedEffect.EFFECT_DOUBLE_CLICK, false);
        else
            Vibrate(time, amplitude, false);
        Instance.cooldownTime = now + TickCooldown;
    }

    public static void SimpleLongVibrate(bool ingame_Mode, bool hf)
    {
        int gap = hf ? Instance.longVibrateGap_HF : Instance.longVibrateGap;
        var (time, amplitude) = hf ? (Instance.longVibrateTime_HF, Instance.longVibrateAmplitude_HF) : Instance.Pulse(ingame_Mode);
        Vibrate([gap, time], Instance.longVibrateMode2 ? null : [-1, amplitude], 0, true);
    }

    public static void SimpleLongVibrate2() => Vibrate([Instance.longVibrateGap, Instance.simpleTime_InGame], null, 0, true);

    public static void VibrateTest2(int id)
    {
        int effect = id switch
        {
            1 => PredefinedEffect.EFFECT_DOUBLE_CLICK,
            2 => PredefinedEffect.EFFECT_HEAVY_CLICK,
            3 => PredefinedEffect.EFFECT_TICK,
            _ => PredefinedEffect.EFFECT_CLICK,
        };
        VibratePredefined(effect, false);
    }

    public static void SetTestVibrate(int time, int amplitude, int gap)
    {
        Instance.simpleTime_InGame = time;
        Instance.simpleAmplitude_InGame = Math.Min(amplitude, MaxAmplitude);
        Instance.longVibrateGap = gap;
    }

    private (int Time, int Amplitude) Pulse(bool inGame) =>
        inGame ? (simpleTime_InGame, simpleAmplitude_InGame) : (simpleTime, simpleAmplitude);

    /// <summary>The platform's ids of its effects.</summary>
    public static class PredefinedEffect
    {
        public const int EFFECT_CLICK = 0;
        public const int EFFECT_DOUBLE_CLICK = 1;
        public const int EFFECT_TICK = 2;
        public const int EFFECT_HEAVY_CLICK = 5;
    }
}
