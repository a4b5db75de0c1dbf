using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>A few words over the board. The bubble is as large as they need, unless it is told its size. The helper in his corner may say them.</summary>
public sealed class GuideBubble : Node
{
    private const float LargestWidth = 830,
        UsualText = 44,
        SmallestOwnText = 40,
        Step = 20;
    private static readonly Vector2 edge = new(54, 38);

    private const float TailOverlap = 13.5f,
        TailPlace = 0.3f;

    private readonly Sprite body = new("ui/bubble"),
        tail = new("ui/bubble_tail") { FlipY = true };
    private readonly DarkText words = new(UsualText) { Wraps = true };

    public GuideBubble()
    {
        IsActive = false;
        Children.Add([body, tail, words]);
    }

    /// <param name="size">Zero for that of the words.</param>
    /// <param name="textSize">The largest size of the letters; a small number means the usual one.</param>
    /// <param name="isSpoken">The bubble points up at the helper.</param>
    public void Say(string key, Vector2 size = default, float textSize = 0, bool isSpoken = false)
    {
        words.FontSize = textSize > SmallestOwnText ? textSize : UsualText;
        (words.MaxWidth, words.MaxHeight) = size == Vector2.Zero ? (LargestWidth, 0) : (size.X - 2 * edge.X, size.Y - 2 * edge.Y);
        words.Key = key;
        Balance();
        Size = body.Size = size == Vector2.Zero ? new Vector2(words.TextWidth, words.Height) + 2 * edge : size;
        tail.IsActive = isSpoken;
        tail.Position = new(Width * TailPlace, Height / 2 - TailOverlap + tail.Height / 2);
        this.Appear();
        UniformScale = 0.4f;
        this.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    /// <summary>Makes all lines about equally long.</summary>
    private void Balance()
    {
        int lines = words.Lines.Count;
        if (lines < 2)
            return;
        float width = words.MaxWidth,
            size = words.ShownSize;
        while (words.Lines.Count == lines && words.ShownSize == size)
            words.MaxWidth = width -= Step;
        words.MaxWidth = width + Step;
    }

    public void Hush() => this.Vanish();
}
