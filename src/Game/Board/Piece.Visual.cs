using Gemvault.Foundation;

namespace Gemvault.Board;

// A piece's visual, animations and draw order.
public partial class Piece
{
    private const float ShockLength = 0.1f * GameBoardManager.WorldUnit;
    private const float ShockSeconds = 0.1f;
    private const float RecoilSeconds = 0.4f;
    private const float LiftedScale = 1.2f;
    private const float LiftSeconds = 0.12f;
    private const int OrderOfFalling = 1000;

    protected const string SpawnClip = "ani_spawn";
    protected const string IdleClip = "ani_idle";
    protected const string ClickClip = "ani_click";
    protected const string SpawnCompleteEvent = "spawn_complete";

    private Tween? shock;
    private Tween? lift;

    /// <summary>True once a rainbow has selected it: it is drawn above the rainbow's shade until it is released.</summary>
    public bool IsAboveShade { get; private set; }

    public void RaiseAboveShade()
    {
        IsAboveShade = true;
        Layer = DefaultLayer;
        Order = DefaultOrder;
    }

    /// <summary>The render layer while it is at rest.</summary>
    protected virtual Layer DefaultLayer =>
        IsAboveShade
            ? Engine.Layer.VFX
            : Registered.pieceInsArgs.pieceLayer switch
            {
                PieceLayer.Bottom => Engine.Layer.BottomPiece,
                PieceLayer.Upper => Engine.Layer.UpperPiece,
                _ => Engine.Layer.CenterPiece,
            };

    /// <summary>The draw order at rest. Bottom pieces with more hits left are drawn in front.</summary>
    protected virtual int DefaultOrder =>
        IsAboveShade ? -1
        : PieceLayer == PieceLayer.Bottom ? ClearNum * 20 + 102
        : 0;

    public void DrawInFrontOf(Piece other) => Order = Math.Max(Order ?? 0, (other.Order ?? 0) + 1);

    public void ResetOrder() => Order = DefaultOrder;

    /// <summary>The node that draws the piece.</summary>
    protected Puppet Visual { get; private set; } = null!;

    /// <summary>The animation or picture file of <see cref="Visual"/>.</summary>
    protected virtual string? VisualFile => Registered.pieceTargetReference.pieceDialogTargetSprite;

    protected void PlaySpawnAnimation(string clip = SpawnClip) => Visual.Play(clip).On(SpawnCompleteEvent, OnSpawnCompleteCallback);

    /// <summary>Called once when a spawn animation completes.</summary>
    protected virtual void OnSpawnCompleteCallback()
    {
        OnSpawnCallback?.Invoke();
        Visual.Queue(IdleClip, loop: true);
    }

    /// <summary>Grows while the player holds it.</summary>
    public void SetLifted(bool isLifted)
    {
        lift?.Kill();
        if (IsShown)
            lift = Visual.ScaleTo(isLifted ? LiftedScale : 1, LiftSeconds).Ease(Ease.OutBack);
        else
            Visual.UniformScale = 1;
    }

    /// <summary>True when it is still, cannot be activated, and plays no one-shot animation.</summary>
    protected virtual bool CanPlayTapFeedback =>
        CurrentState == State.Still && !CanUse && (Visual.HasEnded || Visual.Current is { Loops: true });

    /// <summary>Plays the feedback for a tap that activates nothing.</summary>
    public virtual void PlayClickAnimation()
    {
        if (!CanPlayTapFeedback)
            return;
        StopShockCheck();
        PlayTapFeedback();
        if (ClickSound is { } sound)
            AudioManager.PlayAudio(sound);
    }

    protected virtual void PlayTapFeedback() => Visual.Play(Visual.Data.Clips.ContainsKey(ClickClip) ? ClickClip : Motion.Wobble);

    protected virtual string? ClickSound => null;

    public virtual void PlayHintAnimation(float duration) { }

    public virtual void PlayIdleAnimation() { }

    public virtual void SetAlpha(float alpha) => Alpha = alpha;

    /// <summary>Fades it while it crosses a hole. Independent of <see cref="SetAlpha"/>, by which effects hide a piece.</summary>
    public void SetShareOnField(float share) => Visual.Alpha = share;

    /// <summary>Clips an entering piece to its spawner's cell; null removes the clipping.</summary>
    public void ClipToSpawner(Floor? spawner) => ClippedBy = spawner;

    /// <summary>Jerks towards a cell that it can't be swapped with.</summary>
    public void Shock(Vector2 direction)
    {
        if (CurrentState != State.Still)
            return;
        StopShockCheck();
        AudioManager.PlayAudio("g_block_slideBan");
        if (direction.Length() > 1e-5f)
            shock = this.MoveBy(Vector2.Normalize(direction) * ShockLength, ShockSeconds).Loop(2, backAndForth: true);
    }

    /// <summary>Is pushed aside and springs back; an immovable piece moves a third as far.</summary>
    public void Recoil(Vector2 by)
    {
        if (CurrentState != State.Disposed)
            Visual.PunchPosition(Moveable ? by : by / 3, RecoilSeconds, 4, 0.5f);
    }

    /// <summary>Stops <see cref="Shock"/> and restores the position.</summary>
    public void StopShockCheck()
    {
        if (shock is { IsPlaying: true } && MovingToSlot is not null)
            Position = boardManager.GetGridPositionLocalPosition(MovingToSlot.GridPosition);
        shock?.Kill();
        shock = null;
    }

    /// <summary>Draws the piece above the tutorial's shade.</summary>
    public virtual void SetGuideMode()
    {
        Layer = Engine.Layer.GuideLayer;
        if (PieceLayer == PieceLayer.Bottom)
            Order = 0;
    }

    public virtual void LeaveGuideMode()
    {
        Layer = DefaultLayer;
        Order = DefaultOrder;
    }
}
