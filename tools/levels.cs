#!/usr/bin/env dotnet
#:project LevelDrawing/LevelDrawing.csproj
#:property PublishAot=false

// Builds the game's level files from the drawings in tools/levels; the README there describes their format. Files without a drawing stay
// as they are.
//   dotnet run -c Release tools/levels.cs -- 7 30-45     only these levels
//   dotnet run -c Release tools/levels.cs                all of them and, if none has an error, their order and the lists of the
//                                                        champions league
using Gemvault.Board;
using Gemvault.Engine;
using Gemvault.LevelDrawing;

string tools = (string)AppContext.GetData("EntryPointFileDirectoryPath")!;
var assets = new Assets(Path.Combine(tools, "..", "assets"));
var folder = new LevelFolder(assets);
int[] wanted = args.Length > 0 ? [.. args.SelectMany(folder.NumbersIn)] : folder.Numbers;
GameLevel[] built = [.. wanted.Select(folder.Build).OfType<GameLevel>()];
if (args.Length > 0)
{
    foreach (var level in built)
        Console.WriteLine($"{level.level}: {level.xMax} x {level.yMax}, {level.steps} moves, goals {GoalsOf(level)}");
}
else if (built.Length == wanted.Length)
{
    var order = new LevelOrder(folder.Numbers, folder.Plan);
    File.WriteAllText(assets.PathOf("config/LevelReorderConfigSO.json"), order.ToReorderConfig());
    File.WriteAllText(assets.PathOf("config/ChampionsLeagueLevelListSO.json"), order.ToChampionsConfig());
}
Console.WriteLine($"{wanted.Length} levels, {wanted.Length - built.Length} with errors.");
return built.Length == wanted.Length ? 0 : 1;

string GoalsOf(GameLevel level) =>
    string.Join(
        ", ",
        level.targetInfo!.Where(goal => goal[0] != 0).Select(goal => $"{PieceNames.OfGoal(goal[0], folder.Pieces)} {goal[1]}")
    );
