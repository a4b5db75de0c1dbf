namespace Gemvault.Interface;

/// <summary>A button of which only the words shrink while it is pressed; its look can be changed. Tabs are made of it.</summary>
public class TextTweenButton : SimpleButton
{
    public TextTweenButton()
    {
        Children.Add([icon, text]);
        icon.Fill = Vector2.Zero;
    }

    /// <summary>The picture behind the words.</summary>
    public Sprite icon { get; } = new();
    public Label text { get; } = new();

    public void RefreshBtnState(string? sprite, TextStyle fontMat) => (icon.Picture, text.Style) = (sprite, fontMat);

    protected override void ZoomInTween() => text.ScaleTo(PressedScale, PressSeconds);

    protected override void ClearTween()
    {
        Stage!.Tweens.Complete(text);
        text.UniformScale = 1;
    }

    protected override void OnResized() => text.MaxWidth = Width * 0.9f;
}
