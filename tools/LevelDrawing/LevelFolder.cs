using System.Text.RegularExpressions;
using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>The drawings in tools/levels, and the level files that they build in assets/levels.</summary>
public sealed class LevelFolder
{
    private readonly Assets assets;
    private readonly string folder;

    /// <param name="drawings">Another folder than tools/levels.</param>
    public LevelFolder(Assets assets, string? drawings = null)
    {
        this.assets = assets;
        folder = drawings ?? Path.GetFullPath(assets.PathOf("../tools/levels"));
        Pieces = Json.Read<PieceConfigSO>(assets.ReadText("config/PieceConfigSO.json")!);
        Plan = new LevelPlan(assets);
        Numbers = [.. Directory.GetFiles(folder, "*.txt").Select(NumberOf).Order()];
    }

    public PieceConfigSO Pieces { get; }
    public LevelPlan Plan { get; }

    /// <summary>The numbers of the drawn levels, ascending.</summary>
    public int[] Numbers { get; }

    /// <summary>The drawn levels of a text such as "7" or "30-45".</summary>
    public int[] NumbersIn(string range)
    {
        string[] ends = range.Split('-');
        bool isRange = int.TryParse(ends[0], out int first) & int.TryParse(ends[^1], out int last);
        int[] found = isRange ? [.. Numbers.Where(number => number >= first && number <= last)] : [];
        return found.Length > 0 ? found : throw new ArgumentException($"\"{range}\" is no drawing in tools/levels, nor a range like 30-45");
    }

    public string TextOf(int number) => File.ReadAllText(PathOf(number));

    /// <summary>The level that a drawing describes; a mistake in it is a <see cref="DrawingException"/>.</summary>
    public GameLevel Read(int number) => new LevelBuilder(TextOf(number), Pieces).Build(number);

    /// <summary>Writes the file of a level. A mistake in its drawing is printed with its line, and gives null.</summary>
    public GameLevel? Build(int number)
    {
        try
        {
            var level = Read(number);
            string file = $"levels/u_level{number}.json";
            string text = Json.Write(level) + "\n";
            // Another run may be playing the file just now.
            if (assets.ReadText(file) != text)
                File.WriteAllText(assets.PathOf(file), text);
            return level;
        }
        catch (DrawingException mistake)
        {
            string line = mistake.Line > 0 ? $":{mistake.Line}" : "";
            Console.Error.WriteLine($"{Path.GetRelativePath(".", PathOf(number))}{line}: {mistake.Message}");
            return null;
        }
    }

    /// <summary>Changes the moves in the drawing and in the level file.</summary>
    public void SetMoves(int number, int moves)
    {
        File.WriteAllText(PathOf(number), Regex.Replace(TextOf(number), @"(?m)^(\s*moves\s+)\d+", $"${{1}}{moves}"));
        Build(number);
    }

    private string PathOf(int number) => Path.Combine(folder, $"{number}.txt");

    private static int NumberOf(string file) =>
        int.TryParse(Path.GetFileNameWithoutExtension(file), out int number)
            ? number
            : throw new InvalidDataException($"{file}: a drawing needs its level number for a name");
}
