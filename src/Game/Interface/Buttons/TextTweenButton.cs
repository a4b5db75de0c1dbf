namespace Gemvault.Interface;

/// <summary>A button whose text alone shrinks while it is pressed, as the tabs of a <see cref="TabBar"/> do.</summary>
public class TextTweenButton : SimpleButton
{
    public TextTweenButton()
    {
        Children.Add([icon, text]);
        icon.Fill = Vector2.Zero;
    }

    /// <summary>The background behind the text.</summary>
    public Sprite icon { get; } = new();
    public Label text { get; } = new();

    public void RefreshBtnState(string? sprite, TextStyle fontMat)
    {
        icon.Picture = sprite;
        text.Style = fontMat;
    }

    protected override void ZoomInTween() => text.ScaleTo(PressedScale, PressSeconds);

    protected override void ClearTween()
    {
        Stage!.Tweens.Complete(text);
        text.UniformScale = 1;
    }

    protected override void OnResized() => text.MaxWidth = Width * 0.9f;
}
