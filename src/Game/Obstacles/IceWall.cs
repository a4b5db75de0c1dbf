/*
 * Counts down the hits of single ice blocks and shatters a whole linked group once one of them
 * reaches zero. TakeDamage hands the broken block to DestroyGroup on the core, which registers
 * itself as a board action; Tick then runs a wave at intervals, each reaching the cells beside the
 * last. Shatter starts a block's break effect, and Remove frees its cell when that effect fires
 * its event. The group's counters and queue are used on the core, so the core must outlast all its
 * blocks. Fly-bomb scores read the same group state.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Obstacles;

/// <summary>A block of ice with its own hits. When one block breaks, its whole group shatters outwards from it in waves.</summary>
public sealed partial class IceWall : LinkedTile<IceWall>, IGameBoardAction
{
    private const int MostCrackedStages = 5;
    private const string BoomEvent = "boom";

    /// <summary>
    /// Full tint is reached at 6 hits, while 1 hit leaves the tile white; 3 hits give a blend of
    /// 0.4.
    /// </summary>
    private static readonly Color thickIce = Color.Hex("#8cbcf2");

    /// <summary>It is broken, or queued for a wave.</summary>
    private bool destroyMark;

    // On the core only.
    private List<IceWall> destroyQueue = [];
    /// <summary>
    /// Blocks whose cell is not yet freed. It falls in Remove, later than subPieces, which shrinks
    /// as soon as a block shatters.
    /// </summary>
    private int groupPieceCount;
    private int groupMinClearNum;
    private int destroyTick;

    /// <summary>On the core: 1 while the group stands, 0 once it shatters.</summary>
    public int groupClearNum { get; private set; }

    private static IceWallSetting Setting => Configs.Get<Settings>().IceWall;

    protected override string TileFamily => "tiles/ice";
    protected override string VisualFile => "obstacles/ice";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/ice", "ice", "iceChips");

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        groupClearNum = 1;
        groupMinClearNum = ClearNum;
        destroyMark = false;
        Visual.SetPartPicture("cracks", null);
        ShowThickness();
        RemoveCracks();
    }

    protected override void JoinGroup()
    {
        // InitializePiece clears subPieces and resets corePiece, so the core has to be initialized
        // before any block joins it.
        base.JoinGroup();
        corePiece.groupPieceCount = corePiece.subPieces.Count;
    }

    public override void PlayClickAnimation()
    {
        boardManager.damageVFXPool.Burst(WorldPosition, "iceTap");
        TileView.Play("press");
        AudioManager.PlayAudio(ClearNum == 5 ? "b_ice_click2" : "b_ice_click1");
    }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        PlayEffect("hit").On(BoomEvent, UpdateSprite);
        // The hit effect still plays on a broken block, but nothing is counted or scored again.
        if (ClearNum == 0)
            return false;
        ClearNum--;
        LowerGroupMinimum();
        ScoreHit();
        if (ClearNum == 0)
            corePiece.DestroyGroup(this);
        else if (BreakSound is { } sound)
            AudioManager.PlayAudio(sound);
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) =>
        ClearNum > 0 && base.Annihilated(damage, pieceDestroyCallback);

    private string? BreakSound =>
        ClearNum switch
        {
            1 => "b_ice_break2",
            2 or 3 => "b_ice_break3",
            4 => "b_ice_break4",
            _ => null,
        };

    private ClipRun PlayEffect(string clip) =>
        boardManager.damageVFXPool.Play(WorldPosition, $"obstacles/ice_burst:{clip}", VFXPool.DebrisOrder);

    private void UpdateSprite()
    {
        // This runs on the effect's event, by which time the block may be gone.
        if (IsDestroyed)
            return;
        Visual.SetPartPicture("cracks", $"tiles/ice_crack_{Math.Clamp(ClearNum, 1, MostCrackedStages)}");
        ShowThickness();
    }

    /// <summary>A block has no cracks before its first hit, so its colour tells how strong it is.</summary>
    private void ShowThickness() => TileView.SetTint(Color.Lerp(Color.White, thickIce, Math.Clamp((ClearNum - 1) / 5f, 0, 1)));

    // Shattering, run by the core

    private void DestroyGroup(IceWall breakPiece)
    {
        // Only the first break starts the action. Blocks that break before the first wave just
        // join the queue and become further centres of it.
        if (groupClearNum == 1)
        {
            groupClearNum = 0;
            destroyTick = 1;
            destroyQueue = [];
            boardManager.AddAction(this);
        }
        breakPiece.destroyMark = true;
        destroyQueue.Add(breakPiece);
    }

    public bool Tick()
    {
        // Waits for the last break effect, not the last wave, since Remove does the counting. Only
        // then is the core itself released and the action ended.
        if (groupPieceCount == 0)
        {
            boardManager.ForceReleasePiece(this);
            return false;
        }
        if (destroyTick > 0)
            destroyTick--;
        else
            RunWave();
        return true;
    }

    private void RunWave()
    {
        // With a setting of 3, three ticks count down to 0 and the fourth runs the next wave.
        destroyTick = Setting.destroySpreadFrame;
        if (destroyQueue.Count == 0)
            return;
        boardManager.OverrideSimpleMatch();
        List<IceWall> nextWave = [];
        foreach (var block in destroyQueue)
        {
            Shatter(block);
            // Neighbours are marked at once, so a block beside two shattering ones is queued a
            // single time. If the middle of a row of three breaks, the next wave holds both ends.
            nextWave.AddRange(subPieces.Where(other => !other.destroyMark && IsBeside(block, other)));
            nextWave.ForEach(other => other.destroyMark = true);
        }
        AudioManager.PlayAudio(nextWave.Count == 0 ? "b_ice_break1_last" : "b_ice_break1");
        destroyQueue = nextWave;
        // With no hits left, the remaining blocks ignore further damage, which could otherwise
        // send them to DestroyGroup a second time.
        foreach (var block in subPieces)
            block.ClearNum = 0;

        static bool IsBeside(IceWall a, IceWall b) => a.GridPosition - b.GridPosition is (0, 1 or -1) or (1 or -1, 0);
    }

    private void Shatter(IceWall block)
    {
        Stage.Current.Log.Info($"Destroy Piece at {block.GridPosition}");
        subPieces.Remove(block);
        boardManager.CollectPiece(id, block.WorldPosition, 0);
        // The cell stays taken until the effect's event, so the pieces around it cannot use it
        // during the burst.
        block.PlayEffect("break").On(BoomEvent, () => Remove(block));
    }

    /// <summary>The core only frees its cell: it goes on ticking, unseen, until every block is gone.</summary>
    private void Remove(IceWall block)
    {
        block.TileView.ShowBreak();
        block.RemoveCracks();
        block.IsActive = false;
        boardManager.ReleasePiece(block, block.GridPosition, true, releasePositionOnly: block == this);
        boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
        groupPieceCount--;
    }

    // Fly-bombs aim at the weakest block of a group.

    private int UntargetedHits => ClearNum - SelectedByFlyBomb;

    public override bool PreDestroy => corePiece.groupClearNum == 0;

    /// <summary>
    /// A block with more untargeted hits than the group's minimum is not selectable here, whereas
    /// FlyBombScore2 still offers it at low priority. With ClearNum 3 and SelectedByFlyBomb 2, one
    /// hit is left and the score is 900 if no block is lower.
    /// </summary>
    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        UntargetedHits <= 0 || corePiece.groupMinClearNum < UntargetedHits ? UnselectableScore
        : UntargetedHits == 1 ? 900
        : 800;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        (priority, int score) =
            UntargetedHits <= 0 ? (SlotFlyBombPriority.Unselectable, UnselectableScore)
            : corePiece.groupMinClearNum < UntargetedHits ? (SlotFlyBombPriority.Low, -200)
            : UntargetedHits == 1 ? (SlotFlyBombPriority.High, 800)
            : (SlotFlyBombPriority.Normal, 800);
        return score;
    }

    public override void OnSelectedByFlyBomb(FlyBomb? flybomb)
    {
        base.OnSelectedByFlyBomb(flybomb);
        LowerGroupMinimum();
    }

    /// <summary>
    /// Once bombs cover all hits of one block the minimum is 0, and FlyBombScore turns down the
    /// rest of the group, which will shatter with that block.
    /// </summary>
    private void LowerGroupMinimum() => corePiece.groupMinClearNum = Math.Min(corePiece.groupMinClearNum, UntargetedHits);

    [ConfigFile("SceneSettings", IsShared = true)]
    private sealed class Settings
    {
        public IceWallSetting IceWall { get; init; } = new();
    }
}
