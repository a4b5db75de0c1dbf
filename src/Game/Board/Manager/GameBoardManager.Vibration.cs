using Gemvault.Kit;

namespace Gemvault.Board;

// Device vibration: short ticks and long vibrations. A high-frequency long vibration overrides a normal one.
public partial class GameBoardManager
{
    private const int NoVibration = 0;
    private const int NormalVibration = 1;
    private const int HighFrequencyVibration = 2;

    // Index 0 is for the normal vibration, 1 for the high-frequency one.
    private readonly double[] vibrationEnds = new double[2];
    private readonly int[] endlessVibrations = new int[2];

    /// <summary>The long vibration that is running.</summary>
    private int longVibrateLevel;

    /// <summary>Vibrates briefly, unless a long vibration is running.</summary>
    public void Vibrate()
    {
        if (longVibrateLevel == NoVibration)
            Vibration.SimpleVibrate(true);
    }

    public void LongVibrate(bool hf, float time)
    {
        vibrationEnds[hf ? 1 : 0] = Math.Max(vibrationEnds[hf ? 1 : 0], Stage.Current.Clock.Time + time);
        RaiseVibration(hf ? HighFrequencyVibration : NormalVibration);
    }

    public void InfVibrate(bool hf)
    {
        endlessVibrations[hf ? 1 : 0]++;
        RaiseVibration(hf ? HighFrequencyVibration : NormalVibration);
    }

    public void CancelInfVibrate(bool hf) => endlessVibrations[hf ? 1 : 0]--;

    private void RaiseVibration(int level)
    {
        if (longVibrateLevel < level)
            SetVibration(level);
    }

    private void SetVibration(int level)
    {
        longVibrateLevel = level;
        if (level == NoVibration)
            Vibration.Cancel();
        else
            Vibration.SimpleLongVibrate(true, level == HighFrequencyVibration);
    }

    /// <summary>Stops the vibration when the level is left during a blast.</summary>
    protected override void OnDestroyed()
    {
        if (longVibrateLevel != NoVibration)
            Vibration.Cancel();
    }

    private void VibrateFinishCheck()
    {
        if (longVibrateLevel == NoVibration)
            return;
        int wanted =
            IsWanted(1) ? HighFrequencyVibration
            : IsWanted(0) ? NormalVibration
            : NoVibration;
        if (wanted < longVibrateLevel)
            SetVibration(wanted);

        bool IsWanted(int kind) => endlessVibrations[kind] > 0 || vibrationEnds[kind] > Stage.Current.Clock.Time;
    }
}
