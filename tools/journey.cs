#!/usr/bin/env dotnet
#:project ../tests/Gallery/Gallery.csproj
#:property PublishAot=false

// Plays a new player's first levels, with home in between, and saves small screenshots in artifacts/journey.
//   dotnet run -c Release tools/journey.cs -- [LEVELS] [SEED]
using Gemvault.App;
using Gemvault.Engine;
using Gemvault.Gallery;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Testing;

var levels = args.Length > 0 ? int.Parse(args[0]) : 5;
var seed = args.Length > 1 ? ulong.Parse(args[1]) : 1;
// The order is a priority: Act presses the first of these that it finds.
string[] answers = ["Continue_Button", "Collect", "Common_Play_Button", "RetryPopup_Retry_Button", "Common_TapToClaim"];

using var studio = new Studio();
var driver = new Driver(seed);
driver.Stage.Screen.Resize(270, 480);
Boot.Start(driver.Stage);
var player = new LevelPlayer(driver, seed) { IsGreedy = true };
// A level with a popup over it doesn't count as play, so popups are photographed at the shorter
// interval.
var camera = new Camera(
    studio,
    Directory.CreateDirectory("artifacts/journey").FullName,
    () => driver.Stage.Find<GameManager>() is not null && GameManager.LevelProgress == LevelProgress.Playing && !PopupManager.IsOpen
);
driver.Stage.Root.Children.Add(camera);

int idleRounds = 0;
while (UserDataManager.NextLevelID <= levels)
{
    driver.Step(10);
    // Each round advances 10 steps, so 360 idle rounds are 3600 steps, the same minute that the
    // last line divides by. Any action sets the count back to 0.
    if (idleRounds > 360)
        throw new TimeoutException($"Nothing to do for a minute: {string.Join(" | ", driver.Texts)}");
    // Catches a game that stays busy without progress, which the idle count can't see. Five levels
    // allow 2000 pictures.
    if (camera.Count > 400 * levels)
        throw new TimeoutException("The levels take too long.");
    idleRounds = Act() ? 0 : idleRounds + 1;
}
foreach (string error in driver.Errors)
    Console.WriteLine(error);
Console.WriteLine($"{driver.Stage.Clock.Frame / 3600f:0.0} minutes in {camera.Count} pictures");

// Does the next thing that a player would do, if there is one.
bool Act()
{
    // The order of the branches matters. Moves on the board need no clickable buttons, so they
    // come first; a button on the guide layer goes before the known answers, and Back closes a
    // popup that has none of them. Only then are the build screen closed and the next level
    // opened.
    if (!PopupManager.IsOpen && (player.CanMove || LevelPlayer.IsTutorialOrPropActive))
        player.Move();
    else if (!ButtonBase.CanClick())
        return false;
    else if (driver.Shown().OfType<ButtonBase>().FirstOrDefault(button => button.Layer == Layer.GuideLayer) is { } taught)
        Press(taught);
    else if (answers.Select(driver.Find).FirstOrDefault(node => node is not null) is { } answer)
        Press(answer);
    else if (PopupManager.IsOpen)
        driver.Press(Key.Back);
    else if (driver.Stage.Find<BuildUIManager>() is { IsShown: true } buildScreen)
        Press(buildScreen.Find<CloseButton>()!);
    else if (HomeSceneUIManager.Instance?.CanClick() == true)
        Press(HomeSceneUIManager.LevelBtn!);
    else
        return false;
    return true;
}

void Press(Node node)
{
    // The game runs on during this wait and may destroy the node, so it is checked again before
    // the tap.
    driver.Seconds(0.7f);
    if (!node.IsDestroyed)
        driver.Tap(node);
}

/// <summary>Takes screenshots at intervals, more often outside of play.</summary>
sealed class Camera(Studio studio, string folder, Func<bool> isPlay) : Node, ILateStep
{
    /// <summary>
    /// Starts at 0, so the first LateStep takes a picture at once.
    /// </summary>
    private int wait;

    public int Count { get; private set; }

    public void LateStep()
    {
        if (--wait > 0)
            return;
        // The interval is chosen when a picture is taken; if play begins or ends during the wait,
        // the pace changes only after the next picture.
        wait = isPlay() ? 240 : 45;
        using var picture = studio.Draw(Stage!);
        using var file = File.Create(Path.Combine(folder, $"{Count++:0000}.png"));
        picture.Encode(file, SkiaSharp.SKEncodedImageFormat.Png, 90);
    }
}
