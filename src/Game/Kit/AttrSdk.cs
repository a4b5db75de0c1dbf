// Stub: milestones are only kept in memory.

namespace Gemvault.Kit;

/// <summary>Reports milestones to the service that knows where players come from.</summary>
public static class AttrSdk
{
    public static void TrackEvent(string eventToken) => Analytics.Log.Milestones.Add(eventToken);
}
