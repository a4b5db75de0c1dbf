namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private readonly ScreenState screen = new();

    /// <summary>The wide layout, and the width of the strips beside it.</summary>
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

    /// <summary>Pages keep away from the upper or lower edge of the screen.</summary>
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

    /// <summary>The scene before the home screen may go.</summary>
    public static bool HomeSceneSwitchFlag
    {
        get => Instance.screen.HomeSceneSwitchFlag;
        set => Instance.screen.HomeSceneSwitchFlag = value;
    }

    private sealed class ScreenState
    {
        public bool PadMode,
            TopMargin,
            BottomMargin,
            HomeSceneSwitchFlag = true;
        public int PadModeFlag,
            HomeSceneLoadingCount;
        public float MaskWidth;
    }
}
