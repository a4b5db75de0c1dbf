using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>
/// A hat that opens on every third hit and turns three basic pieces into purple gems. It never leaves; all hats close when the level
/// has had enough gems.
/// </summary>
public sealed class MagicHat : Obstacle, IGameBoardAction
{
    private const int HitsToOpen = 3;
    private const int GemsPerBatch = 3;

    /// <summary>Batches of gems that the level still needs, or -1 if it needs no gems at all.</summary>
    public static int globalClearNum => Shared.ClearNum;

    /// <summary>All gems that the level needs.</summary>
    public static int globalGemRequirement => Shared.GemRequirement;

    private static SharedState Shared => Stage.Current.Get<SharedState>();
    private static bool IsClosed => globalClearNum == 0;

    /// <summary>The cells of the pieces that are to become gems.</summary>
    public List<GridPosition> targetList { get; } = [];

    /// <summary>Hits until it opens.</summary>
    public int clearState { get; private set; }

    /// <summary>True from the hit that opens it until its gems leave.</summary>
    public bool spawning { get; private set; }

    /// <summary>The number in the names of its clips and sounds; 0 stands for the closed hat.</summary>
    private int ShownState => IsClosed ? 0 : clearState;
    private IEnumerable<MagicHat> WaitingHats =>
        boardManager.slotGrid.Select(slot => slot.nextPiece).OfType<MagicHat>().Where(hat => !hat.spawning);
    private int minClearState => WaitingHats.Select(hat => hat.clearState).Append(HitsToOpen).Min();

    protected override HitRule HitRule => HitRule.SplashOnce;
    protected override string VisualFile => "obstacles/hat";
    protected override string ClickSound => $"b_HAT_click{ShownState}";
    public override bool CanReceiveDamage => globalClearNum > 0 && !spawning;
    public override bool PreDestroy => false;

    public static void ResetGlobalClearNum()
    {
        Shared.ClearNum = -1;
        Shared.GemRequirement = 0;
    }

    public static void AddGlobalGemRequirement(int value)
    {
        Shared.GemRequirement += value;
        Shared.ClearNum = (Shared.GemRequirement + GemsPerBatch - 1) / GemsPerBatch;
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        clearState = HitsToOpen;
        spawning = false;
        targetList.Clear();
        Visual.Play($"idle_{HitsToOpen}", loop: true);
    }

    public override void PlayIdleAnimation()
    {
        if (!spawning)
            Visual.Play($"idle_{ShownState}", loop: true);
    }

    public override void PlayClickAnimation()
    {
        if (!spawning)
            base.PlayClickAnimation();
    }

    protected override void PlayTapFeedback() => Visual.Play($"click_{ShownState}").OnEnd(PlayIdleAnimation);

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (!AcceptsDamage(damage) || IsClosed || spawning)
            return false;
        var hit = Visual.Play($"hit_{clearState}");
        clearState--;
        ScoreHit();
        if (clearState > 0)
        {
            AudioManager.PlayAudio($"b_HAT_break{clearState + 1}");
            boardManager.OverrideSimpleMatch();
            hit.OnEnd(PlayIdleAnimation);
            return false;
        }
        Shared.ClearNum--;
        spawning = true;
        // The gems of the last move may still win the level.
        GameBoardManager.LockBoardActive();
        hit.OnEnd(OnFilled);
        if (IsClosed)
            CloseAll();
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (IsClosed || spawning)
            return false;
        clearState = 1;
        return TakeDamage(damage, pieceDestroyCallback);
    }

    private void CloseAll()
    {
        foreach (var hat in WaitingHats)
        {
            hat.Visual.Play("close").OnEnd(hat.PlayIdleAnimation);
            AudioManager.PlayAudio("b_HAT_reverse");
        }
    }

    /// <summary>Opens now, or else as soon as three pieces are free. Waiting for them does not keep the board busy.</summary>
    private void OnFilled()
    {
        GameBoardManager.UnlockBoardActive();
        if (!TrySpawnGems())
            boardManager.AddAction(this, isTrinket: true);
    }

    public bool Tick() => !TrySpawnGems();

    public void SetTargetPosition(GridPosition targetPos) => targetList.Add(targetPos);

    public bool TrySpawnGems()
    {
        if (!boardManager.TrySpawnGems(this))
            return false;
        GameBoardManager.LockBoardActive();
        Visual.Play("open").On("start", SendGems).OnEnd(OnOpened);
        AudioManager.PlayAudio("b_HAT_break1");
        boardManager.OverrideSimpleMatch();
        return true;
    }

    private void SendGems()
    {
        foreach (var cell in targetList)
        {
            var gem = new MagicHatSpawnAction();
            boardManager.Children.Add(gem);
            gem.WorldPosition = Visual.Part("spawnPos").WorldPosition;
            gem.Initialize(cell);
            boardManager.AddAction(gem);
        }
        targetList.Clear();
        clearState = HitsToOpen;
        spawning = false;
        GameBoardManager.UnlockBoardActive();
    }

    private void OnOpened()
    {
        if (IsClosed)
            Visual.Play("close").OnEnd(PlayIdleAnimation);
        else
            PlayIdleAnimation();
    }

    private bool NeedsFlyBomb => !IsClosed && !spawning && SelectedByFlyBomb < clearState;

    /// <summary>The hat that is nearest to opening scores highest.</summary>
    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        NeedsFlyBomb ? 800 - (clearState - minClearState) : UnselectableScore;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority = NeedsFlyBomb ? SlotFlyBombPriority.Normal : SlotFlyBombPriority.Unselectable;
        if (!NeedsFlyBomb)
            return UnselectableScore;
        return (clearState - SelectedByFlyBomb) switch
        {
            1 => 800,
            2 => 400,
            _ => 200,
        };
    }

    private sealed class SharedState
    {
        public int ClearNum = -1;
        public int GemRequirement;
    }
}
