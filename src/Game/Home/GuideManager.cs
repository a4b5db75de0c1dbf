namespace Gemvault.Home;

/// <summary>The lessons of the home screen.</summary>
public sealed partial class GuideManager : Node
{
    public GuideManager() => Stage.Current.Set(this);

    public static GuideManager? Instance => Stage.Current.Find<GuideManager>() is { IsDestroyed: false } guide ? guide : null;

    public static bool IsGuiding => false;

    /// <summary>The running step ends with whatever the player does.</summary>
    public static bool IsLeakGuide => false;

    public void OverGuide(bool overImm) { }
}
