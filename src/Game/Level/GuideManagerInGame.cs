namespace Gemvault.Level;

/// <summary>Shows the player new things while a level runs.</summary>
public sealed class GuideManagerInGame
{
    private bool isGuiding;

    /// <summary>A lesson is on the screen.</summary>
    public static bool IsGuiding
    {
        get => Stage.Current.Get<GuideManagerInGame>().isGuiding;
        set => Stage.Current.Get<GuideManagerInGame>().isGuiding = value;
    }
}
