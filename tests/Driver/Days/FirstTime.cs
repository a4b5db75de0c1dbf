using Gemvault.Home;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>A save from just before the player meets something for the first time: an unlock, a tutorial or a popup.</summary>
/// <param name="Level">The level that brings it, when it begins or when it is won.</param>
/// <param name="News">What is met.</param>
public sealed record FirstTime(int Level, string News, MemoryFolder Disk, DateTimeOffset Time)
{
    private const int LeagueRounds = 3;
    private const int LongestSearch = 10 * 60 * Stage.StepsPerSecond;

    /// <summary>Between two levels. It brings the lives back, and lets the events end on the way.</summary>
    private static readonly TimeSpan Rest = TimeSpan.FromHours(3);

    /// <summary>Whether a tutorial begins that is shown only once.</summary>
    public bool HasTutorial { get; private init; }

    private static bool IsInLeague => UserDataManager.NextLevelID > UserDataManager.GameConfigSO.maxLevel;

    /// <summary>Finds them from the first level to the champions league, by a calm player who wins every level with the first move.</summary>
    public static List<FirstTime> FindAll(int lastLevel = int.MaxValue)
    {
        List<FirstTime> found = [];
        HashSet<string> known = [];
        var disk = new MemoryFolder();
        var game = SavedDay.Start(1, disk, new DeviceClock());
        var sights = new Sights();
        var person = SingleTry.NewPerson(game, 1, sights);
        for (int rounds = 0; rounds < LeagueRounds && UserDataManager.NextLevelID <= lastLevel; rounds += IsInLeague ? 1 : 0)
        {
            var (save, time) = (disk.Copy(), game.Clock.UtcNow);
            EnterLevel(game, person);
            int level = UserDataManager.NextLevelID;
            string[] lessons = GuideManagerInGame.IsGuiding ? ["lesson"] : [];
            new LevelPlayer(game).Win(0);
            ActUntil(game, person, () => person.IsDone);
            string[] tutorials = [.. UserDataManager.Instance.userData.guideModelData.Keys.Select(key => $"{key}").Where(known.Add)];
            string[] news = [.. tutorials, .. sights.Popups.Keys.Where(known.Add), .. lessons];
            if (news.Length > 0)
                found.Add(new(level, string.Join(", ", news), save, time) { HasTutorial = tutorials.Length > 0 });
            game.Sleep(Rest);
        }
        return found;
    }

    /// <summary>Half of the seeds get one that shows a tutorial at home, because a tutorial can lock the whole screen.</summary>
    public static FirstTime Pick(List<FirstTime> all, ulong seed)
    {
        var random = new RandomSource(seed);
        return random.Pick(random.Chance(0.5f) ? all.FindAll(time => time.HasTutorial) : all);
    }

    /// <summary>
    /// Starts the game there. The player may first go on calmly: into the level, to its win, or, mostly, to the arrival at home.
    /// </summary>
    public Driver Start(ulong seed)
    {
        int calmSteps = new RandomSource(seed + 1).Int(6);
        var game = SavedDay.Start(seed, Disk.Copy(), new DeviceClock(Time));
        var person = SingleTry.NewPerson(game, seed, new Sights());
        if (calmSteps > 0)
            EnterLevel(game, person);
        if (calmSteps > 1)
            new LevelPlayer(game, seed).Win(0);
        if (calmSteps > 2)
            ActUntil(game, person, () => HomeSceneUIManager.Exist && UserDataManager.HomeSceneSwitchFlag);
        return game;
    }

    private static void EnterLevel(Driver game, Person person)
    {
        var player = new LevelPlayer(game);
        person.SitDown(1);
        ActUntil(game, person, () => player.CanMove || LevelPlayer.IsTutorialOrPropActive);
    }

    private static void ActUntil(Driver game, Person person, Func<bool> condition)
    {
        for (long end = game.Stage.Clock.Frame + LongestSearch; !condition(); person.Act())
            if (game.Stage.Clock.Frame > end)
                throw new TimeoutException($"The calm player is stuck at: {string.Join(" | ", game.Texts)}");
    }
}
