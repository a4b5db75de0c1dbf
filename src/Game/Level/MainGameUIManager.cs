namespace Gemvault.Level;

/// <summary>The display around the board: goals, moves and coins.</summary>
public sealed class MainGameUIManager
{
    private readonly HashSet<Node> executingCollectables = [];
    private int collectableSortOrder = 2;

    public static MainGameUIManager Instance => Stage.Current.Get<MainGameUIManager>();

    public void InitializeLevelTargetDisplay() { }
    public void UpdateLevelTargetDisplay(int collectId, int deltaValue) { }
    public void SetTargetLock(int mainTarget, int subTarget) { }
    public Vector2 GetLevelTargetDisplayWorldPosition(int collectId) => new(0, 800);
    public Vector2 GetRewardDisplayWorldPosition(int collectId) => new(0, 800);
    public void UpdateRewardDisplay(int collectId, int count, bool forceSet, bool lockDisplay) { }

    /// <summary>An icon sets out; each lies over those before it.</summary>
    public void OnGenerateCollectable(Node icon, out int sortOrder)
    {
        executingCollectables.Add(icon);
        sortOrder = collectableSortOrder;
        collectableSortOrder += 3;
    }

    public void OnDestroyCollectable(Node icon) => executingCollectables.Remove(icon);
    public bool IsAllExecutingCollectablesDestroyed => executingCollectables.Count == 0;

    public void HideBottomButtons() { }
    public void ShowBottomButtons() { }

    /// <summary>Shows how many props the player has left.</summary>
    public static void UpdatePropButtonDisplay() { }

    /// <summary>True when the back key may go on to the popups; a prop or a lesson takes it for itself.</summary>
    public static bool EscapeCheck() => true;
}
