using Gemvault.App;
using Gemvault.Editor;
using Gemvault.Engine;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Desktop;

/// <summary>One run of the game: a <see cref="Engine.Stage"/> with the real clock, the save files, the log and sound.</summary>
public sealed class Session : IDisposable
{
    private const int MaxUnsavedSteps = 5 * Stage.StepsPerSecond;
    private static readonly TimeSpan maxClockDrift = TimeSpan.FromMilliseconds(250);

    private readonly DeviceClock clock = new(DateTimeOffset.UtcNow, TimeZoneInfo.Local);
    private readonly DesktopDevice device = new();
    private readonly LogFile log;
    private readonly FileFolder files;
    private readonly Speaker speaker;
    private readonly bool opensEditor;
    private int unsavedSteps;

    public Session(string folder, ulong seed, Assets assets, bool hasKit = true, bool opensEditor = false, bool isDebug = false)
    {
        this.opensEditor = opensEditor;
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
        if (opensEditor)
        {
            Boot.StartEditor(Stage);
            return;
        }
        if (isDebug)
            GameSDKConfig.Instance.debugMode = true;
        if (hasKit)
            DesktopKit.Attach();
        Boot.Start(Stage);
    }

    public Stage Stage { get; }
    public bool IsOver => device.HasQuit;

    /// <summary>What the player must be told once the session is disposed: why it stopped, or that the last save failed.</summary>
    public string? Failure { get; private set; }

    /// <summary>False if the editor has just warned of unsaved changes. The game saves all the time.</summary>
    public bool MayClose() => Stage.Find<LevelEditorManager>()?.editorBoardManager.MayLeave("Close the window") != false;

    public void Pause()
    {
        if (Stage.IsPaused)
            return;
        Stage.Pause();
        speaker.Pause(true);
        files.EndStep();
    }

    public void Resume()
    {
        if (!Stage.IsPaused)
            return;
        SetClock();
        speaker.Pause(false);
        Stage.Resume();
    }

    /// <summary>Advances the game by one step. The clock moves with the steps, and is corrected when it drifts from real time.</summary>
    public void Step()
    {
        if ((DateTimeOffset.UtcNow - clock.UtcNow).Duration() > maxClockDrift)
            SetClock();
        device.RefreshNetwork();
        Stage.Step();
        speaker.Update(Stage.Log);
        files.EndStep();
        // The editor reports a failed save itself.
        if (!opensEditor && Stage.Get<UserDataManager>().SaveError is { } problem)
            OnSaveError(problem);
        else
            unsavedSteps = 0;
    }

    public void Dispose()
    {
        Pause();
        Stage.MakeCurrent();
        UserDataManager.SaveToFile();
        speaker.Dispose();
        files.Dispose();
        if (device.Failure is { } reason)
            Failure = $"Gemvault had to stop. {reason}";
        else if (!opensEditor && Stage.Get<UserDataManager>().SaveError is { } problem)
            Failure = $"Your latest progress could not be saved.\n\n{problem}";
        if (Failure is not null)
            log.Write(Failure);
        log.Dispose();
    }

    /// <summary>Logs a save error. If it lasts, warns the player while it can still be fixed.</summary>
    private void OnSaveError(string problem)
    {
        Stage.Log.WarnOnce(problem);
        unsavedSteps++;
        if (unsavedSteps == MaxUnsavedSteps)
            ErrorDialog.Show(
                $"Your progress can't be saved.\n\n{problem}\n\nGemvault keeps trying. If you close it now, your latest progress is lost."
            );
    }

    private void SetClock() => clock.Set(DateTimeOffset.UtcNow);
}
