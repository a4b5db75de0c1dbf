using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>Starts a flight for each crown of the last won round.</summary>
internal static class CrownFlights
{
    public const string Picture = "ranks/crown";
    public const float Interval = 0.2f;

    private const float Spread = 50;

    public static int Count => Math.Clamp(ChampionsLeagueDataMgr.Instance.LastAddChampProp, 1, 10);

    /// <summary>Starts the flights one after the other from around a point, and ends with the last.</summary>
    public static async Flow ShowFlash(Vector2 origin, Func<Vector2, Flow> fly, CancellationToken cancellation)
    {
        AudioManager.PlayAudio("e_prop_appear");
        var last = Flow.Done;
        for (int left = Count; left > 0 && !cancellation.IsCancellationRequested; left--)
        {
            last = fly(origin - Spread * Stage.Current.VisualRandom.InCircle());
            await Flow.Delay(Interval);
        }
        if (!cancellation.IsCancellationRequested)
            await last;
    }
}
