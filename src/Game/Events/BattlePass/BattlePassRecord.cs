namespace Gemvault.Events;

/// <summary>Where the player stands in the season pass.</summary>
public enum EBattlePassActivityState
{
    Locked,

    /// <summary>The last season is settled; the next begins with a level result or a restart.</summary>
    PreStart,
    InActivity,

    /// <summary>The month is over, and what is unclaimed has yet to be paid.</summary>
    Settle,

    /// <summary>Both tracks and the bank are claimed before the month is over.</summary>
    Over,

    /// <summary>The clock was set back into a finished season; the pass is frozen until a restart.</summary>
    TimeError,
}

/// <summary>The saved state of a season. Times are unix seconds.</summary>
public sealed class BattlePassRecord : EventRecord
{
    private const long LongestSeason = 32 * TimeSpan.SecondsPerDay;

    public EBattlePassActivityState state;
    public long startTime;

    /// <summary>The month's last second, which no longer counts.</summary>
    public long endTime;
    public bool isActive;
    public bool isShowIcon;

    /// <summary>The keys that the track has shown; its replay starts there.</summary>
    public int lastDisplayKeyCount;
    public int totalKeyCount;
    public List<int> claimedFreeIndexs = [];
    public List<int> claimedAdvanceIndexs = [];
    public bool isAdvanced;

    /// <summary>The paid track was bought again, or after this season's settlement, so it belongs to the next one.</summary>
    public bool isNextSeasonPaid;

    /// <summary>The paid track of the season before this one was bought.</summary>
    public bool isLastSeasonPaid;
    public bool hasClaimedBonusRewards;
    public bool hasClaimAll;
    public int unlockLevelId;

    /// <summary>The season's id: May 2026 is "20265".</summary>
    public string? currYearMonth;

    /// <summary>The ids of the earlier seasons, joined by "-".</summary>
    public string? finishedBattlePass;

    /// <summary>The seasons started.</summary>
    public int openCount;

    /// <summary>The player's wins at the first try when the season started.</summary>
    public int completeLevels;

    /// <summary>The <see cref="finishedBattlePass"/> with this season; null before the first.</summary>
    internal string? AllFinished => string.IsNullOrEmpty(finishedBattlePass) ? currYearMonth : $"{finishedBattlePass}-{currYearMonth}";

    internal override bool IsWhole => startTime <= endTime && endTime <= startTime + LongestSeason;

    public override void Repair()
    {
        if (state is < EBattlePassActivityState.PreStart or > EBattlePassActivityState.Over)
            state = EBattlePassActivityState.InActivity;
        endTime = Math.Clamp(endTime, startTime, startTime + LongestSeason);
        totalKeyCount = Math.Max(0, totalKeyCount);
        lastDisplayKeyCount = Math.Clamp(lastDisplayKeyCount, 0, totalKeyCount);
        claimedFreeIndexs = [.. (claimedFreeIndexs ?? []).Distinct()];
        claimedAdvanceIndexs = [.. (claimedAdvanceIndexs ?? []).Distinct()];
    }
}
