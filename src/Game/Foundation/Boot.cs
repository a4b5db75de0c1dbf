namespace Gemvault.Foundation;

/// <summary>How the game begins: its scenes are made known, and the first one is loaded.</summary>
public static class Boot
{
    public static void Start(Stage stage)
    {
        stage.Scenes.Register("LoadScene", () => new Scene { Children = { new Sprite("levels/loading") } });
        stage.Scenes.Load("LoadScene");
    }
}
