namespace Gemvault.Desktop;

/// <summary>
/// Turns the real time between two frames into steps of the game. Where the screen itself runs at about sixty frames a second
/// each frame is one step, so that all motion is even; after a long break the lost time is let go.
/// </summary>
public sealed class Pace
{
    private const double Step = 1.0 / Engine.Stage.StepsPerSecond;
    private const int MostSteps = 3;

    private double owed,
        usual;

    public int StepsAfter(double seconds)
    {
        usual += (Math.Min(seconds, 0.1) - usual) * 0.05;
        if (Math.Abs(usual - Step) < 0.03 * Step && seconds < 1.5 * Step)
        {
            owed = 0;
            return 1;
        }
        owed += seconds;
        int steps = (int)(owed / Step + 1e-3);
        owed = steps > MostSteps ? 0 : owed - steps * Step;
        return Math.Min(steps, MostSteps);
    }
}
