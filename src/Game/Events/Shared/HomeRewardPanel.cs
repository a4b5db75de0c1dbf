using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>
/// A shade with a title and a hint, on which an event presents something during an arrival. It is no popup: add it to the home screen,
/// which it covers.
/// </summary>
public class HomeRewardPanel : Node
{
    /// <summary>Its draw order in the popup layer, below every popup.</summary>
    public const int PanelOrder = -2;

    private readonly Ribbon rewardTitle;
    private readonly TapHint tapTip;

    protected HomeRewardPanel(string titleKey, string hintKey)
    {
        Fill = Vector2.Zero;
        Layer = Engine.Layer.PopupUICanvas;
        Order = PanelOrder;
        rewardTitle = new Ribbon(Hue.Purple, titleKey) { Size = new(900, 174), Position = FromTopLeft.OfScreen(540, 380) };
        tapTip = new TapHint(hintKey);
        bgGroup.Children.Add([new Sprite("") { Fill = Vector2.Zero, Tint = Theme.DarkNavy.WithAlpha(0.88f) }, rewardTitle]);
        Children.Add([bgGroup, tapTip, new TapArea(() => Clicked?.Invoke())]);
    }

    /// <summary>Called for a click anywhere.</summary>
    public Action? Clicked { get; set; }

    /// <summary>The shade and the title. Insert at 1 what is to lie between them.</summary>
    protected Node bgGroup { get; } = new() { Fill = Vector2.Zero };

    /// <summary>Fades the shade in; then the title pops up, and then the hint.</summary>
    public void ShowBg()
    {
        Stage!.Tweens.Kill(tapTip);
        bgGroup.Alpha = 0;
        rewardTitle.UniformScale = 0;
        tapTip.UniformScale = 0;
        bgGroup.FadeTo(1, 0.2f);
        rewardTitle.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.2f);
        tapTip.PopIn(0.4f, delay: 0.6f);
    }

    /// <summary>Lets the hint swell, and completes when it and the shade begin to vanish.</summary>
    protected async Flow HideBg()
    {
        Stage!.Tweens.Kill(tapTip);
        await tapTip.ScaleTo(1.2f, 0.1f);
        _ = tapTip.ScaleTo(0, 0.2f);
        _ = bgGroup.FadeTo(0, 0.2f);
    }
}
