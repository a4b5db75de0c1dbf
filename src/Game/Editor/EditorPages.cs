namespace Gemvault.Editor;

/// <summary>Registers the scene of the level editor.</summary>
public static class EditorPages
{
    public static void Register() => Stage.Current.Scenes.Register(EditorScene.SceneName, () => new EditorScene());
}
