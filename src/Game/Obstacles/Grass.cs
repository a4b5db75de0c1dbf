/*
 * Keeps the height of one cell of grass in ClearNum, from maxClearNum down to 0, and redraws
 * through Show whenever it changes. TakeDamage lowers it by one level. AddSpawnEffect queues a
 * regrowth, Tick starts the effect when its time has come, and the effect's "grown" event restores
 * the full height. The grass cells share a TileMap on the stage, from which the tiles learn where
 * the patch ends, so SetBoardSize has to run before they can be drawn.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>
/// Grass or flowers in the bottom layer, one or two levels high. Matches and blasts on its own cell cut it. A breaking lawn or flower
/// pot nearby spawns it, or restores its full height.
/// </summary>
public sealed class Grass : Obstacle, IGameBoardAction
{
    private const float spawnEffectDelayTime = 0.05f;
    /// <summary>
    /// Stands in protectDamageID while no damage is being warded off.
    /// </summary>
    private const int NoDamage = -1;

    /// <summary>
    /// Regrowths not yet started; as long as there are some, the piece stays among the board's
    /// actions.
    /// </summary>
    private readonly List<(double Time, Vector2 Direction)> spawnEffects = [];
    private GrassTile tile = null!;
    /// <summary>
    /// The height at initialization, to which each regrowth returns.
    /// </summary>
    private int maxClearNum;
    private int protectDamageID;

    private bool IsFlowers => id == Constants.PieceFlowerFieldId;

    protected override string VisualFile => "obstacles/grass";
    protected override string ClickSound => "b_GRASS_click";

    /// <summary>
    /// Puts a new, empty map on the current stage; Show looks it up there.
    /// </summary>
    public static void SetBoardSize(int xMax, int yMax) => Stage.Current.Set(new TileMap<Grass>(xMax, yMax));

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        tile = new GrassTile(Visual, IsFlowers ? "obstacles/flowerfield" : "obstacles/grass");
        Children.Insert(0, tile.Shadow);
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        spawnEffects.Clear();
        maxClearNum = ClearNum;
        protectDamageID = NoDamage;
        Show();
    }

    public override void Dispose()
    {
        base.Dispose();
        // With height 0, Show takes the piece out of the map, and the neighbours round their
        // corners again.
        ClearNum = 0;
        Show();
    }

    public override void PlayClickAnimation()
    {
        if (CanPlayTapFeedback)
            Burst("grassTap", "petalTap");
        base.PlayClickAnimation();
    }

    /// <summary>
    /// Refuses damage when nothing is left to cut, when the match was merely beside the cell, and
    /// when the damage has the protected id. A cut from 2 to 1 plays "hit"; one from 1 to 0
    /// collects the piece, unless a regrowth is queued.
    /// </summary>
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (ClearNum == 0 || damage.type == GridDamageType.Adjacnet || damage.id == protectDamageID)
            return false;
        // Played before ClearNum drops, so the clip's number is that of the level being cut: 2 for
        // the first cut of high grass.
        boardManager.damageVFXPool.Play(
            WorldPosition,
            $"obstacles/grass_cut:{(IsFlowers ? "flowers" : "grass")}_{ClearNum}",
            DefaultOrder + 1,
            layer: Layer
        );
        Burst("grass", "petal");
        ClearNum--;
        ScoreHit();
        AudioManager.PlayAudio(ClearNum == 0 ? "b_GRASS_break1" : "b_GRASS_break2");
        boardManager.OverrideSimpleMatch();
        if (ClearNum > 0)
            Visual.Play("hit");
        // What is about to grow back can't be collected yet.
        else if (spawnEffects.Count == 0)
            Collect(pieceDestroyCallback);
        Show();
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        // Annihilation overrides the protection, even for the same damage id.
        protectDamageID = NoDamage;
        return base.Annihilated(damage, pieceDestroyCallback);
    }

    /// <summary>
    /// One id is remembered at a time; a later call replaces it.
    /// </summary>
    public override void SetDamageProtect(int damageID, int damageMajorID) => protectDamageID = damageID;

    // Growing in

    /// <summary>Hides it until <see cref="AddSpawnEffect"/> grows it in.</summary>
    public void HideMe()
    {
        ClearNum = 0;
        Show();
    }

    /// <summary>
    /// Schedules growing to full height from a direction; the delay is proportional to <paramref name="timeMultiplier"/>.
    /// </summary>
    public void AddSpawnEffect(int clearNum, Vector2 direction, int timeMultiplier)
    {
        // Added just for the first entry; with others waiting, the piece is already ticking. A
        // multiplier of 3 delays the growth by 0.15 seconds.
        if (spawnEffects.Count == 0)
            boardManager.AddAction(this, isTrinket: true);
        spawnEffects.Add((Stage.Current.Clock.Time + spawnEffectDelayTime * timeMultiplier, direction));
    }

    public bool Tick()
    {
        // Runs backwards because RemoveAt shifts the later entries down.
        for (int i = spawnEffects.Count - 1; i >= 0; i--)
        {
            var (time, direction) = spawnEffects[i];
            if (time > Stage.Current.Clock.Time)
                continue;
            spawnEffects.RemoveAt(i);
            GrowIn(direction);
        }
        return spawnEffects.Count > 0;
    }

    /// <summary>
    /// The turn is the direction's angle less 180 degrees: (-1, 0) gives 0, and (0, 1) gives -90. A
    /// direction of nearly zero length has no angle and leaves the effect unturned.
    /// </summary>
    private void GrowIn(Vector2 direction)
    {
        // The effect is drawn as if it came from the right.
        float turn = direction.Length() < 1e-4f ? 0 : MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI - 180;
        // The effect may outlive this use of the piece. If the piece has been disposed of or has a
        // new Generation when "grown" comes, the callback does nothing.
        int generation = Generation;
        boardManager
            .damageVFXPool.Play(WorldPosition, IsFlowers ? "fx/grow:flowers" : "fx/grow:grass", rotation: turn)
            .On("grown", OnGrown);

        void OnGrown()
        {
            if (generation == Generation && CurrentState != State.Disposed)
                SpawnEffectCallback();
        }
    }

    /// <summary>
    /// Sets the full height whatever is left, so half-cut grass is restored too. ClearNum must be
    /// set before Show, which draws from it.
    /// </summary>
    private void SpawnEffectCallback()
    {
        ClearNum = maxClearNum;
        Visual.Play("grow");
        tile.FadeInShadow();
        Show();
    }

    // Fly-bombs

    /// <summary>Whether a lawn or flower pot that would regrow it is adjacent.</summary>
    private bool SpawnerCheck()
    {
        int spawner = IsFlowers ? Constants.PiecePotFlowerId : Constants.PieceLawnId;
        // Covers the 3 by 3 block around the cell, so diagonal neighbours count; positions off the
        // board are skipped.
        for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
            if (
                GridMath.IsPositionOnBoard(boardManager.slotGrid, GridPosition + new GridPosition(x, y), out var slot)
                && slot.nextPiece?.id == spawner
            )
                return true;
        return false;
    }

    /// <summary>
    /// Grass that would regrow, or that lies under an empty slot, scores 10 less than the rest.
    /// </summary>
    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        PreDestroy ? UnselectableScore
        : SpawnerCheck() || Slot!.IsEmpty ? 790
        : 800;

    /// <summary>
    /// The spawner is tested first: an empty slot beside one gets 800 at low priority, not 700.
    /// </summary>
    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        (priority, int score) =
            PreDestroy ? (SlotFlyBombPriority.Unselectable, UnselectableScore)
            : SpawnerCheck() ? (SlotFlyBombPriority.Low, 800)
            : Slot!.IsEmpty ? (SlotFlyBombPriority.Low, 700)
            : (SlotFlyBombPriority.Normal, 800);
        return score;
    }

    // View

    private void Burst(string ofGrass, string ofFlowers) =>
        boardManager.damageVFXPool.Burst(WorldPosition, IsFlowers ? ofFlowers : ofGrass);

    /// <summary>Updates its tile and those of its neighbours, whose corners depend on it.</summary>
    private void Show()
    {
        Order = DefaultOrder;
        if (Stage.Current.Find<TileMap<Grass>>() is not { } patch)
            return;
        // The map is changed before any tile is drawn, as the corners read it. An entry is removed
        // only if it is this piece, so that another one registered at the cell stays.
        if (ClearNum > 0)
            patch[GridPosition] = this;
        else if (patch[GridPosition] == this)
            patch[GridPosition] = null;
        tile.Show(ClearNum, patch, GridPosition);
        foreach (var neighbour in patch.Around(GridPosition))
            neighbour.tile.Show(neighbour.ClearNum, patch, neighbour.GridPosition);
    }
}
