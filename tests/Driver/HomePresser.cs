using Gemvault.App;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Testing.Days;

namespace Gemvault.Testing;

/// <summary>
/// Runs a <see cref="RandomPlayer"/> through the whole game, from the home screen into levels and back, and closes and reopens it on
/// the way. The game must always return to a state in which the player can go on.
/// </summary>
public sealed class HomePresser
{
    /// <summary>So many presses in one scene count as being stuck.</summary>
    private const int MaxPressesInScene = 4000;

    private readonly ulong seed;
    private readonly Func<ulong, MemoryFolder, DeviceClock, Driver> start;
    private readonly RandomPlayer presses;
    private LevelPlayer player;
    private Scene? scene;
    private int pressesInScene;
    private bool wasHome;
    private int wonBeforeRestart;

    /// <param name="seed">Another seed plays another game; the same one plays the same again.</param>
    /// <param name="level">The level to start at; level 1 begins without the home screen.</param>
    public HomePresser(ulong seed, int level = 1)
        : this(Start(seed, CreateSave(level), new DeviceClock()), seed, Start) { }

    /// <summary>Takes over a game that has been started from a <see cref="SavedDay"/> or a <see cref="FirstTime"/>.</summary>
    public HomePresser(Driver game, ulong seed)
        : this(game, seed, SavedDay.Start) { }

    private HomePresser(Driver game, ulong seed, Func<ulong, MemoryFolder, DeviceClock, Driver> start)
    {
        this.seed = seed;
        this.start = start;
        Game = game;
        player = new LevelPlayer(Game, seed);
        // One win can pass every box of the collect event, at more than a second each.
        presses = new RandomPlayer(Game, CanGoOn, seed) { Before = Play, LongestWait = 45 };
    }

    /// <summary>The number of level files.</summary>
    public static int LevelCount { get; } = Assets.Open().List("levels").Count(name => name.StartsWith("u_level"));

    /// <summary>The running game; a restart replaces it.</summary>
    public Driver Game { get; private set; }

    /// <summary>How often home was reached.</summary>
    public int HomeVisits { get; private set; }
    public int LevelsWon { get; private set; }

    /// <summary>A long celebration can be skipped.</summary>
    private bool CanGoOn() =>
        pressesInScene < MaxPressesInScene
            && ButtonBase.CanClick()
            && (PopupManager.IsOpen || player.CanMove || LevelPlayer.IsTutorialOrPropActive || IsHome)
        || DeviceBridge.IsKitInFront
        || Game.Stage.Find<Level.GameManager>() is { IsEnding: true } && Game.Find("Level_Skip_Label") is not null;

    private static bool IsHome => HomeSceneUIManager.Instance?.CanClick() == true;

    /// <summary>Presses so many times; throws when anything goes wrong.</summary>
    public void Press(int times) => presses.Play(times);

    /// <summary>After a rest that brings the lives back, a person must still reach the next level with the mouse alone.</summary>
    public void LetPersonGoOn()
    {
        Game.Sleep(TimeSpan.FromHours(3));
        // A video that is running, or a purchase that is under way, ends by itself.
        Game.Seconds(VideoCard.Seconds + 1);
        try
        {
            SingleTry.Play(Game, seed, endsInLevel: true);
        }
        catch (Exception problem)
        {
            throw new InvalidOperationException($"{problem.Message}\nAfter these presses:\n{presses.RecentPresses}", problem);
        }
    }

    /// <summary>Helps the run along: random input alone never wins a level and soon runs out of lives.</summary>
    private string? Play(RandomSource random)
    {
        Count();
        if (random.Chance(0.02f))
            return SimulateExternalEvent(random);
        if (UserDataManager.Life == 0)
            UserDataManager.AddLife(5, false, false);
        if (random.Chance(0.1f) && (Game.Find("Common_Play_Button") ?? (IsHome ? Game.Find<LevelButton>() : null)) is { } play)
        {
            Game.Tap(play);
            return "Play";
        }
        if (IsHome && random.Chance(0.05f))
        {
            Game.Tap(HomeSceneUIManager.LevelBtn!);
            return "The level button";
        }
        if (player.MaybeFollowTutorial(random) is { } action)
            return action;
        if (!player.CanMove || !random.Chance(0.5f))
            return null;
        if (random.Chance(0.02f))
            Level.GameManager.Moves = 1;
        if (random.Chance(0.03f) && player.TryWin(random.Int(3)))
            return "The winning move";
        player.Move();
        return $"Move, {Level.GameManager.Moves} left";
    }

    /// <summary>Simulates an external event: sleep, a resize, a language change, a reward or a restart.</summary>
    private string SimulateExternalEvent(RandomSource random)
    {
        switch (random.Int(6))
        {
            case 0:
                // Mostly short, or no event would last until its next win.
                float hours = random.Chance(0.3f) ? random.Float(-3, 60) : random.Float(0, 1);
                Game.Sleep(TimeSpan.FromHours(hours));
                return $"The machine sleeps, and its clock moves by {hours} hours";
            case 1:
                var (width, height) = (random.Int(200, 1600), random.Int(300, 1600));
                Game.Stage.Screen.Resize(width, height);
                return $"The window becomes {width} x {height}";
            case 2:
                Game.Stage.Texts.Language = random.Pick(Game.Stage.Texts.Languages);
                return $"The language becomes {Game.Stage.Texts.Language}";
            case 3:
                UserDataManager.Instance.ObtainReward(
                    CommonReward.SingleRewardArray(RewardType.doubleTokenTime, 10),
                    LogEventRewardItemGetSource.none
                );
                return "Tokens count double";
            default:
                Restart();
                return "The game is closed and opened again";
        }
    }

    /// <summary>Ends the game without warning. The copy keeps the closed game from writing on.</summary>
    private void Restart()
    {
        wonBeforeRestart = LevelsWon;
        var disk = (MemoryFolder)Game.Stage.Platform.Data;
        Game = start(seed, disk.Copy(), Game.Clock);
        player = new LevelPlayer(Game, seed);
        presses.GoOnIn(Game);
    }

    private void Count()
    {
        pressesInScene = scene == Game.Stage.Scenes.Active ? pressesInScene + 1 : 0;
        scene = Game.Stage.Scenes.Active;
        if (IsHome && !wasHome)
            HomeVisits++;
        wasHome = HomeSceneUIManager.Exist;
        LevelsWon = wonBeforeRestart + UserDataManager.Instance.curSessionWinTimes;
    }

    private static Driver Start(ulong seed, MemoryFolder disk, DeviceClock clock)
    {
        var game = new Driver(seed, disk, clock);
        if (seed % 2 == 0)
            game.AttachKit();
        Boot.Start(game.Stage);
        if (seed % 2 == 0)
            UnlockEverything();
        return game;
    }

    /// <summary>Unlocks the late features.</summary>
    private static void UnlockEverything()
    {
        var rules = UserDataManager.GameConfigSO;
        rules.startItemUnlockLevel = rules.streakBonusUnlockLevel = 1;
        Array.Clear(rules.PropUnlockLevel);
    }

    private static MemoryFolder CreateSave(int level)
    {
        var disk = new MemoryFolder();
        if (level == 1)
            return disk;
        _ = new Driver(data: disk);
        UserDataManager.Instance.InitCheck(false);
        UserDataManager.Instance.userData.nextLevel = level;
        UserDataManager.Instance.userData.gameItems = [99, 99, 99, 99];
        UserDataManager.SaveToFile();
        return disk;
    }
}
