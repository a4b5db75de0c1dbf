/*
 * Binds the story's event type and the names of its popups to factories, so Register must run
 * before any of them is requested.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.Restoration;

/// <summary>Registers the story chapters with their popups.</summary>
public static class ChapterPages
{
    public const string Chapter = "BuildEventPopup";
    public const string List = "BuildEventAreaPopup";
    public const string TokenHint = "StarHint2";

    /// <summary>The picture of a token.</summary>
    public const string Token = "events/token_chapter";
    /// <summary>
    /// The story page plays this on entry and puts the common music back on leaving.
    /// </summary>
    public const string Music = "BGM_housefix";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.BuildEvent, () => new BuildEvent());
        PopupPages.Instance.Register(Chapter, () => new BuildEventPopup());
        PopupPages.Instance.Register(List, () => new BuildEventAreaPopup());
        PopupPages.Instance.Register(TokenHint, () => new StarHintDisplayer(TokenHint, Token));
    }
}
