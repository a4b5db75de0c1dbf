using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Obstacles;
using Gemvault.Player;

namespace Gemvault.Level;

// The goal counters, and the coin counter that replaces them when the level is won. Updates for a piece without a counter are ignored, so
// that they cannot stop the board.
public sealed partial class MainGameUIManager
{
    private const int Locked = -1;
    private const int HatGemId = Constants.PiecePurpleId;

    /// <summary>The width of a goal, by how many there are.</summary>
    private static readonly float[] cellWidths = [140, 140, 140, 108];

    private readonly Row goals = new() { Spacing = 13, Y = -101 };
    private readonly Node targetArea = new() { Position = OnTop(540, 58) };
    private readonly Counter rewardArea = new("ui/coin")
    {
        Size = new(350, 112),
        Position = OnTop(540, 145),
        IsActive = false,
    };
    private readonly Dictionary<int, TargetCell> levelTargetDisplayDic = [];

    /// <summary>Maps a goal to the one that it can still produce pieces for, and that dependent goal to <see cref="Locked"/>.</summary>
    private readonly Dictionary<int, int> targetLock = [];
    private readonly HashSet<Node> executingCollectables = [];
    private int coins;
    private int collectableSortOrder = 2;
    private bool coinLock;

    public bool IsAllLevelTargetDisplayCompleted => levelTargetDisplayDic.Values.All(cell => cell.Count < 1);
    public bool IsAllExecutingCollectablesDestroyed => executingCollectables.All(icon => icon.IsDestroyed);

    /// <summary>The world height at which the goals end.</summary>
    public static float GoalsBottom => Instance.goals.ToWorld(Instance.goals.Bounds.Min).Y;

    public void InitializeLevelTargetDisplay(LevelTarget levelTarget)
    {
        targetArea.IsActive = true;
        targetArea.Alpha = 1;
        rewardArea.IsActive = false;
        goals.Children.Clear();
        levelTargetDisplayDic.Clear();
        targetLock.Clear();
        foreach (var (collectId, count) in levelTarget.TargetDic)
        {
            var cell = new TargetCell(GameBoardManager.instance.pieceConfigSO.PictureOfGoal(collectId), count)
            {
                Width = cellWidths[levelTarget.TargetDic.Count - 1],
            };
            // A goal that has yet to grow starts at 0 without being done.
            cell.Show(count, isDone: false);
            levelTargetDisplayDic[collectId] = cell;
            goals.Children.Add(cell);
            if (collectId == HatGemId)
                MagicHat.AddGlobalGemRequirement(count);
            if (collectId == Mailbox.MailId)
                Mailbox.SetGlobalClearNum(count);
        }
    }

    private static void ResetHatsAndMailboxes()
    {
        MagicHat.ResetGlobalClearNum();
        Mailbox.SetGlobalClearNum(0);
    }

    /// <summary>Changes a goal's counter: down when a piece arrives, up when another one must be collected.</summary>
    public void UpdateLevelTargetDisplay(int collectId, int deltaValue)
    {
        if (!levelTargetDisplayDic.TryGetValue(collectId, out var cell))
            return;
        int count = cell.Count + deltaValue;
        cell.Show(count, isDone: cell.IsDone && count <= 0);
        if (deltaValue < 0)
            cell.PictureSprite.PunchScale(0.18f, 0.25f, 8, 0.5f);
        if (cell.Count == 0)
            Complete(collectId, cell);
    }

    private void Complete(int collectId, TargetCell cell)
    {
        if (targetLock.TryGetValue(collectId, out int other))
        {
            if (other == Locked)
                return;
            targetLock.Remove(collectId);
            targetLock.Remove(other);
        }
        cell.Show(0, isDone: true);
        AudioManager.PlayAudio("c_goal_finish");
    }

    /// <summary>
    /// Keeps <paramref name="subTarget"/> from completing before <paramref name="mainTarget"/>, which may still produce more of it.
    /// </summary>
    public void SetTargetLock(int mainTarget, int subTarget)
    {
        if (targetLock.TryAdd(mainTarget, subTarget))
            targetLock.Add(subTarget, Locked);
    }

    public static bool TargetComplete(int collectID) => Instance.levelTargetDisplayDic.TryGetValue(collectID, out var cell) && cell.IsDone;

    public Vector2 GetLevelTargetDisplayWorldPosition(int collectId) =>
        levelTargetDisplayDic.TryGetValue(collectId, out var cell) ? cell.PictureSprite.WorldPosition : goals.WorldPosition;

    public Vector2 GetRewardDisplayWorldPosition(int collectId) => rewardArea.Icon.WorldPosition;

    /// <summary>Replaces the goal counters with the coin counter.</summary>
    public async Flow ChangeLevelTargetDisplayToRewardDisplay(bool skip)
    {
        if (!skip)
            await Flow.Delay(0.001f);
        if (rewardArea.IsActive)
            return;
        rewardArea.Value = 0;
        coins = 0;
        targetArea.FadeOut();
        rewardArea.FadeIn();
        rewardArea.UniformScale = 0.6f;
        _ = rewardArea.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    /// <summary>Adds to the coin counter or sets it. Once locked, it ignores further updates.</summary>
    public void UpdateRewardDisplay(int collectId, int count, bool forceSet, bool lockDisplay)
    {
        if (coinLock)
            return;
        coinLock = lockDisplay;
        coins = forceSet ? count : coins + count;
        rewardArea.Value = coins;
    }

    /// <summary>The remaining count for each of the four goal slots of the level file; -1 for an unused slot.</summary>
    public static int[] RemainGoals()
    {
        int[] left = [-1, -1, -1, -1];
        var goals = UserDataManager.GameLevel?.targetInfo ?? [];
        for (int i = 0; i < Math.Min(goals.Length, left.Length); i++)
            if (goals[i] is [var collectId, > 0] && Instance.levelTargetDisplayDic.TryGetValue(collectId, out var cell))
                left[i] = cell.Count;
        return left;
    }

    /// <summary>Registers a flying icon and gives it a sort order above all earlier ones.</summary>
    public void OnGenerateCollectable(Node icon, out int sortOrder)
    {
        executingCollectables.Add(icon);
        sortOrder = collectableSortOrder;
        collectableSortOrder += 3;
    }

    public void OnDestroyCollectable(Node icon) => executingCollectables.Remove(icon);
}
