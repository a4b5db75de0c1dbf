namespace Gemvault.Restoration;

/// <summary>The page or popup that holds a chapter screen or a chapter list.</summary>
public interface IChapterPage
{
    /// <summary>False while the player is elsewhere or on his way there.</summary>
    bool IsInFront { get; }

    /// <summary>Keeps the player on the page.</summary>
    void SlideLock();
    void SlideUnlock();
    void SwitchToList();
    void SwitchToBuild();
}
