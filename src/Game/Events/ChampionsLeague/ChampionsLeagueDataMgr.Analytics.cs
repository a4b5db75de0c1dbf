namespace Gemvault.Events;

// The league's values that analytics events carry.
public sealed partial class ChampionsLeagueDataMgr
{
    public int LogEventChampsRank() => BIsInChampionState() ? UserRank : 0;

    /// <summary>The days that the season had left when it was entered.</summary>
    public int LogEventChampDurDay() => DaysOf(EndTime - eventData.playerEnterTime);

    public int LogEventChampUnlockDurDay() => DaysOf(NextEndTime - Now);

    private static int DaysOf(long seconds) => (int)Math.Ceiling((double)seconds / TimeSpan.SecondsPerDay);
}
