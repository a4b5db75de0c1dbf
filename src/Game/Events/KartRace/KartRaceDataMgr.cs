// Stub: the kart race never unlocks; only the members that other features call exist.

using Gemvault.Foundation;

namespace Gemvault.Events;

public enum EKartRaceActivityState
{
    Locked,
    UnStart,
    InGaming,
    Complete,
    Finished,
    Over,
}

/// <summary>The state of the race against bots.</summary>
public sealed class KartRaceDataMgr
{
    public static KartRaceDataMgr Instance => Stage.Current.Get<KartRaceDataMgr>();

    public EKartRaceActivityState activityState { get; set; }

    public void Initialize(KartRaceEventConfigSO config) { }

    public string? GetBoxAssetByRank(int rank) => Configs.Get<KartRaceEventConfigSO>().boxDataAssets.ElementAtOrDefault(rank - 1);
}
