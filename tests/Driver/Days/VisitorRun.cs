using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>
/// A person who looks in now and then: stays away for days and weeks, closes the game on any page, and starts it once in a while with a
/// wrong clock. A few moves decide a level, so that a year takes a minute. Each kind of fault is noted once.
/// </summary>
public sealed class VisitorRun
{
    private const int LongestLock = 40 * Stage.StepsPerSecond;
    private const int LongestWithoutTry = 10 * 60 * Stage.StepsPerSecond;
    private const int LongestUntilClosed = 100 * Stage.StepsPerSecond;

    private readonly RandomSource random;
    private readonly DeviceClock clock;
    private readonly Sights sights = new();
    private readonly Silence silence = new();
    private readonly SeasonGoods goods = new();
    private readonly HashSet<string> knownFaults = [];
    private MemoryFolder disk;
    private Driver game = null!;
    private Person? person;
    private LevelPlayer levelPlayer = null!;
    private TimeSpan clockError;

    /// <summary>The latest time that any start has shown. After one with a wrong clock it may lie ahead.</summary>
    private long latestTime;
    private bool hasPlayed;
    private bool isWinning;

    /// <summary>Every third seed goes on from a far-advanced player's day 40. The others begin without a save.</summary>
    public VisitorRun(ulong seed)
    {
        Seed = seed;
        random = new RandomSource(seed);
        (disk, clock) = seed % 3 == 0 ? Day40.Read() : (new(), new(DaysRun.FirstDay, DaysRun.Zone));
    }

    public ulong Seed { get; }

    /// <summary>Runs at every start of the game, before it boots.</summary>
    public Action<Driver>? Prepare { get; init; }
    public int Visits { get; private set; }
    public List<string> Faults { get; } = [];

    private static bool AreEventsShown => HomeSceneUIManager.Instance?.homeBtnsLayoutGroups[0].Children.Count > 0;

    /// <summary>The seasons of the champions league follow each other without a gap, but none can be entered in its last hour.</summary>
    private bool IsSeasonOpen
    {
        get
        {
            var kit = Configs.Get<DesktopKitConfig>();
            double length = 24 * kit.championsSeasons.days;
            return (clock.UtcNow - kit.firstSeasonStart).TotalHours % length < length - 1;
        }
    }

    private bool SaysComingSoon =>
        game.Stage.Root.All<PopupText>().Exists(toast => toast.Find<Label>()!.Text == game.Stage.Texts.Get("ComingSoon"));
    private long Frame => game.Stage.Clock.Frame;

    /// <summary>Stays away for hours, sometimes for weeks, and then plays a few levels.</summary>
    public void Visit()
    {
        Visits++;
        var absence = TimeSpan.FromHours(random.Float(3, 30) * (random.Chance(0.12f) ? random.Float(2, 50) : 1));
        // Runs that were started while the clock was ahead are kept, and hidden until a start at the right time.
        bool isComparable = person is { IsDone: true } && AreEventsShown && latestTime <= game.Stage.Clock.Now;
        if (isComparable && random.Chance(0.2f))
            CompareWithOpenGame(absence);
        else
            clock.Skip(absence);
        if (random.Chance(0.05f))
            StartWithWrongClock();
        Sit(random.IntInclusive(1, 5), random.Chance(0.3f) ? random.Int(LongestUntilClosed) : int.MaxValue);
        goods.Check(latestTime).ForEach(Fault);
        if (hasPlayed)
            silence.EndVisit().ForEach(Fault);
    }

    /// <summary>It is wrong by minutes to a year, and right the next time.</summary>
    private void StartWithWrongClock()
    {
        clockError = TimeSpan.FromMinutes(Math.Pow(10, random.Float(0.5f, 5.72f)) * random.Pick([-1, 1]));
        clock.Skip(clockError);
        Sit(random.Int(3), random.Int(LongestUntilClosed));
        clock.Skip(-clockError);
        clockError = default;
    }

    /// <summary>Leaves the game open at home for that time, and closes a copy of it. Both must then tell the same.</summary>
    private void CompareWithOpenGame(TimeSpan absence)
    {
        for (var end = clock.UtcNow + absence; clock.UtcNow < end; game.Seconds(1.1f))
            game.Sleep(TimeSpan.FromHours(Math.Min(1, (end - clock.UtcNow).TotalHours)));
        var open = EndedRuns.Read();
        var closedDisk = disk.Copy();
        Start();
        game.Until(() => AreEventsShown);
        EndedRuns.Compare(open, EndedRuns.Read()).ForEach(Fault);
        disk = closedDisk;
    }

    private void Sit(int tries, int endFrame)
    {
        Start();
        hasPlayed = false;
        person!.SitDown(tries);
        try
        {
            PlayUntil(endFrame);
            if (person.IsDone && !hasPlayed && tries > 0 && UserDataManager.HaveLife)
                Fault("No level can be played.");
        }
        catch (Exception problem)
        {
            Fault(problem is TimeoutException ? problem.Message : $"{problem}");
        }
        latestTime = Math.Max(latestTime, game.Stage.Clock.Now);
        disk = disk.Copy();
    }

    private void PlayUntil(int endFrame)
    {
        for (long lastAct = 0; !person!.IsDone && Frame < endFrame; silence.Watch())
        {
            if (Act())
                lastAct = Frame;
            if (Frame - lastAct > LongestLock)
                throw new TimeoutException("Nothing takes a click.");
            if (!hasPlayed && Frame > LongestWithoutTry)
                throw new TimeoutException("No level is reached.");
            if (!SaysComingSoon)
                continue;
            if (IsSeasonOpen && clockError == default)
                Fault("The game has no level, though a season is open.");
            return;
        }
    }

    private bool Act()
    {
        if (!levelPlayer.CanMove || LevelPlayer.IsTutorialOrPropActive)
            return person!.Act();
        if (isWinning && levelPlayer.TryWin(random.Int(3)))
            return true;
        if (!isWinning)
            GameManager.Moves = 1;
        levelPlayer.Move();
        return true;
    }

    private void Start()
    {
        game = new Driver((ulong)random.Int(int.MaxValue), disk, clock, hasDisplay: false);
        game.Stage.Log.Written += line =>
        {
            if (line.Level == LogLevel.Error)
                Fault(line.Text);
        };
        DeviceBridge.Attach(new DesktopKit());
        Prepare?.Invoke(game);
        Boot.Start(game.Stage);
        levelPlayer = new LevelPlayer(game, (ulong)random.Int(int.MaxValue));
        person = SingleTry.NewPerson(game, Seed, sights);
        person.LevelStarted += () =>
        {
            hasPlayed = true;
            isWinning = random.Chance(0.8f);
        };
    }

    private void Fault(string what)
    {
        if (!knownFaults.Add(what.Split('\n')[0]))
            return;
        string wrongClock = clockError == default ? "" : $" with a clock that is wrong by {clockError.TotalDays:0.00} days";
        Faults.Add(
            $"Visitor {Seed}, visit {Visits} at {game.Stage.Clock.LocalNow:yyyy-MM-dd HH:mm}{wrongClock}, level {UserDataManager.NextLevelID}: {what}"
                + $"\n  Clicks: {sights.RecentClicks}\n  On the screen: {string.Join(" | ", game.Texts)}"
        );
    }
}
