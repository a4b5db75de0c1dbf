#!/usr/bin/env dotnet
#:project ../src/Game/Game.csproj
#:property PublishAot=false

// Builds the game's level files from the drawings in tools/levels; the README there describes their format.
//   dotnet run tools/levels.cs [-- 7 8 9]
// Levels without a drawing repeat earlier boards, through LevelReorderConfigSO.
using Gemvault.Board;
using Gemvault.Engine;
using Gemvault.Pieces;

// The repeated boards, and the file number of the first copy: high enough that no tutorial or gift is tied to it.
const int FirstRepeated = 6;
const int LastRepeated = 20;
const int FirstCopy = 221;
const int LastLevel = 2500;

// Every fiftieth level is this one, in which coins are won.
const int Bonus = 50;

string tools = (string)AppContext.GetData("EntryPointFileDirectoryPath")!;
string folder = Path.Combine(tools, "levels");
var assets = new Assets(Path.Combine(tools, "..", "assets"));
var pieces = Json.Read<PieceConfigSO>(assets.ReadText("config/PieceConfigSO.json")!);
var numbers =
    args.Length > 0
        ? args.Select(int.Parse)
        : Directory.GetFiles(folder, "*.txt").Select(file => int.Parse(Path.GetFileNameWithoutExtension(file))).Order();
int failed = 0;
foreach (int number in numbers)
{
    try
    {
        var drawing = new Drawing(File.ReadAllLines(Path.Combine(folder, $"{number}.txt")), pieces);
        Write(drawing.ToLevel(number));
        if (number is >= FirstRepeated and <= LastRepeated)
            Write(drawing.ToLevel(number - FirstRepeated + FirstCopy, isRepeat: true));
    }
    catch (Exception problem)
    {
        Console.Error.WriteLine($"Level {number}: {problem.Message}");
        failed++;
    }
}
WriteOrder();
return failed;

void Write(GameLevel level)
{
    LevelValidator.EnsurePlayable(level, pieces);
    File.WriteAllText(assets.PathOf($"levels/u_level{level.level}.json"), Json.Write(level) + "\n");
}

// The file number of a level: its own if it has a drawing.
int FileOf(int level) =>
    File.Exists(Path.Combine(folder, $"{level}.txt")) ? level
    : level % Bonus == 0 ? Bonus
    : FirstCopy + (level - LastRepeated - 1) % (LastRepeated - FirstRepeated + 1);

// Writes a reorder entry for each range of levels that use other files. The ranges must not overlap.
void WriteOrder()
{
    var lines = new List<string>();
    for (int start = 1, end; start <= LastLevel; start = end + 1)
    {
        int delta = FileOf(start) - start;
        for (end = start; end < LastLevel && FileOf(end + 1) - (end + 1) == delta; )
            end++;
        if (delta != 0)
            lines.Add($$"""    {"levelVersion": 1, "startLevel": {{start}}, "endLevel": {{end}}, "levelDelta": {{delta}}}""");
    }
    File.WriteAllText(
        assets.PathOf("config/LevelReorderConfigSO.json"),
        $$"""
        {
          "ReorderInfo": [
        {{string.Join(",\n", lines)}}
          ]
        }

        """
    );
}

/// <summary>A level's source text: lines of settings, and one grid of letters for each layer.</summary>
sealed class Drawing
{
    private static readonly Dictionary<string, int> names = new()
    {
        ["red"] = 1,
        ["yellow"] = 2,
        ["blue"] = 3,
        ["green"] = 4,
        ["purple"] = 5,
        ["crate"] = 101,
        ["grass"] = 102,
        ["refrigerator"] = 103,
        ["butter"] = 104,
        ["ball"] = 105,
        ["vase"] = 106,
        ["shell"] = 107,
        ["sculpture"] = 108,
        ["lawn"] = 109,
        ["safetybox"] = 110,
        ["nest"] = 111,
        ["bird"] = 112,
        ["helicopter"] = 113,
        ["hat"] = 114,
        ["mailbox"] = 115,
        ["lightbox"] = 116,
        ["sodacupboard"] = 117,
        ["coinjar"] = 118,
        ["bombbox"] = 119,
        ["flowerpot"] = 122,
        ["flowerfield"] = 123,
        ["timbersaw"] = Timbersaw,
        ["curtain"] = Curtain,
        ["cup"] = Cup,
        ["ice"] = Ice,
        ["drill"] = Drill,
        ["redcrate"] = 141,
        ["yellowcrate"] = 142,
        ["bluecrate"] = 143,
        ["greencrate"] = 144,
        ["purplecrate"] = 145,
        ["flybomb"] = 1001,
        ["bomb"] = 1002,
        ["hrocket"] = 1003,
        ["vrocket"] = 1004,
        ["rainbow"] = 1005,
        ["coin"] = 9999,
    };

    private const int Timbersaw = 124;
    private const int Curtain = 125;
    private const int Cup = 127;
    private const int Ice = 130;
    private const int Drill = 131;

    /// <summary>What a letter stands for. A piece that points backwards has its head at its upper or left end.</summary>
    private sealed record Kind(char Letter, int Id, int Hits, int[] Colors, bool PointsBack);

    /// <summary>A piece with the rectangle of cells that it covers.</summary>
    private sealed record Placed(Kind Kind, GridPosition First, GridPosition Last)
    {
        public GridPosition Root => Kind.PointsBack ? Last : First;
        public GridPosition Head => Kind.PointsBack ? First : Last;
    }

    private readonly PieceConfigSO pieces;
    private readonly Dictionary<string, string> settings = [];
    private readonly Dictionary<string, string[]> pictures = [];
    private readonly Dictionary<char, Kind> kinds = [];
    private readonly SortedDictionary<int, string> rules = [];
    private readonly int width;
    private readonly int height;

    public Drawing(string[] lines, PieceConfigSO pieces)
    {
        this.pieces = pieces;
        foreach (
            var (letter, name) in "RYBGPox-|*".Zip([
                "red",
                "yellow",
                "blue",
                "green",
                "purple",
                "flybomb",
                "bomb",
                "hrocket",
                "vrocket",
                "rainbow",
            ])
        )
            kinds[letter] = ToKind(letter, [name]);
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is [] or ["//", ..])
                continue;
            if (words is ["pieces" or "bottom" or "upper" or "spawners"])
            {
                pictures[words[0]] = [.. lines.Skip(i + 1).TakeWhile(line => line.Trim() != "").Select(line => line.Trim())];
                i += pictures[words[0]].Length;
            }
            else if (words is [[var letter], "=", ..])
                kinds[letter] = ToKind(letter, words[2..]);
            else if (words is ["rule", var index, ..])
                rules[int.Parse(index)] = string.Join(' ', words[2..]);
            else
                settings[words[0]] = string.Join(' ', words[1..]);
        }
        width = pictures["pieces"][0].Length;
        height = pictures["pieces"].Length;
        foreach (var (name, rows) in pictures)
            if (rows.Length != height || rows.Any(row => row.Length != width))
                throw new FormatException($"The picture \"{name}\" does not have {width} x {height} cells.");
    }

    private IEnumerable<GridPosition> Cells =>
        from x in Enumerable.Range(0, width)
        from y in Enumerable.Range(0, height)
        select new GridPosition(x, y);

    /// <param name="isRepeat">Builds the repeated copy, which may be harder.</param>
    public GameLevel ToLevel(int number, bool isRepeat = false)
    {
        string type = Setting("type", "normal");
        string moves = Setting("moves", "");
        if (isRepeat && Setting("again", "").Split(' ') is [var harder, var fewer])
        {
            type = harder;
            moves = fewer;
        }
        string[] colors = Setting("colours", "red yellow blue green purple").Split(' ');
        int[] ColorWeights() =>
            [.. Enumerable.Range(1, 5).SelectMany(id => new[] { id, colors.Any(color => names[color] == id) ? 100 : 0 })];
        rules.TryAdd(0, string.Join(", ", colors.Select(color => $"{color} 100")));
        var bottom = Place("bottom");
        var middle = Place("pieces");
        var upper = Place("upper");
        var drawn = new[] { bottom, middle, upper }
            .SelectMany(layer => layer.Values.Distinct())
            .CountBy(piece => GoalOf(piece.Kind.Id))
            .ToDictionary();
        var goals = Setting("goals", "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(goal => ToGoal(goal, drawn));
        return new GameLevel
        {
            level = number,
            levelType = type switch
            {
                "normal" => 0,
                "hard" => 1,
                "superhard" => 2,
                "reward" => 4,
                _ => throw new FormatException($"No type of level: {type}"),
            },
            steps = int.Parse(moves),
            xMax = width,
            yMax = height,
            fillType = Setting("fill", "all") == "all" ? 1 : 0,
            newVersionEditor = true,
            targetInfo = [.. goals.Concat(Enumerable.Repeat(new[] { 0, 0 }, 4)).Take(Math.Max(4, goals.Count()))],
            slotInfo = [.. Cells.Select(cell => new[] { cell.X, cell.Y, IsActive(cell) ? 1 : 0, RuleAt(cell) >= 0 ? 1 : 0 })],
            bottomInfo = ToRows(bottom, hasColors: false),
            pieceInfo = ToRows(middle),
            upperInfo = ToRows(upper),
            emptyFillRule = ColorWeights(),
            spawnerRuleInfo = [.. rules.Select(rule => new SpawnerRule(rule.Key, ToWeights(rule.Value)) { customSpawnPieceInfo = [] })],
            spawnerRuleAllocation = [.. Cells.Where(cell => RuleAt(cell) >= 0).Select(cell => new[] { cell.X, cell.Y, RuleAt(cell) })],
            pieceLinkInfo =
            [
                .. middle.Values.Concat(upper.Values).Distinct().Select(piece => ToLink(piece, middle)).OfType<int[]>().Reverse(),
            ],
            pieceOrderInfo =
            [
                .. middle
                    .Values.Concat(upper.Values)
                    .Distinct()
                    .Where(piece => piece.Kind.Id is Curtain or Drill)
                    .OrderBy(piece => kinds.Keys.ToList().IndexOf(piece.Kind.Letter))
                    .Select((piece, i) => new[] { piece.Root.X, piece.Root.Y, piece.Kind.Id == Curtain ? 2 : 0, i }),
            ],
        };
    }

    private string Setting(string name, string usual) => settings.GetValueOrDefault(name, usual);

    private char Letter(string picture, GridPosition cell) =>
        pictures.TryGetValue(picture, out var rows) && GridMath.IsPositionOnGrid(cell, width, height) ? rows[cell.Y][cell.X] : '.';

    private bool IsActive(GridPosition cell) => Letter("pieces", cell) != '#';

    /// <summary>The rule of a spawner, -1 elsewhere. Without a picture the uppermost cell of each column spawns.</summary>
    private int RuleAt(GridPosition cell)
    {
        if (pictures.ContainsKey("spawners"))
            return char.IsDigit(Letter("spawners", cell)) ? Letter("spawners", cell) - '0' : -1;
        return IsActive(cell) && Enumerable.Range(0, cell.Y).All(y => !IsActive(new(cell.X, y))) ? 0 : -1;
    }

    /// <summary>A name, and in any order the hits, the colours and where it points.</summary>
    private Kind ToKind(char letter, string[] words)
    {
        int id = Named(words[0]);
        var usual = pieces.allRegisteredPieces[id].pieceInsArgs;
        int hits = words.Skip(1).Where(word => int.TryParse(word, out _)).Select(int.Parse).FirstOrDefault(usual.pieceClearNum);
        int[] colors = [.. words.Skip(1).Where(word => names.TryGetValue(word, out int color) && color <= 5).Select(word => names[word])];
        if (colors.Length == 0)
            colors = [.. Enumerable.Range(1, 5).Where(color => usual.pieceColors.HasFlag((PieceColors)(1 << (color - 1))))];
        return new Kind(letter, id, hits, colors, words.Contains("up") || words.Contains("left"));
    }

    private static int Named(string name) =>
        names.TryGetValue(name, out int id) ? id : throw new FormatException($"There is no piece called \"{name}\".");

    /// <summary>A goal without a number wants all that are drawn.</summary>
    private int[] ToGoal(string text, Dictionary<int, int> drawn)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int goal = GoalOf(Named(words[0]));
        return [goal, words.Length > 1 ? int.Parse(words[1]) : drawn[goal]];
    }

    private int GoalOf(int id) => pieces.allRegisteredPieces[id].pieceTargetReference.collectId;

    /// <summary>The basic pieces always come first, ordered by id.</summary>
    private static List<int> ToWeights(string text)
    {
        var weights = Enumerable.Range(1, 5).ToDictionary(id => id, _ => 0);
        foreach (string part in text.Split(',', StringSplitOptions.TrimEntries))
            weights[Named(part.Split(' ')[0])] = int.Parse(part.Split(' ')[^1]);
        return [.. weights.SelectMany(pair => new[] { pair.Key, pair.Value })];
    }

    /// <summary>Finds the piece that covers each cell of a picture.</summary>
    private Dictionary<GridPosition, Placed> Place(string picture)
    {
        var placed = new Dictionary<GridPosition, Placed>();
        foreach (var first in Cells)
        {
            char letter = Letter(picture, first);
            if (letter is '.' or '#' || placed.ContainsKey(first))
                continue;
            if (!IsActive(first))
                throw new FormatException($"There is a \"{letter}\" in the hole at {first}.");
            if (!kinds.TryGetValue(letter, out var kind))
                throw new FormatException($"Nobody says what \"{letter}\" is.");
            var piece = new Placed(kind, first, first + SizeAt(picture, first, kind) - new GridPosition(1, 1));
            foreach (
                var cell in Cells.Where(cell => cell.X >= first.X && cell.X <= piece.Last.X && cell.Y >= first.Y && cell.Y <= piece.Last.Y)
            )
                if (Letter(picture, cell) != letter || !placed.TryAdd(cell, piece))
                    throw new FormatException($"The piece \"{letter}\" at {first} is not whole.");
        }
        return placed;
    }

    private GridPosition SizeAt(string picture, GridPosition first, Kind kind)
    {
        int[] size = pieces.allRegisteredPieces[kind.Id].pieceInsArgs.pieceSize;
        if (kind.Id is not (Timbersaw or Curtain or Drill))
            return new(size[0], size[1]);
        // These are as large as they are drawn.
        return new(Length(GridPosition.Right), Length(GridPosition.Down));

        int Length(GridPosition step) => Enumerable.Range(1, 20).First(i => Letter(picture, first + step * i) != Letter(picture, first));
    }

    private int[][] ToRows(Dictionary<GridPosition, Placed> layer, bool hasColors = true) =>
        [
            .. Cells.Select(cell =>
            {
                if (!layer.TryGetValue(cell, out var piece))
                    return new[] { cell.X, cell.Y, 0, -1, -1 };
                if (cell != piece.Root)
                    return [cell.X, cell.Y, 0, piece.Root.X, piece.Root.Y];
                return [cell.X, cell.Y, piece.Kind.Id, piece.Kind.Hits, cell.X, cell.Y, .. hasColors ? piece.Kind.Colors : []];
            }),
        ];

    /// <summary>A piece's link to its neighbours: its far end, or its group and its joined sides.</summary>
    private static int[]? ToLink(Placed piece, Dictionary<GridPosition, Placed> middle)
    {
        var (root, head) = (piece.Root, piece.Head);
        switch (piece.Kind.Id)
        {
            case Timbersaw or Drill:
                return [root.X, root.Y, 0, head.X, head.Y];
            case Curtain:
                return [root.X, root.Y, 2, head.X, head.Y];
            case Cup or Ice:
                var core = GroupOf(root).First();
                return
                [
                    root.X,
                    root.Y,
                    0,
                    core.X,
                    core.Y,
                    IsJoined(root + GridPosition.Right) ? 1 : 0,
                    IsJoined(root + GridPosition.Down) ? 1 : 0,
                ];
            default:
                return null;
        }

        bool IsJoined(GridPosition cell) => middle.TryGetValue(cell, out var other) && other.Kind == piece.Kind;

        IEnumerable<GridPosition> GroupOf(GridPosition start)
        {
            var group = new List<GridPosition> { start };
            for (int i = 0; i < group.Count; i++)
                group.AddRange(
                    new[] { GridPosition.Up, GridPosition.Right, GridPosition.Down, GridPosition.Left }
                        .Select(step => group[i] + step)
                        .Where(cell => IsJoined(cell) && !group.Contains(cell))
                        .ToList()
                );
            return group.OrderBy(cell => cell.X).ThenBy(cell => cell.Y);
        }
    }
}
