namespace Gemvault.Events;

/// <summary>Whether the weekly league is open to the player.</summary>
public enum EActivityState
{
    Locked,
    Unlock,
}

/// <summary>The saved state of the weekly league. Times are unix seconds.</summary>
public sealed class WeeklyLeaderRecord : EventRecord
{
    public EActivityState lockState;

    /// <summary>When the running week was created.</summary>
    public long playerEnterTime;

    /// <summary>The running week.</summary>
    public WeeklyData curWeeklyData = new();

    /// <summary>The settled week, until it is claimed or continued.</summary>
    public WeeklyData? lastWeeklyData;

    /// <summary>Reserved; always 0.</summary>
    public long recentlyEndTime;

    /// <summary>The weeks started.</summary>
    public int openCount;

    internal override bool IsWhole => curWeeklyData.IsWhole && lastWeeklyData is null or { IsWhole: true };

    public override void Repair()
    {
        curWeeklyData.Repair();
        curWeeklyData.state = EWeeklyLeaderState.InProgress;
        lastWeeklyData?.Repair();
        if (lastWeeklyData is { IsComplete: false })
            lastWeeklyData = null;
        lastWeeklyData?.Settle();
    }
}
