/*
 * Runs a Stage on the real clock, the save folder and the speaker, and notes each outside event in
 * a Recorder so that Replay can repeat it. Each step corrects the clock, looks at the device,
 * advances the stage, then updates sound and files. Events are noted before they take effect,
 * under the number of the coming step. Dispose pauses and saves before it closes what the stage
 * uses.
 */
using Gemvault.App;
using Gemvault.Engine;
using Gemvault.Player;

namespace Gemvault.Desktop;

/// <summary>A player's run: with the real clock, files that last, sound, and a recording of everything that happens.</summary>
public sealed class PlayedSession : Session
{
    private const int LongestUnsaved = 5 * Stage.StepsPerSecond;
    private static readonly TimeSpan greatestDrift = TimeSpan.FromMilliseconds(250);

    private readonly DeviceClock clock = new(DateTimeOffset.UtcNow, TimeZoneInfo.Local);
    private readonly ThisDevice device = new();
    private readonly LogFile log;
    private readonly FileFolder files;
    private readonly Speaker speaker;
    private readonly Recorder recorder;
    private int unsaved;

    public PlayedSession(string folder, ulong seed, Assets assets)
    {
        log = new LogFile(folder);
        files = new FileFolder(Path.Combine(folder, "save"));
        speaker = new Speaker(assets);
        Stage = new Stage(
            new Platform
            {
                Assets = assets,
                DeviceClock = clock,
                Data = files,
                Device = device,
                Speaker = speaker,
            },
            seed
        );
        log.Follow(Stage.Log);
        // Read before Boot.Start, so that the recording holds the files as the game found them and
        // not as it left them.
        var start = new RunStart
        {
            Seed = seed,
            Time = clock.UtcNow,
            Zone = clock.Zone.Id,
            Languages = [.. device.Languages],
            Files = files.ReadAll(),
        };
        recorder = new Recorder(Stage, Path.Combine(folder, "runs"), start);
        Boot.Start(Stage);
    }

    public override Stage Stage { get; }
    public override bool IsOver => device.HasQuit;

    public override void Pause()
    {
        if (Stage.IsPaused)
            return;
        recorder.Note("Pause");
        base.Pause();
        speaker.Pause(true);
        files.EndStep();
    }

    public override void Resume()
    {
        if (!Stage.IsPaused)
            return;
        // The clock stood still during the pause. Its note comes before Resume's, so a replay also
        // resumes at the right time.
        SetClock();
        recorder.Note("Resume");
        speaker.Pause(false);
        base.Resume();
    }

    public override void Resize(int width, int height)
    {
        if (Stage.Screen.Window == new System.Numerics.Vector2(width, height))
            return;
        recorder.Note($"Size {width} {height}");
        base.Resize(width, height);
    }

    /// <summary>
    /// Needs no note: the Recorder listens to Stage.Input.Received.
    /// </summary>
    public override void Take(SdlInput hands) => hands.SendTo(Stage);

    /// <summary>The game's clock moves with its steps, so that a recording can be played again; it follows the real one where they part.</summary>
    public override void Step()
    {
        // Drift counts in both directions: 200 ms is left alone, 300 ms sets the clock.
        if ((DateTimeOffset.UtcNow - clock.UtcNow).Duration() > greatestDrift)
            SetClock();
        if (device.Look())
            recorder.Note(device.HasNetwork ? "Online" : "Offline");
        Stage.Step();
        speaker.Update(Stage.Log);
        files.EndStep();
        if (files.Trouble is { } trouble)
            Complain(trouble);
        else
            unsaved = 0;
    }

    public override void Dispose()
    {
        Pause();
        // SaveToFile is static and is given no stage, so this one is entered first.
        Stage.Enter();
        UserDataManager.SaveToFile();
        speaker.Dispose();
        files.Dispose();
        recorder.Dispose();
        log.Dispose();
    }

    /// <summary>A disk may be busy for a moment. After that the player must know it while there is still something that can be done.</summary>
    private void Complain(string trouble)
    {
        Stage.Log.WarnOnce(trouble);
        // Counts failed steps in a row, since Step resets it after a good one. Testing for
        // equality shows the dialog once per streak, at the step that completes five seconds'
        // worth.
        if (++unsaved == LongestUnsaved)
            ErrorDialog.Show(
                $"Your progress can't be saved.\n\n{trouble}\n\nGemvault keeps trying. Whoever closes it before that loses what he has won since."
            );
    }

    private void SetClock()
    {
        // Cut to whole milliseconds, the precision of the note, so that the played and the
        // replayed clock get exactly the same time.
        var now = DateTimeOffset.FromUnixTimeMilliseconds(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
        recorder.Note($"Clock {now.ToUnixTimeMilliseconds()}");
        clock.Set(now);
    }
}
