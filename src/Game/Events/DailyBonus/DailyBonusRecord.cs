namespace Gemvault.Events;

/// <summary>The saved state of the daily bonus.</summary>
public sealed class DailyBonusRecord : EventRecord
{
    /// <summary>The completed cycles of seven days.</summary>
    public int openCount;

    /// <summary>The last claim in unix seconds; 0 before the first.</summary>
    public long lastSignTime;

    /// <summary>The days claimed in this cycle.</summary>
    public int signTimes;

    public override void Repair() => signTimes = Math.Clamp(signTimes, 0, DailyBonusDataMgr.Days - 1);
}
