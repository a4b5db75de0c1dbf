// Stub: the daily bonus never unlocks; only the members that other features call exist.

namespace Gemvault.Events;

/// <summary>The state of the daily bonus: one gift for each day of the week.</summary>
public sealed class DailyBonusDataMgr
{
    public static DailyBonusDataMgr Instance => Stage.Current.Get<DailyBonusDataMgr>();

    public void Initialize(DailyBonusConfigSO config) { }
}
