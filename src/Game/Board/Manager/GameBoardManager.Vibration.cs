using Gemvault.Kit;

namespace Gemvault.Board;

// The device trembles with the board: short ticks, and long vibrations of which the finer kind goes first.
public partial class GameBoardManager
{
    private readonly double[] vibrationEnds = new double[2];
    private readonly int[] endlessVibrations = new int[2];

    /// <summary>0 none, 1 the normal long vibration, 2 the fine one.</summary>
    private int longVibrateLevel;

    /// <summary>One short tick.</summary>
    public void Vibrate()
    {
        if (longVibrateLevel == 0)
            Vibration.SimpleVibrate(true);
    }

    public void LongVibrate(bool hf, float time)
    {
        vibrationEnds[hf ? 1 : 0] = Math.Max(vibrationEnds[hf ? 1 : 0], Stage.Current.Clock.Time + time);
        RaiseVibration(hf ? 2 : 1);
    }

    public void InfVibrate(bool hf)
    {
        endlessVibrations[hf ? 1 : 0]++;
        RaiseVibration(hf ? 2 : 1);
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
        if (level == 0)
            Vibration.Cancel();
        else
            Vibration.SimpleLongVibrate(true, level == 2);
    }

    /// <summary>A level that is left in the midst of a blast takes its trembling along.</summary>
    protected override void OnDestroyed()
    {
        if (longVibrateLevel > 0)
            Vibration.Cancel();
    }

    private void VibrateFinishCheck()
    {
        if (longVibrateLevel == 0)
            return;
        int wanted =
            IsWanted(1) ? 2
            : IsWanted(0) ? 1
            : 0;
        if (wanted < longVibrateLevel)
            SetVibration(wanted);

        bool IsWanted(int kind) => endlessVibrations[kind] > 0 || vibrationEnds[kind] > Stage.Current.Clock.Time;
    }
}
