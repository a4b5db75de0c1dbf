using Gemvault.App;
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing;

/// <summary>A player of the live events, at the real home screen. Levels are won and lost without being played.</summary>
public sealed class EventPlayer
{
    private MemoryFolder disk = new();
    private readonly Action<Driver>? prepare;

    /// <param name="level">The next level.</param>
    /// <param name="only">The event that is tested; no other appears at home.</param>
    /// <param name="clock">The device's time and zone.</param>
    /// <param name="prepare">Runs before every start of the game, to change configuration or attach the kit.</param>
    public EventPlayer(int level, EventType? only = null, DeviceClock? clock = null, Action<Driver>? prepare = null)
    {
        this.prepare = prepare;
        if (only is { } type)
            this.prepare += _ => Foundation.Configs.Get<EventOrder>().events = [type];
        if (only is not (null or EventType.CardCollect))
            this.prepare += _ => CardSeason.KeepLocked();
        Game = new Driver(data: disk, clock: clock);
        LoadAtLevel(level);
        UserDataManager.SaveToFile();
        Restart();
    }

    /// <summary>The running game; <see cref="Restart"/> replaces it.</summary>
    public Driver Game { get; private set; }

    /// <summary>The id of the top popup, or "Home".</summary>
    public static string Top => PopupManager.CurrentPage?.Name ?? "Home";

    public static bool CanClick => ButtonBase.CanClick() && !PopupManager.IsBusy && HomeSceneUIManager.Instance?.CanClick() == true;

    /// <summary>Loads a new player at a level into the current stage, with no other popup or tutorial due.</summary>
    public static void LoadAtLevel(int level)
    {
        UserDataManager.Instance.InitCheck(false);
        var player = UserDataManager.Instance.userData;
        player.nextLevel = level;
        player.levelEvent = int.MaxValue;
        player.defaultName = false;
        player.userName = "Robin";
        player.rateUsData.hasRate = true;
        UserDataManager.Instance.InitEventDataMgr();
    }

    /// <summary>Loads a player who has seen every tutorial, has entered the race, and has points in every event that is open.</summary>
    public static void LoadInAllEvents(int level)
    {
        LoadAtLevel(level);
        SkipTutorials();
        RecordWin();
        KartRaceDataMgr.Instance.StartEvent();
        for (int win = 0; win < 6; win++)
            RecordWin(multiplier: 3);
    }

    /// <summary>Notes every tutorial as seen.</summary>
    public static void SkipTutorials()
    {
        foreach (var key in Enum.GetValues<GuideModelKey>())
            UserDataManager.Instance.SaveGuideStep(key, 99);
    }

    /// <summary>Restores all areas, without which the champions league can't be entered.</summary>
    public static void BuildAllAreas()
    {
        UserDataManager.Instance.userData.currentScene = UserDataManager.SceneCount;
        Array.Fill(UserDataManager.BuildStage, 3);
    }

    /// <summary>Records a won level without changing the scene. Its tokens count 1, 3 or 5 times, and twice that if doubled.</summary>
    public static void RecordWin(int multiplier = 1, bool isDoubled = false)
    {
        StartLevel();
        UserDataManager.Instance.doubleManeyTimes = multiplier;
        UserDataManager.Instance.inDoubleTime = isDoubled;
        UserDataManager.LevelSuccess();
        UserDataManager.SaveRewards();
    }

    /// <summary>Records a lost level without changing the scene.</summary>
    public static void RecordLoss()
    {
        StartLevel();
        UserDataManager.LevelFailed();
    }

    /// <summary>
    /// Closes the game at many moments of a sequence: each time a new player is brought to its start, plays on for some steps,
    /// restarts and is checked.
    /// </summary>
    public static void CloseAtEveryStep(Func<EventPlayer> begin, float seconds, Action<EventPlayer> check, int every = 20)
    {
        for (int steps = 0; steps <= seconds * Stage.StepsPerSecond; steps += every)
        {
            var player = begin();
            player.Game.Step(steps);
            player.Restart();
            try
            {
                check(player);
            }
            catch (Exception error)
            {
                throw new InvalidOperationException($"Closed after {steps} steps: {error.Message}", error);
            }
        }
    }

    /// <summary>Wins a level and begins to arrive at home.</summary>
    public void Win(int multiplier = 1, bool isDoubled = false)
    {
        RecordWin(multiplier, isDoubled);
        ComeHome();
    }

    public void Lose()
    {
        RecordLoss();
        ComeHome();
    }

    /// <summary>Ends the game without warning, lets time pass (or turns it back), and begins to arrive at home again.</summary>
    public void Restart(double daysLater = 0)
    {
        SkipDays(daysLater);
        Game = new Driver(data: disk, clock: Game.Clock);
        prepare?.Invoke(Game);
        Boot.RegisterAll();
        ComeHome();
    }

    /// <summary>
    /// Closes the game at this step, starts it again after some days, and returns the values that it has lost: those that differ from
    /// a game that was closed only after it had come home and had saved all that it knew.
    /// </summary>
    public string[] CloseAndCompare(double daysLater = 0)
    {
        var (closed, time) = (disk.Copy(), Game.Clock.UtcNow);
        KnownState.Save();
        ComeHome();
        WaitForEvents();
        KnownState.Save();
        Game.Step();
        Reopen(disk);
        string[] expected = KnownState.Read();
        Reopen(closed.Copy());
        string[] found = KnownState.Read();
        // Reading has saved what the game knew.
        Reopen(closed);
        return [.. expected.Except(found).Select(value => $"- {value}"), .. found.Except(expected).Select(value => $"+ {value}")];

        void Reopen(MemoryFolder files)
        {
            disk = files;
            Game.Clock.Set(time);
            Restart(daysLater);
            WaitForEvents();
        }
    }

    /// <summary>Moves the device's clock while the game runs.</summary>
    public void SkipDays(double days) => Game.Clock.Skip(TimeSpan.FromDays(days));

    /// <summary>Waits until a popup is on top and takes input.</summary>
    public void WaitFor(string popup)
    {
        Game.Until(() => Top == popup && CanClick, what: popup);
        Game.Seconds(0.4f);
    }

    /// <summary>Waits until the arrival is over, closing every popup with the back key, and returns their ids.</summary>
    public List<string> CloseAllPopups()
    {
        List<string> seen = [];
        while (seen.Count < 50)
        {
            Game.Until(() => CanClick && (PopupManager.IsOpen || HomeSceneManager.HasArrived));
            if (!PopupManager.IsOpen)
                return seen;
            seen.Add(Top);
            Game.Press(Key.Back);
        }
        throw new InvalidOperationException($"The popups never end: {string.Join(", ", seen.Distinct())}");
    }

    private static void StartLevel()
    {
        UserDataManager.UseStartItems(false, false, false, true, -1);
        UserDataManager.Instance.RefreshAllLevelData();
        UserDataManager.Instance.userData.safeFinishFlag = false;
    }

    private void WaitForEvents() => Game.Until(() => HomeSceneUIManager.Instance?.homeBtnsLayoutGroups[0].Children.Count > 0);

    private void ComeHome()
    {
        Game.Stage.Scenes.Load(HomeScene.SceneName);
        Game.Step();
    }
}
