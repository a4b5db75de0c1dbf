using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>An event's remaining time beside a clock. It asks for its text every second while it is shown.</summary>
public sealed class TimeLeft : Counter
{
    public TimeLeft(Func<string> text)
        : base("ui/icon_clock")
    {
        Size = new(250, 62);
        this.EverySecond(() => Text.Text = text());
    }
}
