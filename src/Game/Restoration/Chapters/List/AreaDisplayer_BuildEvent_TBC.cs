namespace Gemvault.Restoration;

/// <summary>The last book of the chapter list, which is still being written.</summary>
public sealed class AreaDisplayer_BuildEvent_TBC : ChapterShelf
{
    private readonly ChapterBook book = new() { Y = BookY };

    public AreaDisplayer_BuildEvent_TBC()
    {
        book.Text.Key = "Chapter_Next_Text";
        book.Text.Y = -16;
        book.LeftPage.Children.Add([new Sprite("stories/quill"), new Particles("glint")]);
        Children.Add(book);
    }

    public void UpdateDisplay(int areaID)
    {
        Stage.Current.Log.Info($"UpdateDisplay{areaID}");
        Row = areaID;
        book.Number = areaID;
    }
}
