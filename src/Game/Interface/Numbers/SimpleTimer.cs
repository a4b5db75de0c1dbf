using System.Globalization;

namespace Gemvault.Interface;

/// <summary>A stopwatch that shows seconds with two decimals.</summary>
public class SimpleTimer : Label, IStep
{
    public double startTime { get; private set; }
    public double stopTime { get; private set; }
    public bool isactive { get; private set; }

    /// <summary>Starts the timer, unless it is running already.</summary>
    public void TimerStart()
    {
        if (!isactive)
            startTime = Stage.Current.Clock.Time;
        isactive = true;
    }

    public void TimerStop()
    {
        stopTime = Stage.Current.Clock.Time;
        isactive = false;
    }

    public void Step()
    {
        if (isactive)
            Text = (Stage!.Clock.Time - startTime).ToString("F2", CultureInfo.InvariantCulture);
    }
}
