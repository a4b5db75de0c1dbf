/*
 * Darkens a popup around one node and explains that node in a bubble. The subject stays where it
 * is in the tree and is only raised above the shade, so ShowMe and HideMe must be paired to return
 * it to its normal drawing order. IsGuiding follows the active state that both of them set.
 */
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>A tutorial on a popup: it dims everything but one node and explains that in a bubble. It does not block input.</summary>
public sealed class PopupTutorial : Node
{
    private const int InFront = 200;

    private readonly Node subject;
    private readonly string key;
    private readonly Sprite shade = new("") { Fill = Vector2.Zero, Tint = Theme.DarkNavy.WithAlpha(0.72f) };
    private CollectEventMainLockTip? bubble;

    public PopupTutorial(Node subject, string key)
    {
        this.subject = subject;
        this.key = key;
        Fill = Vector2.Zero;
        Layer = Engine.Layer.GuideLayer;
        Order = InFront - 1;
        IsActive = false;
        Children.Add(shade);
    }

    public bool IsGuiding => IsActive;

    public void ShowMe()
    {
        IsActive = true;
        subject.Layer = Engine.Layer.GuideLayer;
        subject.Order = InFront;
        shade.Alpha = 0;
        shade.FadeTo(1, 0.25f);
        bubble?.Destroy();
        bubble = new CollectEventMainLockTip { Order = InFront + 1, UniformScale = 0 };
        Children.Add(bubble);
        // The bubble aims 10 units beyond the subject's upper edge: for a height of 100 that is a
        // local y of 60, converted to world space.
        bubble.ShowTip(new() { context = Stage.Current.Texts.Get(key), extraWidth = 160 });
        bubble.PointAt(subject.ToWorld(new(0, subject.Height / 2 + 10)), 0, isAbove: true);
        // The bubble was created at scale 0 and waits 0.3 seconds, so it pops up after the 0.25
        // second fade of the shade.
        bubble.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(0.3f);
    }

    public void HideMe()
    {
        IsActive = false;
        subject.Layer = null;
        subject.Order = null;
    }
}
