namespace Gemvault.Board;

// What a piece shows: its animations and its place before or behind the others.
public partial class Piece
{
    /// <summary>Has come to a mark of its spawn animation.</summary>
    public virtual void OnSpawnCompleteCallback(string eventName) { }

    public virtual void PlayClickAnimation() { }
    public virtual void PlayHintAnimation(float duration) { }
    public virtual void PlayIdleAnimation() { }

    /// <summary>Plays one of its animations from the start.</summary>
    public void NiceAnimation(string animation, bool loop) { }

    public virtual void SetAlpha(float alpha) => Alpha = alpha;

    /// <summary>Jerks towards a cell that it can't be swapped with.</summary>
    public void Shock(Vector2 direction) { }

    /// <summary>Ends the jerk and puts the piece back.</summary>
    public void StopShockCheck() { }

    /// <summary>Comes to the front while the tutorial points at it.</summary>
    public virtual void SetGuideMode() { }
    public virtual void LeaveGuideMode() { }

    private void RaiseOrder() { }
    private void ResetOrder() { }
}
