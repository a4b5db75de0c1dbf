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
public static class JitWarmUp
{
    private const int Steps = 240;
    private const int StepsPerPage = 20;
    private const int LevelWithAllEvents = 300;

    public static Thread Start(Assets assets)
    {
        var thread = new Thread(() => Play(assets))
        {
            IsBackground = true,
            Name = nameof(JitWarmUp),
            Priority = ThreadPriority.BelowNormal,
        };
        thread.Start();
        return thread;
    }

    private static void Play(Assets assets)
    {
        try
        {
            var stage = new Stage(new Platform { Assets = assets }, seed: 1);
            Boot.Start(stage);
            for (int i = 0; i < Steps; i++)
                stage.Step();
            // A new player starts in a level, so the home screen needs a win first.
            UserDataManager.Instance.userData.nextLevel = LevelWithAllEvents;
            UserDataManager.LevelSuccess(coinsToCome: 50);
            stage.Scenes.Load(HomeScene.SceneName);
            for (int i = 0; i < Steps; i++)
                stage.Step();
            using var letters = new TextRasterizer(Font.Default);
            letters.Write("Gemvault", 20, 0.1f)?.Raster.Dispose();
            OpenEveryPage(stage);
        }
        catch (Exception)
        {
            // The real game will hit the same error and log it.
        }
    }

    private static void OpenEveryPage(Stage stage)
    {
        foreach (string page in PopupPages.Instance.Ids)
        {
            PopupManager.Show(page, jumpTo: true);
            for (int i = 0; i < StepsPerPage; i++)
                stage.Step();
        }
    }
}
