namespace Gemvault.Interface;

/// <summary>A container that slides in to its initial position and out again.</summary>
public class SimpleSlideTweener : Node
{
    private Vector2 rest;

    /// <summary>Shown before a slide in and hidden after a slide out.</summary>
    public Node? parentObject { get; set; }

    /// <summary>Where a slide in begins, relative to the resting position.</summary>
    public Vector2 fromPos { get; set; }

    /// <summary>Where a slide out ends, relative to the resting position.</summary>
    public Vector2 toPos { get; set; }
    public Ease easeIn { get; set; } = Ease.OutBack;
    public Ease easeOut { get; set; } = Ease.InBack;

    /// <summary>How far an overshooting ease goes past the resting position.</summary>
    public float overshoot { get; set; } = Easing.DefaultOvershoot;

    /// <summary>The easing of <see cref="TweenInCurve"/>.</summary>
    public Curve? easeCurve { get; set; }
    public float tweenTime { get; set; } = 0.3f;
    public float delayTime { get; set; }

    public float DelayTime => delayTime;

    /// <summary>Wraps a node so that it slides in from, and out to, an offset beyond the screen's edge, where it is hidden.</summary>
    public static SimpleSlideTweener OffScreen(Node node, float x, float y)
    {
        var slide = new SimpleSlideTweener
        {
            Fill = Vector2.Zero,
            fromPos = new(x, y),
            toPos = new(x, y),
            Children = { node },
        };
        slide.parentObject = slide;
        return slide;
    }

    public void SetTweenTime(float time) => tweenTime = time;

    public void SetDelayTime(float time) => delayTime = time;

    protected override void OnStart() => rest = Position;

    /// <summary>Completes any running slide, then slides in.</summary>
    public Flow TweenIn()
    {
        ClearTween();
        return TweenIn(delayTime);
    }

    public Flow TweenIn(float delayTime) => SlideIn().Delay(delayTime).Ease(easeIn, overshoot);

    public Flow TweenInCurve() => SlideIn().Delay(delayTime).Ease(easeCurve ?? new Curve(new(0, 0), new(1, 1)));

    /// <summary>Completes any running slide, then slides out.</summary>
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

    /// <summary>Completes the running slide at once.</summary>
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
