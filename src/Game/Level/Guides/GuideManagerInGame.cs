using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>Shows the player new things while a level runs.</summary>
public sealed class GuideManagerInGame
{
    private bool isGuiding;

    public static GuideManagerInGame Instance => Stage.Current.Get<GuideManagerInGame>();

    /// <summary>A lesson is on the screen.</summary>
    public static bool IsGuiding { get => Instance.isGuiding; set => Instance.isGuiding = value; }

    /// <summary>The lesson is about a powerup that lies on the board.</summary>
    public static bool IsPowerupGuiding => false;

    /// <summary>Begins the lesson of the level, if it has one.</summary>
    public void InGameGuideCheck() { }

    /// <summary>The prop whose lesson this level gives, and whose first use is free; -1 for none.</summary>
    public int PropGuideCheck() => -1;

    public void ShowPowerupClickGuide(Slot guideSlot) { }
    public void ShowPowerupSwapGuide(Slot guideSlot1, Slot guideSlot2) { }

    /// <summary>Ends the running lesson: the player has done what it teaches.</summary>
    public void OverGuide(bool propGuide) => isGuiding = false;

    /// <summary>The player has done something else.</summary>
    public static void OnOpOutOfGuide(bool propGuide) { }

    /// <summary>True when the running lesson accepts a press on a cell, or a move between two.</summary>
    public bool GuideDownCheck(GridPosition downPos) => true;
    public bool GuideMoveCheck(GridPosition fromPos, GridPosition toPos) => true;

    /// <summary>False when a lesson takes the back key for itself.</summary>
    public static bool EscapeCheck() => !IsGuiding;

    /// <summary>Reports a lesson that the end of the level has cut off.</summary>
    public static void SkipLogCheck() { }
}
