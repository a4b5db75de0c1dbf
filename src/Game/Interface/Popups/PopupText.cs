namespace Gemvault.Interface;

/// <summary>One line that grows, rises and fades: a short word to the player that asks for nothing.</summary>
public class PopupText : Label
{
    public enum CommonText { ComingSoon, ConnectionProblem }

    private Sequence? textTween;

    public PopupText()
    {
        (FontSize, Style, Wraps, MaxWidth, IsActive) = (52, Theme.Light(), true, 960, false);
        Order = 10;
    }

    /// <summary>Where it begins and ends, seen from its parent.</summary>
    public Vector2 startPos { get; set; }
    public Vector2 endPos { get; set; } = new(0, 220);
    public float showTime { get; set; } = 0.25f;
    public float flyTime { get; set; } = 1.4f;
    public float fadeTime { get; set; } = 0.35f;

    /// <summary>Builds its movement, which is then played again for every text.</summary>
    public void Init()
    {
        textTween = new Sequence(this);
        textTween.Append(this.ScaleTo(1, showTime).Ease(Ease.OutBack))
            .Append(this.MoveTo(endPos, flyTime))
            .Append(this.FadeTo(0, fadeTime))
            .OnEnd(() => IsActive = false)
            .Pause();
    }

    /// <summary>Shows a text; one that is still on its way makes room for it.</summary>
    public void ShowText(string text)
    {
        if (textTween is null) Init();
        Text = text;
        (IsActive, Zoom, Position, Alpha) = (true, 0, startPos, 1);
        textTween!.Restart();
    }

    public void ShowText(CommonText text) => ShowText(TextOf(text));

    public static string TextOf(CommonText text) => Stage.Current.Texts.Get($"{text}");
}
