using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>An open book: a chapter's picture on the left page, its title and text on the right one.</summary>
public sealed class ChapterBook : Sprite
{
    public ChapterBook(string picture = "stories/book")
        : base(picture) => Children.Add([LeftPage, Title, Text]);

    public Node LeftPage { get; } = new() { Position = new(-214, 16) };
    public Label Title { get; } = new DarkText(52) { Position = new(210, 164), MaxWidth = 360 };
    public Label Text { get; } =
        new Heading(null, 32)
        {
            Position = new(212, 14),
            MaxWidth = 370,
            MaxHeight = 176,
        };

    /// <summary>The chapter's number, from 1.</summary>
    public int Number
    {
        set => Title.SetKey("Chapter_List_Title", value);
    }

    /// <summary>Creates the button at the foot of the right page.</summary>
    public static TextButton StartButton(Hue hue, Action? start) =>
        new(hue, "Chapter_Start_Button")
        {
            Position = new(212, -136),
            Size = new(340, 108),
            clickEvent = start,
        };
}
