namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private readonly ScreenState screen = new();

    /// <summary>Whether the wide layout is used, with strips of <see cref="MaskWidth"/> at its sides.</summary>
    public static bool PadMode
    {
        get => Instance.screen.PadMode;
        set => Instance.screen.PadMode = value;
    }
    public static int PadModeFlag
    {
        get => Instance.screen.PadModeFlag;
        set => Instance.screen.PadModeFlag = value;
    }
    public static float MaskWidth
    {
        get => Instance.screen.MaskWidth;
        set => Instance.screen.MaskWidth = value;
    }

    /// <summary>Whether pages leave a margin at the top of the screen.</summary>
    public static bool TopMargin
    {
        get => Instance.screen.TopMargin;
        set => Instance.screen.TopMargin = value;
    }
    public static bool BottomMargin
    {
        get => Instance.screen.BottomMargin;
        set => Instance.screen.BottomMargin = value;
    }

    /// <summary>Parts of the home screen that are still loading.</summary>
    public static int HomeSceneLoadingCount
    {
        get => Instance.screen.HomeSceneLoadingCount;
        set => Instance.screen.HomeSceneLoadingCount = value;
    }

    /// <summary>Whether the previous scene may be unloaded.</summary>
    public static bool HomeSceneSwitchFlag
    {
        get => Instance.screen.HomeSceneSwitchFlag;
        set => Instance.screen.HomeSceneSwitchFlag = value;
    }

    /// <summary>A place for a scene load that must outlive the scene that began it; null at the start.</summary>
    public static SceneLoad? LoadOP
    {
        get => Instance.screen.LoadOP;
        set => Instance.screen.LoadOP = value;
    }

    private sealed class ScreenState
    {
        public bool PadMode;
        public bool TopMargin;
        public bool BottomMargin;
        public bool HomeSceneSwitchFlag = true;
        public int PadModeFlag;
        public int HomeSceneLoadingCount;
        public float MaskWidth;
        public SceneLoad? LoadOP;
    }
}
