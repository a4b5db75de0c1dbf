// Stub: milestones are only kept in memory.

namespace Gemvault.Kit;

/// <summary>The install attribution SDK, which tracks the player's milestones.</summary>
public static class AttrSdk
{
    public static void TrackEvent(string eventToken) => Analytics.Log.Milestones.Add(eventToken);
}
