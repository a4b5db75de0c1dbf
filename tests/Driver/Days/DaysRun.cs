using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>
/// One <see cref="Person"/> from no save on, day after day: three sittings a day, days away, and the game closed at random moments.
/// A fault is noted, and the run goes on.
/// </summary>
public sealed class DaysRun
{
    /// <summary>A hundred days from here on pass a change of daylight saving, three months' ends and a year's end.</summary>
    public static readonly DateTime FirstDay = new(2030, 10, 10);
    public static readonly TimeZoneInfo Zone = TimeZones.Find("Europe/Berlin");

    /// <summary>The days that nobody is away on, because their saves are kept.</summary>
    public static readonly int[] SavedDays = [1, 10, 40, 100];

    private const int LongestLock = 40 * Stage.StepsPerSecond;
    private const int LongestWithoutTry = 20 * 60 * Stage.StepsPerSecond;
    private static readonly int[] SittingHours = [7, 12, 19];

    private readonly RandomSource random;
    private readonly DeviceClock clock = new(At(FirstDay), Zone);
    private readonly LifeBook lives;
    private Person? person;
    private TestKit kit = null!;
    private long closingFrame;
    private long lastTryFrame;
    private int daysAway;
    private int[] lastHoldings = [];

    public DaysRun(ulong seed)
    {
        Seed = seed;
        Habits = Habits.Of(seed);
        random = new RandomSource(seed);
        lives = new LifeBook(Ledger);
    }

    public ulong Seed { get; }
    public Habits Habits { get; init; }

    /// <summary>Runs at every start of the game, before it boots.</summary>
    public Action<Driver>? Prepare { get; init; }

    /// <summary>The last day that was played or spent away, from 1.</summary>
    public int Day { get; private set; }
    public Driver Game { get; private set; } = null!;
    public MemoryFolder Disk { get; private set; } = new();
    public Ledger Ledger { get; } = new();
    public Sights Sights { get; } = new();
    public List<string> Faults { get; } = [];

    /// <summary>At the end of each day.</summary>
    public List<Standing> Standings { get; } = [];

    /// <summary>When the last main level had just been won.</summary>
    public Standing? AtLastLevel { get; private set; }

    /// <summary>Raised at home whenever the books have been compared.</summary>
    public event Action? Rested;

    private long Frame => Game.Stage.Clock.Frame;

    public void PlayDay()
    {
        Day++;
        if (daysAway == 0 && Day > 3 && random.Chance(0.04f))
            daysAway = random.IntInclusive(1, 5);
        if (daysAway > 0 && daysAway-- > 0 && !SavedDays.Contains(Day))
            Sights.Count(Sights.DaysAway);
        else
            PlaySittings();
        Standings.Add(new(this));
    }

    private void PlaySittings()
    {
        float tries = Habits.TriesOn(Day) * random.Float(0.6f, 1.5f) / SittingHours.Length;
        foreach (int hour in SittingHours)
            Sit(FirstDay.AddDays(Day - 1).AddHours(hour + random.Float(0, hour > 18 ? 4.8f : 3)), (int)MathF.Round(tries));
    }

    private static DateTimeOffset At(DateTime local) => new(local, Zone.GetUtcOffset(local));

    private void Sit(DateTime time, int tries)
    {
        bool isLeftRunning = person is not null && random.Chance(0.25f);
        if (isLeftRunning)
            Game.Stage.Pause();
        else if (person is not null)
            Close();
        clock.Set(At(time).ToUniversalTime());
        if (isLeftRunning)
            Game.Stage.Resume();
        else
            Start();
        person!.SitDown(tries);
        for (int failures = 0; failures < 3 && !TryPlay(); failures++)
            Restart();
    }

    private void Start()
    {
        Game = new Driver((ulong)random.Int(int.MaxValue), Disk, clock, hasDisplay: false);
        Game.Stage.Log.Written += line =>
        {
            if (line.Level == LogLevel.Error)
                Fault(line.Text);
        };
        kit = new TestKit(Game);
        DeviceBridge.Attach(kit);
        Configs.Get<DesktopKitConfig>().isConsentCountry = Habits.IsAskedForConsent;
        if (random.Chance(0.03f))
            kit.Answers["isRewardAdLoaded"] = false;
        if (Habits.HasTallWindow)
            Game.Stage.Screen.Resize(500, 1100);
        Prepare?.Invoke(Game);
        Boot.Start(Game.Stage);
        person = new Person(Game, Habits, random, Ledger, lives, Sights);
        person.LevelStarted += OnTry;
        person.Rested += CheckBooks;
        closingFrame = long.MaxValue;
        lastTryFrame = 0;
        Sights.Count("starts");
    }

    private void Restart()
    {
        int tries = person!.TriesLeft;
        Close();
        clock.Skip(TimeSpan.FromSeconds(random.Int(5, 300)));
        Start();
        person.SitDown(tries);
    }

    /// <summary>Plays to the end of the sitting; false if the game got stuck.</summary>
    private bool TryPlay()
    {
        try
        {
            for (long lastAct = Frame; !person!.IsDone; Sights.Listen(kit))
            {
                if (person.Act())
                    lastAct = Frame;
                if (Frame - lastAct > LongestLock)
                    throw new TimeoutException($"Nothing takes a click; {ButtonBase.LockLevel} locks are up.");
                if (Frame - lastTryFrame > LongestWithoutTry)
                    throw new TimeoutException("No level is reached.");
                PlanClosing();
                if (Frame < closingFrame)
                    continue;
                Sights.Count(Sights.Closings);
                Restart();
                lastAct = 0;
            }
            lastTryFrame = Frame;
            return true;
        }
        catch (Exception problem)
        {
            Fault($"{(problem is TimeoutException ? problem.Message : problem)}\n  On the screen: {string.Join(" | ", Game.Texts)}");
            return false;
        }
    }

    private void OnTry()
    {
        Sights.Count(Sights.Tries);
        lastTryFrame = Frame;
        Ledger.ForgetPaidRepeats();
        if (random.Chance(0.02f))
            closingFrame = Frame + random.Int(60 * Stage.StepsPerSecond);
    }

    /// <summary>Every change of the holdings, and every promise, may be followed at once by the end of the program.</summary>
    private void PlanClosing()
    {
        int[] now = [.. Ledger.Holdings.Amounts, .. Enum.GetValues<Account>().Select(account => Ledger[account])];
        if (!now.SequenceEqual(lastHoldings) && random.Chance(0.015f))
            closingFrame = Frame + (random.Chance(0.5f) ? 0 : random.Int(120));
        lastHoldings = now;
    }

    /// <summary>
    /// Goes on from a copy of the disk as it is now. A prize is granted before it is shown, so the closed game first plays on, unsaved,
    /// until it has shown what it had granted.
    /// </summary>
    private void Close()
    {
        Sights.Listen(kit);
        Disk = Disk.Copy();
        if (UserDataManager.Instance.initialized)
        {
            person!.BookUnreadWin();
            int waitingCards = Holdings.WaitingCards;
            Ledger.BeginClosing();
            for (long end = Frame + LongestLock; Ledger.HasUnshownGrant && Frame < end; )
                person.Act();
            Ledger.EndClosing();
            Ledger.Book("pack that was never shown", Account.Cards, waitingCards);
        }
    }

    private void CheckBooks()
    {
        if (lives.IsChanging)
            return;
        if (Ledger.Check() is { } fault)
            Fault(fault);
        if (UserDataManager.NextLevelID > UserDataManager.GameConfigSO.maxLevel)
            AtLastLevel ??= new(this);
        Rested?.Invoke();
    }

    private void Fault(string what) =>
        Faults.Add(
            $"Seed {Seed}, day {Day} at {Game.Stage.Clock.LocalNow:HH:mm}, level {UserDataManager.NextLevelID}: {what}"
                + $"\n  Clicks: {Sights.RecentClicks}"
        );
}
