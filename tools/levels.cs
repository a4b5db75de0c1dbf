#!/usr/bin/env dotnet
#:project LevelDrawing/LevelDrawing.csproj
#:property PublishAot=false

// Builds the game's level files from the drawings in tools/levels; the README there describes their format.
//   dotnet run -c Release tools/levels.cs -- 7 30-45     only these levels
//   dotnet run -c Release tools/levels.cs                all of them, and the order in which they are played
using Gemvault.Board;
using Gemvault.Engine;
using Gemvault.LevelDrawing;
using Gemvault.Pieces;

string tools = (string)AppContext.GetData("EntryPointFileDirectoryPath")!;
var assets = new Assets(Path.Combine(tools, "..", "assets"));
var pieces = Json.Read<PieceConfigSO>(assets.ReadText("config/PieceConfigSO.json")!);
var drawings = new SortedDictionary<int, string>();
int errors = 0;
foreach (string file in Directory.GetFiles(Path.Combine(tools, "levels"), "*.txt"))
    if (!int.TryParse(Path.GetFileNameWithoutExtension(file), out int number) || !drawings.TryAdd(number, file))
        Report(file, "a drawing needs a level number of its own for a name");
var order = new LevelOrder(drawings.Keys.ToHashSet());

int[] wanted = args.Length > 0 ? [.. args.SelectMany(DrawingsIn)] : [.. drawings.Keys];
int built = wanted.Count(Build);
if (args.Length == 0)
    File.WriteAllText(assets.PathOf("config/LevelReorderConfigSO.json"), order.ToConfig());
Console.WriteLine($"{built} built, {errors} with errors.");
return errors == 0 ? 0 : 1;

// The drawn levels of an argument such as "7" or "30-45".
int[] DrawingsIn(string range)
{
    string[] ends = range.Split('-');
    int[] found =
        int.TryParse(ends[0], out int first) && int.TryParse(ends[^1], out int last)
            ? [.. drawings.Keys.Where(number => number >= first && number <= last)]
            : [];
    if (found.Length == 0)
        Report(range, "expected the number of a drawing in tools/levels, or a range such as 30-45");
    return found;
}

bool Build(int number)
{
    try
    {
        var builder = new LevelBuilder(File.ReadAllText(drawings[number]), pieces);
        var level = builder.Build(number);
        Write(level);
        if (order.CopyOf(number) is { } copy)
            Write(builder.Build(copy, isRepeat: true));
        if (args.Length > 0)
            Console.WriteLine($"{number}: {level.xMax} x {level.yMax}, {level.steps} moves, goals {GoalsOf(level)}");
        return true;
    }
    catch (DrawingException mistake)
    {
        string file = Path.GetRelativePath(".", drawings[number]);
        Report(mistake.Line > 0 ? $"{file}:{mistake.Line}" : file, mistake.Message);
        return false;
    }
}

string GoalsOf(GameLevel level) =>
    string.Join(", ", level.targetInfo!.Where(goal => goal[0] != 0).Select(goal => $"{PieceNames.OfGoal(goal[0], pieces)} {goal[1]}"));

void Write(GameLevel level) => File.WriteAllText(assets.PathOf($"levels/u_level{level.level}.json"), Json.Write(level) + "\n");

void Report(string place, string message)
{
    Console.Error.WriteLine($"{place}: {message}");
    errors++;
}
