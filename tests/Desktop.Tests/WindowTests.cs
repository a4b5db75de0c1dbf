/*
 * Starts the installed program on a virtual display and compares it with a headless game that runs
 * inside the test. The headless game supplies the expected picture and, for the first level, the
 * cells to drag between. Its picture is drawn on the shared StudioThread, which is why the class
 * belongs to that collection. Files that the program is to find, such as a changed level or an old
 * save, must be written before game.Start.
 */
using System.Text.Json.Nodes;
using Gemvault.App;
using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Testing.Samples;
using SkiaSharp;

namespace Gemvault.Desktop.Tests;

/// <summary>Runs the real program and drives it from outside. It waits only for what it can observe: log, pixels and save file.</summary>
[Trait("Speed", "Slow"), Collection(nameof(StudioThread))]
public sealed class WindowTests(StudioThread thread) : IDisposable
{
    /// <summary>Leaves room for the tutorial's moving hand and the other animations.</summary>
    private const double MaxPixelDifference = 4;

    private readonly InstalledGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The goal of level 1 is cut down to its tutorial's move, so that the win depends on neither timing nor random numbers.
    /// </summary>
    [LinuxFact]
    public void A_new_player_wins_the_first_level()
    {
        var headless = new Driver();
        Boot.Start(headless.Stage);
        // Both conditions are needed: the tutorial's move can be read only once the game manager
        // exists and the guide is running.
        headless.Until(() => headless.Stage.Find<GameManager>() is not null && GuideManagerInGame.IsGuiding);
        var board = GameBoardManager.instance;
        var move = GuideManagerInGame.Instance.curGuideData!.guideMoves[0];
        // The piece that the tutorial moves sets the goal, so the match it makes is meant to meet
        // the goal of three.
        game.ChangeAsset("levels", "u_level1.json", text => WithGoalOfThree(text, board.slotGrid[move.fromPos].nextPiece!.id));

        game.Start();
        // This call also gives the headless screen the window's size, so it must come before
        // ScreenPixelOf uses PixelsPerUnit.
        WaitUntilWindowShows("the tutorial", headless);
        var from = ScreenPixelOf(move.fromPos);
        var to = ScreenPixelOf(move.toPos);

        // A drag may come before the board takes input, so it is repeated.
        game.WaitUntil("the win is saved", IsWinSaved, retry: () => game.Display.Drag(from, to));
        game.Stop();
        // Checked again after the stop, since closing the program must not undo the save.
        Assert.True(IsWinSaved());

        bool IsWinSaved() => game.Save.Contains("\"nextLevel\":2");

        SKPointI ScreenPixelOf(GridPosition cell)
        {
            // World positions count from the middle of the window with Y upwards, while screen
            // pixels count downwards. At 0.5 pixels per unit, a cell at (100, 60) lies 50 pixels
            // right of the middle and 30 above it.
            var offset = board.GetGridPositionWorldPosition(cell) * headless.Stage.Screen.PixelsPerUnit;
            return new SKPointI(game.Window.MidX + (int)offset.X, game.Window.MidY - (int)offset.Y);
        }
    }

    [LinuxFact]
    public void A_player_of_all_events_comes_home_after_a_month()
    {
        // The block closes the folder before the program starts, so that two owners do not use the
        // save at once.
        using (var files = new FileFolder(game.SaveFolder))
        {
            var monthAgo = new DeviceClock(DateTimeOffset.UtcNow.AddDays(-30), TimeZoneInfo.Local);
            new Driver(data: files, clock: monthAgo).AttachKit();
            EventPlayer.LoadInAllEvents(AllEvents.Level);
            UserDataManager.SaveToFile();
        }

        game.Start();
        game.WaitUntil("home is shown", () => game.Log.Contains("screen_homePage"));
        game.Stop();
        // A save that was not read would start again at the first levels and fail here.
        Assert.True((int)JsonNode.Parse(game.Save)!["nextLevel"]! > AllEvents.Level);
    }

    [LinuxFact]
    public void The_editor_opens()
    {
        var headless = new Driver();
        Boot.StartEditor(headless.Stage);

        game.Start("--editor");
        WaitUntilWindowShows("the editor", headless);
        game.Stop();
    }

    [LinuxFact]
    public void Leaving_full_screen_gives_the_window_back_its_size()
    {
        // The title bar that is double-clicked below, and maximising, come from the window
        // manager.
        using var windowManager = game.Display.Start("openbox");
        game.Start();
        game.WaitUntil("the splash screen is shown", () => game.Log.Contains("First frame"));
        var resized = new SKSizeI(320, 485);
        game.Display.Do($"search --onlyvisible --name Gemvault windowsize {resized.Width} {resized.Height} windowfocus");
        WaitForSize("resized", size => size == resized);
        FillScreenAndReturn("F11");
        WaitForSize("as large as before", size => size == resized);

        DoubleClickTitleUntil("maximised", size => size.Width == game.Display.Size.Width);
        // Measured, because the window manager decides how much height is left beside the title
        // bar.
        var maximized = SizeOfWindow();
        FillScreenAndReturn("alt+Return");
        WaitForSize("maximised again", size => size == maximized);
        // Returning to the first size shows that full screen did not overwrite the size from
        // before maximising.
        DoubleClickTitleUntil("no longer maximised", size => size == resized);
        game.Stop();

        // Held down, the key repeats, but must switch only once.
        void FillScreenAndReturn(string key)
        {
            string hold = $"keydown {key} sleep 1 keyup {key}";
            game.Display.Do(hold);
            // The second press must wait for full screen, or it could arrive while the window is
            // still changing.
            WaitForSize("as large as the screen", size => size == game.Display.Size);
            game.Display.Do(hold);
        }

        // Shortly after full screen has been left, the pointer jumps to the middle of the window, and a click can miss the title.
        void DoubleClickTitleUntil(string what, Func<SKSizeI, bool> condition) =>
            game.WaitUntil(
                $"the window is {what}",
                () =>
                {
                    // The size is tested before each double click, because one more on a window
                    // that has already changed would change it back.
                    if (!condition(SizeOfWindow()))
                        game.Display.Do($"mousemove {game.Display.Size.Width / 2} 14 click --repeat 2 --delay 50 1 sleep 1");
                    return condition(SizeOfWindow());
                }
            );

        void WaitForSize(string what, Func<SKSizeI, bool> condition) =>
            game.WaitUntil($"the window is {what}", () => condition(SizeOfWindow()));

        // A window that is not found counts as 0 by 0, so polling goes on instead of failing on
        // null.
        SKSizeI SizeOfWindow() => game.Display.FindWindow("Gemvault")?.Size ?? default;
    }

    private void WaitUntilWindowShows(string what, Driver headless)
    {
        // Both pictures must have the same size, because they are compared pixel by pixel.
        headless.Stage.Screen.Resize(game.Window.Width, game.Window.Height);
        headless.Seconds(2);
        // Drawn once, after two seconds of headless play; each poll then takes a new screenshot to
        // compare with it.
        using var expected = thread.Run(studio => studio.Draw(headless.Stage));
        game.WaitUntil($"the window shows {what}", IsOnScreen);

        bool IsOnScreen()
        {
            using var screenshot = game.Display.Capture(game.Window);
            return MeanDifference(expected, screenshot) < MaxPixelDifference;
        }
    }

    private static string WithGoalOfThree(string levelFile, int pieceId)
    {
        var level = JsonNode.Parse(levelFile)!;
        // The first row asks for three of the piece; the other three rows are zero.
        level["targetInfo"] = JsonNode.Parse($"[[{pieceId},3],[0,0],[0,0],[0,0]]");
        return level.ToJsonString();
    }

    /// <summary>The mean difference per colour channel, from 0 to 255.</summary>
    private static double MeanDifference(SKBitmap one, SKBitmap other) =>
        one.Pixels.Zip(other.Pixels, (a, b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue)).Average()
        / 3;
}
