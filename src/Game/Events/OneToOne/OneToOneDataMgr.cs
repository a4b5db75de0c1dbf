// Stub: the daily duel never unlocks; only the members that other features call exist.

namespace Gemvault.Events;

/// <summary>The daily duel.</summary>
public sealed class OneToOneDataMgr
{
    private bool isFirstShowLoad;

    public static OneToOneDataMgr Instance => Stage.Current.Get<OneToOneDataMgr>();

    /// <summary>True while the next loading screen must show the normal tip before the duel's players.</summary>
    public static bool IsFirstShowLoad
    {
        get => Instance.isFirstShowLoad;
        set => Instance.isFirstShowLoad = value;
    }

    /// <summary>When the running duel ends; 0 before it starts.</summary>
    public static long EndTime => 0;
    public static int WinStreakReal => 0;

    /// <summary>True when today's duel is ready to start or running.</summary>
    public bool IsInGame() => false;

    public bool IsEventOnGoing() => false;
}
