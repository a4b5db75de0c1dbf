using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The home screen.</summary>
public sealed partial class HomeSceneUIManager : Node
{
    public HomeSceneUIManager() => Stage.Current.Set(this);

    public static HomeSceneUIManager? Instance => Stage.Current.Find<HomeSceneUIManager>() is { IsDestroyed: false } screen ? screen : null;

    public static bool Exist => Instance is not null;

    public bool CanClick() => true;

    public static void UpdateLife()
    {
        if (Instance?.lifeTrans is LifeDisplayer lives) lives.UpdateLifeDisplay();
    }

    /// <summary>The player's picture in the header.</summary>
    public AvatarDisplayer? avatarDisplayer { get; set; }

    public static void UpdateAvatar() => Instance?.avatarDisplayer?.UpdateDisplay();

    public static void UpdateLevelButton() => (LevelBtn as LevelButton)?.UpdateDisplay();
}
