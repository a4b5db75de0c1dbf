using Gemvault.App;
using Gemvault.Engine;
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Desktop;

/// <summary>
/// Plays the first seconds of a game that nobody sees, while the window is still opening. .NET makes a method ready at its first call;
/// after this the real game begins without a hitch.
/// </summary>
public static class JitWarmUp
{
    private const int Steps = 240;

    public static void Start(Assets assets) =>
        new Thread(() => Play(assets))
        {
            IsBackground = true,
            Name = "Rehearsal",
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
            // The first game goes straight into a level; home comes after it.
            UserDataManager.LevelSuccess(coinsToCome: 50);
            stage.Scenes.Load(HomeScene.SceneName);
            for (int i = 0; i < Steps; i++)
                stage.Step();
            using var letters = new Letters();
            letters.Write("Gemvault", 20, 0.1f)?.Raster.Return();
        }
        catch (Exception)
        {
            // The real game will meet the same trouble, and tell.
        }
    }
}
