namespace Gemvault.Interface;

/// <summary>Slides that play together, or one after the other.</summary>
public class SlideTweenerGroup
{
    private readonly List<SimpleSlideTweener> tweenerList = [];

    public SlideTweenerGroup(params SimpleSlideTweener[] tweeners) => this.tweeners = tweeners;

    public SimpleSlideTweener[] tweeners { get; set; }

    /// <summary>Above 0, each one starts so many seconds after the one before, whatever its own delay.</summary>
    public float stepDelay { get; set; } = -1;

    public virtual Flow TweenIn() => Play((tweener, delay) => delay is { } seconds ? tweener.TweenIn(seconds) : tweener.TweenIn());

    public Flow TweenOut() => Play((tweener, delay) => delay is { } seconds ? tweener.TweenOut(seconds) : tweener.TweenOut());

    public void ClearTween() => Array.ForEach(tweeners, tweener => tweener.ClearTween());

    public void ShowMe() => Array.ForEach(tweeners, tweener => tweener.ShowMe());

    public void HideMe() => Array.ForEach(tweeners, tweener => tweener.HideMe());

    /// <summary>Adds one for the next play; those added so far then take the place of the members for good.</summary>
    public void AddTweener(SimpleSlideTweener tweener) => tweenerList.Add(tweener);

    public void ClearTweener() => tweenerList.Clear();

    private Flow Play(Func<SimpleSlideTweener, float?, Flow> slide)
    {
        if (tweenerList.Count > 0)
            tweeners = [.. tweenerList];
        return Flow.All(tweeners.Select((tweener, i) => slide(tweener, stepDelay > 0 ? stepDelay * i : null)));
    }
}
