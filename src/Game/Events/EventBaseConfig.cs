namespace Gemvault.Events;

/// <summary>The settings that all live events share.</summary>
public abstract class EventBaseConfig
{
    /// <summary>The level that the player must have reached before it opens.</summary>
    public int unlockLevel;

    /// <summary>How long one run lasts, in the event's own unit.</summary>
    public int eventLastTime;
}
