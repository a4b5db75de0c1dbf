using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>Starts a flight for each token of a won level: at least one, and at most ten.</summary>
internal static class TokenFlights
{
    private const float Interval = 0.2f;
    private const float Spread = 50;

    /// <summary>The time from the first landing until the last is over.</summary>
    public static float LandingSeconds(int tokens) => Interval * (Flying(tokens) + 1);

    /// <summary>Starts the flights one after the other from around a point, and ends with the last.</summary>
    public static async Flow ShowFlash(int tokens, Vector2 origin, Func<Vector2, Flow> fly, CancellationToken cancellation)
    {
        AudioManager.PlayAudio("e_prop_appear");
        var last = Flow.Done;
        for (int left = Flying(tokens); left > 0 && !cancellation.IsCancellationRequested; left--)
        {
            last = fly(origin - Spread * Stage.Current.VisualRandom.InCircle());
            await Flow.Delay(Interval);
        }
        if (!cancellation.IsCancellationRequested)
            await last;
    }

    private static int Flying(int tokens) => Math.Clamp(tokens, 1, 10);
}
