// Stub: the season pass never unlocks; only the members that other features call exist.

namespace Gemvault.Events;

/// <summary>The season pass on the home screen.</summary>
public sealed class BattlePassEvent : EventBase
{
    public static BattlePassEvent Instance => Stage.Current.Get<BattlePassEvent>();
}
