namespace Gemvault.Interface;

/// <summary>Lets what stands on it slide to its place and away from it. It rests where its page has put it.</summary>
public class SimpleSlideTweener : Node
{
    private Vector2 rest;

    /// <summary>Shown before a slide in and hidden after a slide out.</summary>
    public Node? parentObject { get; set; }

    /// <summary>Where a slide in begins, seen from the resting place.</summary>
    public Vector2 fromPos { get; set; }

    /// <summary>Where a slide out ends, seen from the resting place.</summary>
    public Vector2 toPos { get; set; }
    public Ease easeIn { get; set; } = Ease.OutBack;
    public Ease easeOut { get; set; } = Ease.InBack;

    /// <summary>How far it goes beyond its resting place when its easing does so.</summary>
    public float overshoot { get; set; } = Easing.UsualOvershoot;

    /// <summary>How <see cref="TweenInCurve"/> spends its time.</summary>
    public Curve? easeCurve { get; set; }
    public float tweenTime { get; set; } = 0.3f;
    public float delayTime { get; set; }

    public float DelayTime => delayTime;

    public void SetTweenTime(float time) => tweenTime = time;

    public void SetDelayTime(float time) => delayTime = time;

    protected override void OnStart() => rest = Position;

    /// <summary>Slides in, whatever it was doing.</summary>
    public Flow TweenIn()
    {
        ClearTween();
        return TweenIn(delayTime);
    }

    public Flow TweenIn(float delayTime) => SlideIn().Delay(delayTime).Ease(easeIn, overshoot);

    public Flow TweenInCurve() => SlideIn().Delay(delayTime).Ease(easeCurve ?? new Curve(new(0, 0), new(1, 1)));

    /// <summary>Slides out, whatever it was doing.</summary>
    public Flow TweenOut()
    {
        ClearTween();
        return TweenOut(delayTime);
    }

    public async Flow TweenOut(float delayTime)
    {
        Position = rest;
        await this.MoveTo(rest + toPos, tweenTime).Delay(delayTime).Ease(easeOut);
        if (parentObject is not null)
            parentObject.IsActive = false;
    }

    /// <summary>Brings it to the end of its slide at once.</summary>
    public void ClearTween() => Stage.Current.Tweens.Complete(this);

    public void ShowMe() => (parentObject ?? this).IsActive = true;

    public void HideMe() => (parentObject ?? this).IsActive = false;

    private Tween SlideIn()
    {
        if (parentObject is not null)
            parentObject.IsActive = true;
        Position = rest + fromPos;
        return this.MoveTo(rest, tweenTime);
    }
}
