/*
 * Shows the time left until a Unix time and is driven by ticks from MainClock. SetTargetTime and
 * OnShown register the label; OnHidden unregisters it, and so does the tick that finds less than a
 * second left. A finished label that is shown again registers once more, and its next tick sets
 * the finished text and unregisters it.
 */
using Gemvault.Foundation;

namespace Gemvault.Interface;

/// <summary>A label that counts down to <see cref="targetTime"/> and then reads "Finished".</summary>
public class SimpleCountdown : Label, IUpdatePerSecond
{
    /// <summary>The end time, in Unix seconds.</summary>
    public long targetTime { get; private set; }

    public void SetTargetTime(long time)
    {
        targetTime = time;
        MainClock.RegisterCUPS(this);
    }

    public virtual void Tick()
    {
        long left = targetTime - Stage.Current.Clock.Now;
        if (left >= 1)
        {
            TimeDisplay(left);
            return;
        }
        Key = "Event_Finish";
        MainClock.UnregisterCUPS(this);
    }

    public void TimeDisplay(long seconds) => Text = GetShotLeftTimeFormat(TimeSpan.FromSeconds(seconds));

    /// <summary>
    /// The largest unit above zero picks the format: 90,061 seconds show 1 day and 1 hour, 3,661
    /// show 01:01:01 and 75 show 01:15.
    /// </summary>
    public static string GetShotLeftTimeFormat(TimeSpan timeSpan) =>
        timeSpan switch
        {
            { Days: > 0 } => Stage.Current.Texts.GetCached("Time_DaysHours", timeSpan.Days, timeSpan.Hours),
            { Hours: > 0 } => $"{timeSpan.Hours:D2}:{timeSpan.Minutes:D2}:{timeSpan.Seconds:D2}",
            _ => $"{timeSpan.Minutes:D2}:{timeSpan.Seconds:D2}",
        };

    protected override void OnShown()
    {
        base.OnShown();
        MainClock.RegisterCUPS(this);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        MainClock.UnregisterCUPS(this);
    }
}
