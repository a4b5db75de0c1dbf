namespace Gemvault.Events;

/// <summary>Whether the super rainbow is locked, being earned or in effect.</summary>
public enum ESuperRainbowState
{
    Locked,

    /// <summary>Wins are being counted.</summary>
    UnAchieved,

    /// <summary>Every rainbow is a super rainbow.</summary>
    Effective,
}

/// <summary>The saved state of the super rainbow.</summary>
public sealed class SuperRainbowRecord : EventRecord
{
    /// <summary>The counted wins.</summary>
    public int winStreakPro;

    /// <summary>Part of the file format; never set.</summary>
    public bool bIsStarted;
    public ESuperRainbowState state;

    public override void Repair()
    {
        if (state == ESuperRainbowState.Effective)
        {
            winStreakPro = SuperRainbowDataMgr.WinsNeeded;
            return;
        }
        state = ESuperRainbowState.UnAchieved;
        winStreakPro = Math.Clamp(winStreakPro, 0, SuperRainbowDataMgr.WinsNeeded - 1);
    }
}
