namespace Gemvault.Interface;

/// <summary>A toast: a short message that grows, rises and fades.</summary>
public sealed class PopupText : Sprite
{
    private static readonly Vector2 Padding = new(90, 60);

    private readonly LightText label = new(48) { Wraps = true, MaxWidth = 860 };

    /// <summary>The standard messages, each named like its text key.</summary>
    public enum CommonText
    {
        ComingSoon,
        ConnectionProblem,
    }

    private Sequence? textTween;

    public PopupText()
        : base("ui/panel_navy")
    {
        Order = 10;
        IsActive = false;
        Children.Add(label);
    }

    /// <summary>Its start position in its parent: above a small page, so that its question and its field stay readable.</summary>
    public Vector2 startPos { get; set; } = new(0, 500);
    public Vector2 endPos { get; set; } = new(0, 640);
    public float showTime { get; set; } = 0.25f;
    public float flyTime { get; set; } = 1.4f;
    public float fadeTime { get; set; } = 0.35f;

    /// <summary>Builds the animation, which is replayed for every message.</summary>
    public void Init()
    {
        textTween = new Sequence(this);
        textTween
            .Append(this.ScaleTo(1, showTime).Ease(Ease.OutBack))
            .Append(this.MoveTo(endPos, flyTime))
            .Append(this.FadeTo(0, fadeTime))
            .OnEnd(() => IsActive = false)
            .Pause();
    }

    /// <summary>Shows a message, replacing one that is still visible.</summary>
    public void ShowText(string text)
    {
        if (textTween is null)
            Init();
        label.Text = text;
        Size = new Vector2(label.TextWidth, label.Height) + Padding;
        IsActive = true;
        UniformScale = 0;
        Position = startPos;
        Alpha = 1;
        textTween!.Restart();
    }

    public void ShowText(CommonText text) => ShowText(TextOf(text));

    public static string TextOf(CommonText text) => Stage.Current.Texts.Get($"{text}");
}
