using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The top of an event's full page: information button (if it has an action), title and close button.</summary>
public sealed class EventPageHeader : Node
{
    public EventPageHeader(Hue hue, string titleKey, Action? showInfo = null)
    {
        Anchor = new(0.5f, 1);
        Info = new IconButton("ui/icon_info", "ui/round_blue")
        {
            Name = "Info",
            Position = new(-460, -84),
            clickEvent = showInfo,
            IsActive = showInfo is not null,
        };
        Children.Add([new Ribbon(hue, titleKey) { Y = -80, Size = new(720, 160) }, Info, new CloseButton { Position = new(460, -84) }]);
    }

    public IconButton Info { get; }
}
