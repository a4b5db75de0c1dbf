/*
 * Puts a countdown label on a stretched plate and limits the text to the tag's width.
 */
namespace Gemvault.Interface;

/// <summary>A small dark plate with a countdown.</summary>
public class TimeTag : Node
{
    public TimeTag()
    {
        Children.Add([new Sprite("ui/counter") { Fill = Vector2.Zero, CornerScale = 0.62f }, Countdown]);
        Size = new(148, 50);
    }

    public SimpleCountdown Countdown { get; } = new() { FontSize = 28, Style = Theme.Light() };

    /// <summary>
    /// Keeps 24 free beside the text: 148 wide leaves 124.
    /// </summary>
    protected override void OnResized() => Countdown.MaxWidth = Width - 24;
}
