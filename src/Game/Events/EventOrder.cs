using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>The order in which the events take their turns at home, and the columns that their buttons stand in.</summary>
[ConfigFile("EventControlCenter")]
public sealed class EventOrder
{
    /// <summary>The order of every arrival step, and of the buttons from top to bottom.</summary>
    public EventType[] events = [];
    public EventType[] leftColumn = [];
    public EventType[] rightColumn = [];
}
