namespace Gemvault.Level;

/// <summary>The display around the board: goals, moves and coins.</summary>
public sealed class MainGameUIManager
{
    public static MainGameUIManager Instance => Stage.Current.Get<MainGameUIManager>();

    public void InitializeLevelTargetDisplay() { }
    public void UpdateLevelTargetDisplay(int collectId, int deltaValue) { }
    public void SetTargetLock(int mainTarget, int subTarget) { }
    public Vector2 GetLevelTargetDisplayWorldPosition(int collectId) => new(0, 800);
    public Vector2 GetRewardDisplayWorldPosition(int collectId) => new(0, 800);
    public void UpdateRewardDisplay(int collectId, int count, bool forceSet, bool lockDisplay) { }
    public void OnDestroyCollectable(Node icon) { }
    public void HideBottomButtons() { }
    public void ShowBottomButtons() { }

    /// <summary>Shows how many props the player has left.</summary>
    public static void UpdatePropButtonDisplay() { }

    /// <summary>True when the back key may go on to the popups; a prop or a lesson takes it for itself.</summary>
    public static bool EscapeCheck() => true;
}
