namespace Gemvault.Restoration;

/// <summary>One row of the chapter list.</summary>
public class ChapterShelf : Sprite
{
    public const float RowHeight = 520;
    protected const float BookY = 16;

    public ChapterShelf()
        : base("stories/shelf") => Size = new(Screen.Width, RowHeight);

    /// <summary>Every other row is mirrored.</summary>
    public int Row
    {
        set => FlipX = value % 2 == 0;
    }
}
