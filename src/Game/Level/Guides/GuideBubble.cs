using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The text bubble of a tutorial. It fits its text unless given a size, and can point at the helper.</summary>
public sealed class GuideBubble : Node
{
    private const float LargestWidth = 830;
    private const float DefaultFontSize = 44;
    private const float MinCustomFontSize = 40;
    private const float BalanceStep = 20;
    private static readonly Vector2 padding = new(54, 38);

    private const float TailOverlap = 13.5f;
    private const float TailOffset = 0.3f;

    private readonly Sprite body = new("ui/bubble");
    private readonly Sprite tail = new("ui/bubble_tail") { FlipY = true };
    private readonly DarkText text = new(DefaultFontSize) { Wraps = true };

    public GuideBubble()
    {
        IsActive = false;
        Children.Add([body, tail, text]);
    }

    /// <param name="size">Zero fits the bubble to its text.</param>
    /// <param name="textSize">The largest font size; up to <see cref="MinCustomFontSize"/> selects the default.</param>
    /// <param name="pointsAtHelper">Shows the tail that points up at the helper.</param>
    public void Show(string key, Vector2 size = default, float textSize = 0, bool pointsAtHelper = false)
    {
        text.FontSize = textSize > MinCustomFontSize ? textSize : DefaultFontSize;
        bool fitsText = size == Vector2.Zero;
        text.MaxWidth = fitsText ? LargestWidth : size.X - 2 * padding.X;
        text.MaxHeight = fitsText ? 0 : size.Y - 2 * padding.Y;
        text.Key = key;
        Balance();
        Size = fitsText ? new Vector2(text.TextWidth, text.Height) + 2 * padding : size;
        body.Size = Size;
        tail.IsActive = pointsAtHelper;
        tail.Position = new(Width * TailOffset, Height / 2 - TailOverlap + tail.Height / 2);
        this.FadeIn();
        UniformScale = 0.4f;
        this.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    /// <summary>Makes all lines about equally long.</summary>
    private void Balance()
    {
        int lines = text.Lines.Count;
        if (lines < 2)
            return;
        float width = text.MaxWidth;
        float size = text.FittedFontSize;
        while (text.Lines.Count == lines && text.FittedFontSize == size)
        {
            width -= BalanceStep;
            text.MaxWidth = width;
        }
        text.MaxWidth = width + BalanceStep;
    }

    public void Hide() => this.FadeOut();
}
