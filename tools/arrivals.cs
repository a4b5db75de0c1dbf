#!/usr/bin/env dotnet
#:project ../tests/Gallery/Gallery.csproj
#:property PublishAot=false

// Films arrivals at home, from a save that tools/days.cs has written, into artifacts/arrivals/SAVE-ARRIVAL-STEP.png.
//   dotnet run -c Release tools/arrivals.cs -- SAVE [--every 12] [--size 270x480] [ARRIVAL ...]
using Gemvault.App;
using Gemvault.Engine;
using Gemvault.Gallery;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Testing;
using Gemvault.Testing.Days;

// Gives the argument after the option, or null if the option is absent. An option must have a
// value after it, or the index runs past the end.
string? Text(string name) => Array.IndexOf(args, name) is >= 0 and var i ? args[i + 1] : null;
int[] size = [.. (Text("--size") ?? "270x480").Split('x').Select(int.Parse)];
string folder = Directory.CreateDirectory("artifacts/arrivals").FullName;
using var studio = new Studio();
// Every Start hands this same disk and clock to a new Driver, which is how progress carries over
// from one arrival to the next.
var (disk, clock) = SavedDay.Read(args[0]);
Driver game = null!;
Person person = null!;
// The start of the picture names, or null while nothing should be filmed; Shoot checks it at each
// call.
string? filmed = null;

// Each goes on from the one before.
(string Name, Action Begin)[] arrivals =
[
    ("morning", () => Start(clock.UtcNow.AddHours(12))),
    ("win", () => Play(wins: true)),
    ("second-win", () => Play(wins: true)),
    ("doubled-hard-win", WinHardLevelInDoubleTime),
    ("loss", () => Play(wins: false)),
    ("days-away", () => Start(clock.UtcNow.AddDays(5))),
    ("new-month", () => Start(clock.UtcNow.AddMonths(1).AddDays(1 - clock.UtcNow.Day))),
];
// With no arrival named, all are filmed. Those not chosen are still played, because later ones
// build on their state.
bool filmsAll = !arrivals.Any(arrival => args.Contains(arrival.Name));
foreach (var (name, begin) in arrivals)
{
    filmed = filmsAll || args.Contains(name) ? $"{Path.GetFileName(args[0])}-{name}" : null;
    begin();
    ActUntil(() => person.IsDone);
    Console.WriteLine($"{name}: level {UserDataManager.NextLevelID}, {game.Stage.Clock.LocalNow:f} {string.Join('\n', game.Errors)}");
}

// Sets the clock before the game boots, so that the game starts at the new time. Each new Driver
// has its own stage, hence the new camera and person here.
void Start(DateTimeOffset time)
{
    clock.Set(time);
    game = new Driver(data: disk, clock: clock);
    game.Stage.Screen.Resize(size[0], size[1]);
    DeviceBridge.Attach(new DesktopKit());
    Boot.Start(game.Stage);
    game.Stage.Root.Children.Add(new Camera(int.Parse(Text("--every") ?? "12"), Shoot));
    person = SingleTry.NewPerson(game, 1, new Sights());
    person.SitDown(0);
}

// Filming is off from sitting down until the player can move, so home before the level isn't
// filmed, only the return to it. The name is kept in a local and put back before the level ends.
void Play(bool wins, Action? change = null)
{
    var player = new LevelPlayer(game);
    string? film = filmed;
    filmed = null;
    person.SitDown(1);
    ActUntil(() => player.CanMove);
    change?.Invoke();
    filmed = film;
    if (wins)
        player.Win(0);
    else
        player.RunOut();
}

void WinHardLevelInDoubleTime()
{
    UserDataManager.Instance.ObtainReward(CommonReward.SingleRewardArray(RewardType.doubleTokenTime, 30), LogEventRewardItemGetSource.none);
    // Runs as the change in Play, after the level has become playable and before it is won.
    Play(wins: true, () => UserDataManager.Instance.doubleManeyTimes = 3);
}

void ActUntil(Func<bool> condition)
{
    // The limit is 600 seconds of game time, counted in stage steps, not real time. The condition
    // is tested before each act, so nothing is done if it already holds.
    for (long end = game.Stage.Clock.Frame + 600 * Stage.StepsPerSecond; !condition(); person.Act())
        if (game.Stage.Clock.Frame > end)
            throw new TimeoutException($"Stuck at: {string.Join(" | ", game.Texts)}");
}

void Shoot(int step)
{
    if (filmed is null)
        return;
    using var picture = studio.Draw(game.Stage);
    using var file = File.Create(Path.Combine(folder, $"{filmed}-{step:0000}.png"));
    picture.Encode(file, SkiaSharp.SKEncodedImageFormat.Png, 90);
}

/// <summary>Shoots at intervals while home is shown, less often while a popup is at rest; it counts the steps since the arrival.</summary>
sealed class Camera(int every, Action<int> shoot) : Node, ILateStep
{
    private int steps;

    public void LateStep()
    {
        // Falls back to 0 whenever home isn't shown, so each arrival counts from 1. With every =
        // 12, pictures come at steps 12, 24 and 36, but under an open popup only at 36, 72 and so
        // on.
        steps = HomeSceneUIManager.Exist && UserDataManager.HomeSceneSwitchFlag ? steps + 1 : 0;
        if (steps > 0 && steps % (PopupManager.IsOpen ? 3 * every : every) == 0)
            shoot(steps);
    }
}
