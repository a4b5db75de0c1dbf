using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.LevelDrawing;

/// <summary>What the progression asks of each level number: its type, its win rate, and the obstacles known by then.</summary>
public sealed class LevelPlan
{
    public const int LastLevel = 320;
    public const int MinMoves = 15;
    public const int MaxMoves = 40;

    /// <summary>After so many levels their types repeat. The last one is a reward level.</summary>
    public const int TypeInterval = 50;

    private const int LastBeginnerLevel = 10;
    private const int FirstHardLevel = 25;

    /// <summary>
    /// Each kind of obstacle: the text of the tutorial that introduces it, and its pieces. The first piece names the kind.
    /// </summary>
    private static readonly (string Text, string[] Pieces)[] kinds =
    [
        ("Guide_Crate", ["crate"]),
        ("Guide_Grass", ["grass"]),
        ("Guide_Vase", ["vase"]),
        ("Guide_Ball", ["ball"]),
        ("Guide_ColorCrate", ["redcrate", "yellowcrate", "bluecrate", "greencrate", "purplecrate"]),
        ("Guide_Lawn", ["lawn"]),
        ("Guide_Fridge", ["refrigerator"]),
        ("Guide_Butter", ["butter"]),
        ("Guide_FlowerPot", ["flowerpot", "flowerfield"]),
        ("Guide_Cup", ["cup"]),
        ("Guide_Mailbox", ["mailbox"]),
        ("Guide_CoinJar", ["coinjar"]),
        ("Guide_Nest", ["nest", "bird"]),
        ("Guide_Shell", ["shell"]),
        ("Guide_Cupboard", ["sodacupboard"]),
        ("Guide_Helicopter", ["helicopter"]),
        ("Guide_SafetyBox", ["safetybox"]),
        ("Guide_LightBox", ["lightbox"]),
        ("Guide_Sculpture", ["sculpture"]),
        ("Guide_MagicHat", ["hat"]),
        ("Guide_Curtain", ["curtain"]),
        ("Guide_IceWall", ["ice"]),
        ("Guide_Timbersaw", ["timbersaw"]),
        ("Guide_Drill", ["drill"]),
        ("Guide_BombBox", ["bombbox"]),
    ];

    private readonly Dictionary<int, string> kindByPieceId;
    private readonly HashSet<int> tutorialLevels;

    public LevelPlan(Assets assets)
    {
        var tutorials = Json.Read<InGameGuideConfigSO>(assets.ReadText("config/InGameGuideConfigSO.json")!).allGuideInfo;
        tutorialLevels = [.. tutorials.Select(tutorial => tutorial.level)];
        Greetings = kinds.ToDictionary(kind => kind.Pieces[0], kind => tutorials.Single(tutorial => tutorial.textKey == kind.Text).level);
        kindByPieceId = kinds.SelectMany(kind => kind.Pieces.Select(piece => (PieceNames.IdOf(piece), kind.Pieces[0]))).ToDictionary();
        foreach (var (name, id) in PieceNames.All)
            if (!kindByPieceId.ContainsKey(id) && !IsKnownFromTheStart(id))
                throw new InvalidDataException($"{nameof(LevelPlan)}.{nameof(kinds)} doesn't say which kind of obstacle \"{name}\" is.");
    }

    /// <summary>The level that introduces each kind of obstacle.</summary>
    public IReadOnlyDictionary<string, int> Greetings { get; }

    public bool IsGreeting(int number) => Greetings.Values.Contains(number);

    public bool HasTutorial(int number) => tutorialLevels.Contains(number);

    /// <summary>The kind of obstacle that a piece belongs to; null for gems, powerups and coins.</summary>
    public string? KindOf(int pieceId) => kindByPieceId.GetValueOrDefault(pieceId);

    /// <summary>The <see cref="GameLevel.levelType"/> of a number.</summary>
    public static int TypeOf(int number) =>
        number < FirstHardLevel ? 0
        : number % TypeInterval == 0 ? GameLevel.Reward
        : number % 10 == 5 ? GameLevel.Hard
        : number % 10 == 9 ? GameLevel.SuperHard
        : 0;

    /// <summary>Null for a reward level, which cannot be lost.</summary>
    public Band? BandOf(int number) =>
        TypeOf(number) switch
        {
            GameLevel.Reward => null,
            GameLevel.Hard => new(38, 55),
            GameLevel.SuperHard => new(22, 38),
            _ when number <= LastBeginnerLevel => new(90, 100),
            _ when IsGreeting(number) || TypeOf(number - 1) == GameLevel.SuperHard => new(80, 95),
            _ => new(55, 90),
        };

    private static bool IsKnownFromTheStart(int pieceId) =>
        Constants.BasicPieceIds.Contains(pieceId) || Constants.PowerupPieceIds.Contains(pieceId) || pieceId == Constants.PieceCoinId;
}
