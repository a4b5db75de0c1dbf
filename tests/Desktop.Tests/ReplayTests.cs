/*
 * Checks that a played session can be repeated from its recording, and that old recordings are
 * removed. Both the session and its replay get a Watcher node from Follow before the first step,
 * which notes the state of the stage in text. The two lists of notes must then be equal.
 */
namespace Gemvault.Desktop.Tests;

public sealed class ReplayTests : IDisposable
{
    private static readonly Assets assets = Assets.Open();
    private readonly string folder = Directory.CreateTempSubdirectory("gemvault").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_recorded_run_happens_again_in_the_same_way()
    {
        List<string> played;
        // The session has to be disposed before the replay opens its file, hence the inner block.
        using (var session = new PlayedSession(folder, 42, assets))
        {
            session.Resize(540, 960);
            played = Follow(session.Stage);
            // A fixed seed makes the taps the same in each test run, about one in five rounds.
            var hands = new Random(3);
            for (int i = 0; i < 600; i++)
            {
                if (hands.Next(5) == 0)
                    Tap(session.Stage, new Vector2(hands.Next(-500, 500), hands.Next(-900, 900)));
                if (i == 300)
                    session.Pause();
                if (i == 305)
                    session.Resume();
                // No steps are made while the stage is paused, but taps can still be sent then, so
                // the recording has to cope with input between steps.
                if (!session.Stage.IsPaused)
                    session.Step();
            }
        }
        using var replay = new Replay(Directory.GetFiles(Path.Combine(folder, "runs")).Single(), assets);
        var replayed = Follow(replay.Stage);
        while (!replay.IsOver)
            replay.Step();
        // Two empty lists would be equal as well.
        Assert.NotEmpty(played);
        Assert.Equal(played, replayed);

        static void Tap(Stage stage, Vector2 place)
        {
            stage.Input.Send(new InputEvent(InputKind.Down, place));
            stage.Input.Send(new InputEvent(InputKind.Up, place));
        }
    }

    [Fact]
    public void Only_the_last_runs_are_kept()
    {
        string runs = Directory.CreateDirectory(Path.Combine(folder, "runs")).FullName;
        // Writes 19 old runs, from 01 to 19. The new session adds one and five are kept: its own
        // and 16 to 19. So 15 is the newest that has to go.
        for (int i = 1; i < 20; i++)
            File.WriteAllText(Path.Combine(runs, $"2020-01-{i:00} 12.00.00.run"), "");
        new PlayedSession(folder, 1, assets).Dispose();
        Assert.Equal(5, Directory.GetFiles(runs).Length);
        Assert.DoesNotContain(Directory.GetFiles(runs), file => file.Contains("2020-01-15"));
    }

    /// <summary>Tells now and then what is on the screen, with a number of chance, which shows any difference in what went before.</summary>
    private static List<string> Follow(Stage stage)
    {
        var watcher = new Watcher();
        stage.Root.Children.Add(watcher);
        return watcher.Seen;
    }

    private sealed class Watcher : Node, ILateStep
    {
        private readonly DrawList drawList = new();

        public List<string> Seen { get; } = [];

        public void LateStep()
        {
            var clock = Stage!.Clock;
            // Notes every twentieth frame, so a difference that arises in between shows up in the
            // next note if it lasts.
            if (clock.Frame % 20 != 0)
                return;
            var shown = drawList
                .Collect(Stage.Root)
                .Select(item => item.Node is Label label ? label.Text : $"{item.Node.Name}{item.Node.WorldPosition}");
            // Drawing a random number here moves the stage's generator on, so the watcher must be
            // present in both runs. In return, one extra or missing draw earlier on is likely to
            // change this number.
            Seen.Add(
                $"{clock.Frame} {clock.Now} {Stage.Random.Int(1000)} {Stage.Screen.Size} {Stage.Input.Pointer.Position} {string.Join(' ', shown)}"
            );
        }
    }
}
