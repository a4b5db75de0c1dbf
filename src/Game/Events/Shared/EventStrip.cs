using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>An event's panel below a level popup, 1000 x 350, with its title and its time on the upper edge.</summary>
public class EventStrip : Sprite
{
    public EventStrip(string picture, Hue hue, string titleKey, Func<string> timeLeft)
        : base(picture)
    {
        Size = new(1000, 350);
        Title = new Ribbon(hue, titleKey) { Anchor = new(0.5f, 1), Size = new(480, 108) };
        Time = new TimeLeft(timeLeft) { Anchor = new(1, 1), X = -135 };
        Children.Add([Content, Title, Time]);
    }

    /// <summary>The parent of its cards or its text, centred in the space below the title.</summary>
    public Node Content { get; } = new() { Y = -22 };
    public Ribbon Title { get; }
    public TimeLeft Time { get; }
}
