/*
 * Shows an icon with a "+n" label that pops up, counts and disappears. The body starts at scale 0,
 * so nothing is visible before ShowMe, and the label is empty until UpdateCount. HideMe destroys
 * the node once it has shrunk, so it can't be shown again.
 */
namespace Gemvault.Powerups;

/// <summary>The lightning count shown above a rainbow during a duel.</summary>
public sealed class RainbowThunder : Node
{
    private static readonly TextStyle style = new(Color.White) { Outline = Color.Hex("#8a4700") };

    private readonly Node body = new() { UniformScale = 0 };
    private readonly Label countText = new("") { FontSize = 56, Style = style };
    private int count = 1;

    public RainbowThunder(bool isAtEdge)
    {
        Layer = Engine.Layer.VFX;
        Order = 300;
        // The number grows away from the icon.
        countText.Pivot = new(isAtEdge ? 1 : 0, 0.5f);
        countText.X = isAtEdge ? -40 : 40;
        body.Children.Add([new Sprite("events/token_lightning").FitInto(96), countText]);
        Children.Add(body);
    }

    public void ShowMe()
    {
        body.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        body.MoveTo(new(0, 92), 0.3f).Ease(Ease.OutBack).OnEnd(() => body.Shake(10, 5, 15, fades: false));
    }

    /// <summary>Shows "+n", or counts up to it.</summary>
    public void UpdateCount(int count, float seconds = 0)
    {
        // The animation starts from the count of the previous call, so the field is only replaced
        // afterwards: UpdateCount(3), then UpdateCount(8, 1) runs from +3 to +8.
        if (seconds > 0)
            countText.CountTo(this.count, count, seconds, Format).Ease(Ease.Linear);
        else
            countText.Text = Format(count);
        this.count = count;
    }

    public void HideMe() => body.ScaleTo(0, 0.2f).Ease(Ease.InBack).OnEnd(Destroy);

    private static string Format(int count) => $"+{count}";
}
