using Gemvault.App;
using Gemvault.Engine;
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Desktop;

/// <summary>
/// Runs a few seconds of a throwaway game in the background while the window opens, so that the real game starts without stutter
/// from the JIT compiler.
/// </summary>
public static class JitWarmUp
{
    private const int Steps = 240;

    public static void Start(Assets assets) =>
        new Thread(() => Play(assets))
        {
            IsBackground = true,
            Name = nameof(JitWarmUp),
            Priority = ThreadPriority.BelowNormal,
        }.Start();

    private static void Play(Assets assets)
    {
        try
        {
            var stage = new Stage(new Platform { Assets = assets }, seed: 1);
            Boot.Start(stage);
            for (int i = 0; i < Steps; i++)
                stage.Step();
            // A new player starts in a level, so the home screen needs a win first.
            UserDataManager.LevelSuccess(coinsToCome: 50);
            stage.Scenes.Load(HomeScene.SceneName);
            for (int i = 0; i < Steps; i++)
                stage.Step();
            using var letters = new TextRasterizer(Font.Default);
            letters.Write("Gemvault", 20, 0.1f)?.Raster.Return();
        }
        catch (Exception)
        {
            // The real game will hit the same error and log it.
        }
    }
}
