namespace Gemvault.Interface;

/// <summary>Slides that play together, or one after the other.</summary>
public class SlideTweenerGroup
{
    private readonly List<SimpleSlideTweener> tweenerList = [];

    public SlideTweenerGroup(params SimpleSlideTweener[] tweeners) => this.tweeners = tweeners;

    public SimpleSlideTweener[] tweeners { get; set; }

    /// <summary>If above 0, the seconds between the starts of the slides, which override their own delays.</summary>
    public float stepDelay { get; set; } = -1;

    public virtual Flow TweenIn() => Play((tweener, delay) => delay is { } seconds ? tweener.TweenIn(seconds) : tweener.TweenIn());

    public Flow TweenOut() => Play((tweener, delay) => delay is { } seconds ? tweener.TweenOut(seconds) : tweener.TweenOut());

    public void ClearTween()
    {
        foreach (var tweener in tweeners)
            tweener.ClearTween();
    }

    public void ShowMe()
    {
        foreach (var tweener in tweeners)
            tweener.ShowMe();
    }

    public void HideMe()
    {
        foreach (var tweener in tweeners)
            tweener.HideMe();
    }

    /// <summary>Queues a slide. At the next play the queued slides permanently replace <see cref="tweeners"/>.</summary>
    public void AddTweener(SimpleSlideTweener tweener) => tweenerList.Add(tweener);

    public void ClearTweener() => tweenerList.Clear();

    private Flow Play(Func<SimpleSlideTweener, float?, Flow> slide)
    {
        if (tweenerList.Count > 0)
            tweeners = [.. tweenerList];
        return Flow.All(tweeners.Select((tweener, i) => slide(tweener, stepDelay > 0 ? stepDelay * i : null)));
    }
}
