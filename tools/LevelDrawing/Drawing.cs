/*
 * Parses a level's text line by line and checks the form and sizes of its parts, leaving the
 * meaning of letters, rules and settings to its users. The constructor cleans the lines into a
 * queue, from which Read takes one at a time and files it by the pattern of its words. For a
 * picture's name, ReadPicture takes the following rows from the same queue. CheckSizes runs last,
 * because a picture may be drawn before the board that it has to match.
 */
namespace Gemvault.LevelDrawing;

/// <summary>
/// The text of a level, sorted into settings, letters, spawn rules and pictures. tools/levels/README.md gives the format.
/// </summary>
internal sealed class Drawing
{
    private const int MaxWidth = 9;
    private const int MaxHeight = 11;

    private static readonly string[] settingNames = ["moves", "type", "goals", "colours", "fill"];
    private static readonly string[] pictureNames = ["pieces", "bottom", "upper", "spawners"];

    public Drawing(string text)
    {
        // Lines are numbered before any are dropped, so errors name the place in the text. A line
        // that is only a comment vanishes and does not end a picture, whereas a blank line stays
        // in the queue and does.
        var lines = new Queue<SourceLine>(
            text.Split('\n')
                .Select((line, index) => new SourceLine(index + 1, line.Trim()))
                .Where(line => !line.Text.StartsWith("//"))
                .Select(line => line with { Text = line.Text.Split("//")[0].Trim() })
        );
        while (lines.TryDequeue(out var line))
            Read(line, lines);
        // CheckSizes reads Board, which looks up this key, so its absence has to be reported
        // first.
        if (!Pictures.ContainsKey("pieces"))
            throw new DrawingException(0, "the picture \"pieces\" is missing");
        CheckSizes();
    }

    public Dictionary<string, SourceLine> Settings { get; } = [];
    public Dictionary<string, Picture> Pictures { get; } = [];

    /// <summary>The lines that explain a letter, in their order.</summary>
    public List<SourceLine> Letters { get; } = [];
    public SortedDictionary<int, SourceLine> Rules { get; } = [];

    public Picture Board => Pictures["pieces"];

    private void Read(SourceLine line, Queue<SourceLine> rest)
    {
        switch (line.Words)
        {
            case []:
                break;
            // Tested before the names, so a single character followed by "=" and at least one word
            // is a letter.
            case [[_], "=", _, ..]:
                Letters.Add(line);
                break;
            // The rules are sorted by their number, so their order in the text does not matter.
            case ["rule", var index, _, ..]:
                line.Require(Rules.TryAdd(line.ToNumber(index), line), $"rule {index} is given twice");
                break;
            // A picture's name stands alone on its line, while a setting needs a value: "moves" by
            // itself ends in the error below.
            case [var name] when pictureNames.Contains(name):
                line.Require(Pictures.TryAdd(name, ReadPicture(line, rest)), $"\"{name}\" is drawn twice");
                break;
            case [var name, _, ..] when settingNames.Contains(name):
                line.Require(Settings.TryAdd(name, line), $"\"{name}\" is given twice");
                break;
            default:
                throw line.Error(
                    $"expected a setting with its value ({string.Join(", ", settingNames)}), \"c = crate\", \"rule 1 ball 10\" "
                        + $"or a picture's name ({string.Join(", ", pictureNames)})"
                );
        }
    }

    private static Picture ReadPicture(SourceLine title, Queue<SourceLine> rest)
    {
        List<SourceLine> rows = [];
        // The loop also consumes the blank line that ends the picture. Without that line, the next
        // heading would be read as a row.
        while (rest.TryDequeue(out var row) && row.Text != "")
            rows.Add(row);
        title.Require(rows.Count > 0, "the picture has no rows");
        return new Picture(title, [.. rows]);
    }

    private void CheckSizes()
    {
        Board.Title.Require(Board is { Width: <= MaxWidth, Height: <= MaxHeight }, $"a board has {MaxWidth} x {MaxHeight} cells at most");
        foreach (var picture in Pictures.Values)
        {
            // The board is one of these pictures, so its own rows are held to its width as well.
            foreach (var row in picture.Rows)
                row.Require(row.Text.Length == Board.Width, $"the row has {row.Text.Length} cells, the board {Board.Width}");
            picture.Title.Require(picture.Height == Board.Height, $"the picture has {picture.Height} rows, the board {Board.Height}");
        }
    }
}
