namespace Gemvault.Foundation;

/// <summary>How the game begins: its scenes are made known, and the first one is loaded.</summary>
public static class Boot
{
    public static void Start(Stage stage)
    {
        stage.Enter();
        stage.Scenes.Register(SimpleSceneLoader.SceneName, () => new Scene { Children = { new SimpleSceneLoader() } });
        stage.Screen.Changed += CheckScreen;
        CheckScreen();
        stage.Scenes.Load(SimpleSceneLoader.SceneName);

        // The whole logical screen is safe: whatever a window hides lies beside it.
        void CheckScreen() => SimpleSceneLoader.ScreenCheck(stage.Screen.Size, new Box(Vector2.Zero, stage.Screen.Size));
    }
}
