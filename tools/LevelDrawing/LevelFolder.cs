using System.Text.Json;
using System.Text.RegularExpressions;
using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>
/// The game's levels: the drawings in tools/levels with the files that they build in assets/levels, and files there without a drawing,
/// as the level editor makes them.
/// </summary>
public sealed class LevelFolder
{
    private readonly Assets assets;
    private readonly string drawings;

    public LevelFolder(Assets assets)
    {
        this.assets = assets;
        drawings = Path.GetFullPath(assets.PathOf("../tools/levels"));
        Pieces = Json.Read<PieceConfigSO>(assets.ReadText("config/PieceConfigSO.json")!);
        Plan = new LevelPlan(assets);
        string[] files = Directory.GetFiles(assets.PathOf("levels"), "u_level*.json");
        Numbers = [.. Directory.GetFiles(drawings, "*.txt").Concat(files).Select(NumberOf).Distinct().Order()];
    }

    public PieceConfigSO Pieces { get; }
    public LevelPlan Plan { get; }

    /// <summary>The numbers of the levels, ascending.</summary>
    public int[] Numbers { get; }

    /// <summary>The levels of a text such as "7" or "30-45".</summary>
    public int[] NumbersIn(string range)
    {
        string[] ends = range.Split('-');
        bool isRange = int.TryParse(ends[0], out int first) & int.TryParse(ends[^1], out int last);
        int[] found = isRange ? [.. Numbers.Where(number => number >= first && number <= last)] : [];
        return found.Length > 0 ? found : throw new ArgumentException($"\"{range}\" is no level, nor a range like 30-45");
    }

    /// <summary>The text of a level's drawing; null if it has none.</summary>
    public string? DrawingOf(int number) => File.Exists(DrawingPathOf(number)) ? File.ReadAllText(DrawingPathOf(number)) : null;

    /// <summary>The level that a drawing describes, or else its file; a mistake in either is a <see cref="DrawingException"/>.</summary>
    public GameLevel Read(int number) =>
        DrawingOf(number) is { } drawing ? new LevelBuilder(drawing, Pieces).Build(number) : ReadFile(number);

    /// <summary>Writes the file of a drawn level. A mistake in a level is printed with its line, and gives null.</summary>
    public GameLevel? Build(int number)
    {
        bool isDrawn = DrawingOf(number) is not null;
        try
        {
            var level = Read(number);
            if (isDrawn)
                Write(level);
            return level;
        }
        catch (DrawingException mistake)
        {
            string path = Path.GetRelativePath(".", isDrawn ? DrawingPathOf(number) : assets.PathOf(FileOf(number)));
            string line = mistake.Line > 0 ? $":{mistake.Line}" : "";
            Console.Error.WriteLine($"{path}{line}: {mistake.Message}");
            return null;
        }
    }

    /// <summary>Changes the moves in the drawing, if there is one, and in the level file.</summary>
    public void SetMoves(int number, int moves)
    {
        if (DrawingOf(number) is { } drawing)
            File.WriteAllText(DrawingPathOf(number), Regex.Replace(drawing, @"(?m)^(\s*moves\s+)\d+", $"${{1}}{moves}"));
        var level = Read(number);
        level.steps = moves;
        Write(level);
    }

    private GameLevel ReadFile(int number)
    {
        try
        {
            var level = Json.Read<GameLevel>(assets.ReadText(FileOf(number))!);
            LevelValidator.EnsurePlayable(level, Pieces);
            return level.level == number ? level : throw new DrawingException(0, $"it was saved as level {level.level}");
        }
        catch (Exception broken) when (broken is JsonException || LevelValidator.IsRefusal(broken))
        {
            throw new DrawingException(0, broken.Message);
        }
    }

    private void Write(GameLevel level)
    {
        string file = FileOf(level.level);
        string text = Json.Write(level) + "\n";
        // Another run may be playing the file just now.
        if (assets.ReadText(file) != text)
            File.WriteAllText(assets.PathOf(file), text);
    }

    private string DrawingPathOf(int number) => Path.Combine(drawings, $"{number}.txt");

    private static string FileOf(int number) => $"levels/u_level{number}.json";

    private static int NumberOf(string file)
    {
        string name = Path.GetFileNameWithoutExtension(file).Replace("u_level", "");
        return int.TryParse(name, out int number) && name == $"{number}"
            ? number
            : throw new InvalidDataException($"{file}: a level needs its number for a name");
    }
}
