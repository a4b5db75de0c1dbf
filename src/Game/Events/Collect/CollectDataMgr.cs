// Stub: the collect event never unlocks; only the members that other features call exist.

using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>The event in which the player collects one kind of piece for reward boxes.</summary>
public sealed class CollectDataMgr
{
    public static CollectDataMgr Instance => Stage.Current.Get<CollectDataMgr>();
    public static CollectEventConfigSO EventConfigSO => Configs.Get<CollectEventConfigSO>();

    /// <summary>Which of the configured pieces this run counts.</summary>
    public static int CurTargetIdIndex => 0;

    public bool ActiveCheck() => false;
}
