/*
 * Runs the life of a plain piece from spawn to collection, which it reaches in one of three ways.
 * Match damage empties its slot, shrinks or swells it, and collects it when the tween ends.
 * Powerup damage bursts and collects it at once. In a powerup match the centre piece gathers the
 * others through AddMergePiece, and its Tick then collects them all and spawns the powerup.
 * SelectedToReplace, set by the first OnRainbowSelect, keeps powerups and fly-bombs off a piece
 * that is about to be replaced.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Obstacles;

namespace Gemvault.Pieces;

/// <summary>The plain coloured piece, the only kind that forms matches.</summary>
public sealed class BasicPiece : Piece, IGameBoardAction
{
    private const float VanishSeconds = 0.14f;
    private const float VanishScale = 0.4f;
    private const float VanishSwell = 4;
    private const float BurstScale = 1.5f;

    /// <summary>Effect names, indexed by colour.</summary>
    private static readonly string[] pops = ["fx/pop:red", "fx/pop:yellow", "fx/pop:blue", "fx/pop:green", "fx/pop:purple"];
    /// <summary>
    /// All three effect arrays are read at id - 1, so their order must follow the piece ids: id 1
    /// gives "red", id 5 "purple".
    /// </summary>
    private static readonly string[] shards = ["red", "yellow", "blue", "green", "purple"];
    private static readonly string[] thrown = ["thrownRed", "thrownYellow", "thrownBlue", "thrownGreen", "thrownPurple"];

    private const int BlastScore = 10;
    private const string RainbowIdleClip = "rainbow_idle";

    /// <summary>
    /// Counts the OnRainbowSelect calls since the last spawn.
    /// </summary>
    private int invokeTime;

    /// <summary>The pieces that fly into this one when it is the centre of a powerup match; it is one of them.</summary>
    public List<Piece> mergePieces { get; } = [];

    /// <summary>A red piece that has yet to show its collect event token.</summary>
    public bool collectEventFlag { get; set; }

    /// <summary>The piece that replaces a rainbow in its own cell. A purple one is not collected.</summary>
    public bool IsRainbowCenter { get; set; }

    private bool IsRed => id == Constants.PieceRedId;

    /// <summary>
    /// Pieces are pooled and reused, so state left from the previous life must be reset here;
    /// mergePieces is emptied in Tick instead.
    /// </summary>
    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        invokeTime = 0;
        collectEventFlag = IsRed;
        IsRainbowCenter = false;
        if (spawn.Reason == SpawnTypeEnum.HatSpawn)
            Visual.Play("hat_spawn");
        else if (spawn.Reason == SpawnTypeEnum.RainbowSpawn)
            Visual.Play(RainbowIdleClip, loop: true);
    }

    protected override string VisualFile => "pieces/plain";

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        Visual.Picture = kind.pieceTargetReference.pieceDialogTargetSprite;
    }

    public override void PlayHintAnimation(float duration) => Visual.PlayReusing("hint", duration);

    public override void PlayIdleAnimation() => Visual.PlayReusing(IdleClip);

    public override bool CanReceiveDamage => base.CanReceiveDamage && CurrentMatch is null;

    /// <summary>
    /// True only when a powerup bursts the piece at once. A match returns false although the piece
    /// is going: Vanish empties the slot itself and the callback runs later.
    /// </summary>
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        switch (damage.type)
        {
            case GridDamageType.Match:
                Vanish(pieceDestroyCallback);
                return false;
            // A piece marked for replacement ignores powerups, unless a hat has selected it too.
            case GridDamageType.Powerup when !SelectedToReplace || SelectedByHat:
                Burst(damage, pieceDestroyCallback);
                return true;
            default:
                return false;
        }
    }

    /// <summary>The cell is free at once, so that others can fall while this one still shrinks.</summary>
    private void Vanish(Action? pieceDestroyCallback)
    {
        ClearNum = 0;
        if (Slot is not null)
            Slot.currentPiece = Slot.nextPiece = null;
        Visual.Play("match");
        // Above the shade the piece swells to 1.5 times its present scale; elsewhere it shrinks to
        // 0.4 times. Collecting waits for the end of either tween, because a piece returned to the
        // pool could be reused while still animating.
        var end = IsAboveShade
            ? this.ScaleTo(Scale * BurstScale, VanishSeconds).Ease(Ease.OutBack)
            : this.ScaleTo(Scale * VanishScale, VanishSeconds).Ease(Ease.InBack, VanishSwell);
        end.OnEnd(() => MatchDestroy(pieceDestroyCallback));
    }

    private void Burst(GridDamage damage, Action? pieceDestroyCallback)
    {
        GameManager.instance.AddScore(BlastScore, false);
        ClearNum = 0;
        PlayDebris(damage.Blast);
        boardManager.CollectPiece(id, WorldPosition, 0);
        // At -1 each red piece shows its own token; at any other value it only adds one to the
        // damage's count.
        if (IsRed && damage.collectEventCount == -1)
            boardManager.ShowCollectEventVFX(GridPosition, 1, TokenKind.RedPiece);
        else if (IsRed)
            damage.collectEventCount++;
        pieceDestroyCallback?.Invoke();
    }

    public void MatchDestroy(Action? pieceDestroyCallback)
    {
        PlayDebris(null);
        if (IsRainbowCenter && id == Constants.PiecePurpleId)
            boardManager.piecePool.ReleasePiece(this);
        else
            boardManager.MatchCollect(this, WorldPosition, 0);
        pieceDestroyCallback?.Invoke();
    }

    /// <summary>
    /// Without a blast the piece pops in place; with one, the thrown effect and the shards both
    /// receive the blast vector. An id outside 1 to 5 would overrun the arrays.
    /// </summary>
    private void PlayDebris(Vector2? blast)
    {
        var effects = boardManager.damageVFXPool;
        if (IsAboveShade)
            effects.Burst(WorldPosition, "burstingLight");
        if (blast is null)
            effects.Play(WorldPosition, pops[id - 1]);
        else
            effects.Burst(WorldPosition, thrown[id - 1], blast);
        effects.Burst(WorldPosition, shards[id - 1], blast);
    }

    public void AddMergePiece(Piece piece)
    {
        mergePieces.Add(piece);
        if (piece is BasicPiece basic)
            basic.Visual.Play("merge");
    }

    /// <summary>Runs when the merging pieces have arrived: collects them and spawns the powerup.</summary>
    public bool Tick()
    {
        // This piece is among the merged ones, and returning to the pool clears its match.
        var match = CurrentMatch!;
        // Cell and count are read before the loop and the Clear, because the token below still
        // needs both after this piece has been collected.
        var cell = GridPosition;
        int count = mergePieces.Count;
        var center = boardManager.GetGridPositionWorldPosition(match.CenterPosition);
        for (int i = 0; i < count; i++)
            boardManager.MatchCollect(mergePieces[i], center, i);
        mergePieces.Clear();
        if (IsRed)
            boardManager.ShowCollectEventVFX(cell, count, TokenKind.RedPiece);
        boardManager.SpawnPowerup(match);
        return false;
    }

    /// <summary>
    /// The first call marks the piece for replacement; each later call restarts the looping rainbow
    /// clip.
    /// </summary>
    public override void OnRainbowSelect()
    {
        invokeTime++;
        if (invokeTime == 1)
            SelectedToReplace = true;
        else
            Visual.Play(RainbowIdleClip, loop: true);
    }

    /// <summary>
    /// The &amp;&amp; binds first, so enough fly-bombs suffice whatever the hat has selected. At
    /// ClearNum 0 this holds without any, as 0 &gt;= 0.
    /// </summary>
    public override bool PreDestroy => SelectedByFlyBomb >= ClearNum || SelectedToReplace && !SelectedByHat;

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition)
    {
        if (SelectedToReplace)
            return UnselectableScore;
        // Tested before isLevelTarget, so a piece that is both scores 400, not 800.
        if (boardManager.ChceckPieceCollectTarget(id))
            return 400;
        if (!isLevelTarget)
            return 0;
        return id == Constants.PiecePurpleId && MagicHat.globalClearNum > 0 ? 700 : 800;
    }

    /// <summary>
    /// Unlike FlyBombScore, this also rules out a piece that enough fly-bombs already aim at. A
    /// purple piece scores 800 unless globalClearNum is -1, with Normal priority at 0 and Low
    /// otherwise; at -1 it is scored like the other colours, 800 or 0 by collect target.
    /// </summary>
    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority = SlotFlyBombPriority.Unselectable;
        if (SelectedToReplace || SelectedByFlyBomb >= ClearNum)
            return UnselectableScore;
        priority = SlotFlyBombPriority.Low;
        if (id != Constants.PiecePurpleId || MagicHat.globalClearNum == -1)
            return boardManager.ChceckPieceCollectTarget(id) ? 800 : 0;
        if (MagicHat.globalClearNum == 0)
            priority = SlotFlyBombPriority.Normal;
        return 800;
    }
}
