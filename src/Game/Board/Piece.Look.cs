using Gemvault.Foundation;

namespace Gemvault.Board;

// What a piece shows: its picture, its animations and its place before or behind the others.
public partial class Piece
{
    private const float ShockLength = 0.1f * GameBoardManager.WorldUnit,
        ShockSeconds = 0.1f,
        RecoilSeconds = 0.4f;
    private const float PressDepth = 0.14f,
        PressSeconds = 0.2f;
    private const int OrderOfFalling = 1000;

    protected const string SpawnClip = "ani_spawn",
        IdleClip = "ani_idle",
        ClickClip = "ani_click",
        SpawnCompleteEvent = "spawn_complete";

    private Tween? shock;

    /// <summary>A rainbow has chosen it: it stands out of the shade in which all others lie, to the end of its life.</summary>
    public bool IsInLight { get; private set; }

    public void StepIntoLight()
    {
        IsInLight = true;
        (Layer, Order) = (DefaultLayer, DefaultOrder);
    }

    /// <summary>Where it lies among the others while it rests.</summary>
    protected virtual Layer DefaultLayer =>
        IsInLight
            ? Engine.Layer.VFX
            : Registered.pieceInsArgs.pieceLayer switch
            {
                PieceLayer.Bottom => Engine.Layer.BottomPiece,
                PieceLayer.Upper => Engine.Layer.UpperPiece,
                _ => Engine.Layer.CenterPiece,
            };

    /// <summary>Of bottom pieces the stronger one lies in front.</summary>
    protected virtual int DefaultOrder =>
        IsInLight ? -1
        : PieceLayer == PieceLayer.Bottom ? ClearNum * 20 + 102
        : 0;

    public void PassInFrontOf(Piece other) => Order = Math.Max(Order ?? 0, (other.Order ?? 0) + 1);

    public void GoBackInLine() => Order = DefaultOrder;

    /// <summary>What it is drawn with.</summary>
    protected Puppet Look { get; private set; } = null!;

    /// <summary>The animation or picture that it is drawn with.</summary>
    protected virtual string? LookFile => Registered.pieceTargetReference.pieceDialogTargetSprite;

    /// <summary>Plays a clip that shows it coming into being.</summary>
    protected void PlaySpawnAnimation(string clip = SpawnClip) => Look.Play(clip).On(SpawnCompleteEvent, OnSpawnCompleteCallback);

    /// <summary>It stands whole; called once for each spawn animation.</summary>
    protected virtual void OnSpawnCompleteCallback()
    {
        OnSpawnCallback?.Invoke();
        Look.Queue(IdleClip, loop: true);
    }

    /// <summary>Gives way a little under the finger.</summary>
    public void Press()
    {
        if (CurrentState == State.Still)
            Look.PunchScale(-PressDepth, PressSeconds, 12, 0.5f);
    }

    /// <summary>It is at rest and has nothing better to do than to answer a tap.</summary>
    protected bool CanAnswerTap => CurrentState == State.Still && !CanUse && (Look.HasEnded || Look.Current is { Loops: true });

    /// <summary>The answer to a tap that sets nothing off.</summary>
    public virtual void PlayClickAnimation()
    {
        if (!CanAnswerTap)
            return;
        StopShockCheck();
        AnswerTap();
        if (ClickSound is { } sound)
            AudioManager.PlayAudio(sound);
    }

    protected virtual void AnswerTap() => Look.Play(Look.Data.Clips.ContainsKey(ClickClip) ? ClickClip : Motion.Wobble);

    protected virtual string? ClickSound => null;

    public virtual void PlayHintAnimation(float duration) { }

    public virtual void PlayIdleAnimation() { }

    public virtual void SetAlpha(float alpha) => Alpha = alpha;

    /// <summary>A piece on its way in shows only as far as it has come out of its spawner; with null it shows whole.</summary>
    public void ShowInside(Floor? spawner) => ClippedBy = spawner;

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

    /// <summary>Is thrown aside a little and springs back. What stands fast hardly moves.</summary>
    public void Recoil(Vector2 by)
    {
        if (CurrentState != State.Disposed)
            Look.PunchPosition(Moveable ? by : by / 3, RecoilSeconds, 4, 0.5f);
    }

    /// <summary>Ends the jerk and puts the piece back.</summary>
    public void StopShockCheck()
    {
        if (shock is { IsPlaying: true } && MovingToSlot is not null)
            Position = boardManager.GetGridPositionLocalPosition(MovingToSlot.GridPosition);
        shock?.Kill();
        shock = null;
    }

    /// <summary>Comes to the front while the tutorial points at it.</summary>
    public virtual void SetGuideMode()
    {
        Layer = Engine.Layer.GuideLayer;
        if (PieceLayer == PieceLayer.Bottom)
            Order = 0;
    }

    public virtual void LeaveGuideMode() => (Layer, Order) = (DefaultLayer, DefaultOrder);
}
