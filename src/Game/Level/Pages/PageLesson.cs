/*
 * Spotlights one node by stacking three orders in the guide layer: the shade at 199, the subject
 * at 200 and the bubble at 201. ShowMe changes the layer and order of the subject, which belongs
 * to another page, and HideMe resets them to null, so each ShowMe needs its HideMe.
 */
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Explains one thing on a page: everything else goes dark, and a bubble says what it is for. It keeps nobody from pressing anything.</summary>
public sealed class PageLesson : Node
{
    private const int InFront = 200;

    private readonly Node subject;
    private readonly string key;
    private readonly Sprite shade = new("") { Fill = Vector2.Zero, Tint = Theme.Night.Fade(0.72f) };
    private CollectEventMainLockTip? bubble;

    public PageLesson(Node subject, string key)
    {
        (this.subject, this.key) = (subject, key);
        (Fill, Layer, Order, IsActive) = (Vector2.Zero, Engine.Layer.GuideLayer, InFront - 1, false);
        Children.Add(shade);
    }

    public bool IsGuiding => IsActive;

    public void ShowMe()
    {
        (IsActive, subject.Layer, subject.Order) = (true, Engine.Layer.GuideLayer, InFront);
        shade.Alpha = 0;
        shade.FadeTo(1, 0.25f);
        // HideMe leaves the old bubble among the children, so a repeated lesson has to remove it
        // first.
        bubble?.Destroy();
        Children.Add(bubble = new CollectEventMainLockTip { Order = InFront + 1, UniformScale = 0 });
        bubble.ShowTip(new() { context = Stage.Current.Texts.Get(key), extraWidth = 160 });
        bubble.PointAt(subject.ToWorld(new(0, subject.Height / 2 + 10)), 0, isAbove: true);
        bubble.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(0.3f);
    }

    public void HideMe() => (IsActive, subject.Layer, subject.Order) = (false, null, null);
}
