// Stub: the trophy hunt never unlocks; only the members that other features call exist.

namespace Gemvault.Events;

public enum ETrophyHuntState
{
    Locked,
    InGaming,
    Reward,
    Finished,
    TimeError,
}

/// <summary>The state of the trophy hunt.</summary>
public sealed class TrophyHuntDataMgr
{
    public static TrophyHuntDataMgr Instance => Stage.Current.Get<TrophyHuntDataMgr>();

    public ETrophyHuntState activityState { get; set; }

    public void Initialize(TrophyHuntEventConfigSO config) { }
}
