using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A piece that nothing destroys: it falls with the others and is collected in a bottom cell.</summary>
public abstract class DropItem : Obstacle, IGameBoardAction
{
    protected const string StopClip = "stop";

    /// <summary>A pooled piece may be reused before the board has dropped it from its actions.</summary>
    private bool isTicking;

    public override bool CanReceiveDamage => true;
    public override bool PreDestroy => false;

    /// <summary>The reaction to a blast.</summary>
    protected abstract string FlinchClip { get; }
    protected abstract string CollectSound { get; }
    protected abstract string CollectDebris { get; }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        ClearNum = 0;
        BottomCollect = true;
        Visual.Play("idle", loop: true, start: Stage.Current.VisualRandom.Float(0, Visual.Data.Clips["idle"].Length));
    }

    protected virtual void PlayOnce(string clip)
    {
        Visual.Play(clip);
        Visual.Queue("idle", loop: true);
    }

    protected override void PlayTapFeedback() => PlayOnce("click");

    public override bool CanBeHit(Piece? bottom) => bottom is { CanReceiveDamage: true };

    /// <summary>All damage passes on to the bottom piece.</summary>
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (damage.type == GridDamageType.Powerup && CurrentState == State.Still)
            PlayOnce(FlinchClip);
        return true;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback) => TakeDamage(damage, pieceDestroyCallback);

    public override void StopMove()
    {
        base.StopMove();
        PlayOnce(StopClip);
    }

    public override void OnBottomCollect()
    {
        boardManager.damageVFXPool.Burst(WorldPosition, CollectDebris);
        base.OnBottomCollect();
        ScoreHit();
        AudioManager.PlayAudio(CollectSound);
    }

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) => UnselectableScore;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority = SlotFlyBombPriority.Unselectable;
        return UnselectableScore;
    }

    /// <summary>Has the board call <see cref="Act"/> once in every frame.</summary>
    protected void StartTicking(bool isTrinket)
    {
        if (!isTicking)
            boardManager.AddAction(this, isTrinket);
        isTicking = true;
    }

    public bool Tick()
    {
        isTicking = CurrentState != State.Disposed && Act();
        return isTicking;
    }

    /// <summary>Runs one frame; false ends the ticking.</summary>
    protected abstract bool Act();
}
