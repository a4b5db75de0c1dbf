using Gemvault.App;
using Gemvault.Engine;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Desktop;

/// <summary>
/// Runs a few seconds of a throwaway game in the background while the window opens, so that the real game starts, and opens its
/// pages, without stutter from the JIT compiler or from reading files.
/// </summary>
public sealed class JitWarmUp : IDisposable
{
    private const int Steps = 240;
    private const int StepsPerPage = 20;
    private const int LevelWithAllEvents = 300;

    private readonly Thread thread;
    private volatile bool isStopped;

    public JitWarmUp(Assets assets)
    {
        thread = new Thread(() => Play(assets))
        {
            IsBackground = true,
            Name = nameof(JitWarmUp),
            Priority = ThreadPriority.BelowNormal,
        };
        thread.Start();
    }

    public void WaitForEnd() => thread.Join();

    /// <summary>Ends it early. If it still drew text while the process ends, Skia would crash.</summary>
    public void Dispose()
    {
        isStopped = true;
        thread.Join();
    }

    private void Play(Assets assets)
    {
        try
        {
            var stage = new Stage(new Platform { Assets = assets }, seed: 1);
            Boot.Start(stage);
            Step(stage, Steps);
            // A new player starts in a level, so the home screen needs a win first.
            UserDataManager.Instance.userData.nextLevel = LevelWithAllEvents;
            UserDataManager.LevelSuccess(coinsToCome: 50);
            stage.Scenes.Load(HomeScene.SceneName);
            Step(stage, Steps);
            using var letters = new TextRasterizer(Font.Default);
            letters.Write("Gemvault", 20, 0.1f)?.Raster.Dispose();
            OpenEveryPage(stage);
        }
        catch (Exception)
        {
            // The real game will hit the same error and log it.
        }
    }

    private void OpenEveryPage(Stage stage)
    {
        foreach (string page in PopupPages.Instance.Ids)
        {
            if (isStopped)
                return;
            PopupManager.Show(page, jumpTo: true);
            Step(stage, StepsPerPage);
        }
    }

    private void Step(Stage stage, int count)
    {
        for (int i = 0; i < count && !isStopped; i++)
            stage.Step();
    }
}
