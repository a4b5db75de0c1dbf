namespace Gemvault.Desktop;

/// <summary>
/// Converts the real time between frames into game steps. Near 60 Hz every frame is exactly one step, which keeps motion smooth;
/// time lost in a long stall is dropped.
/// </summary>
public sealed class StepPacer
{
    private const double Step = 1.0 / Engine.Stage.StepsPerSecond;
    private const int MaxSteps = 3;

    private double backlog;
    private double averageFrameTime;

    public int StepsAfter(double seconds)
    {
        averageFrameTime += (Math.Min(seconds, 0.1) - averageFrameTime) * 0.05;
        if (Math.Abs(averageFrameTime - Step) < 0.03 * Step && seconds < 1.5 * Step)
        {
            backlog = 0;
            return 1;
        }
        backlog += seconds;
        int steps = (int)(backlog / Step + 1e-3);
        backlog = steps > MaxSteps ? 0 : backlog - steps * Step;
        return Math.Min(steps, MaxSteps);
    }
}
