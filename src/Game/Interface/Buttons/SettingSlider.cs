namespace Gemvault.Interface;

/// <summary>An on/off switch. It works even while the buttons are locked.</summary>
public class SettingSlider : ButtonBase
{
    private readonly Sprite on = new("ui/switch_on");
    private readonly Sprite slider = new("ui/knob");

    public SettingSlider()
    {
        Children.Add([new Sprite("ui/switch_off"), on, slider]);
        Size = new(150, 76);
        SetValue(true);
    }

    public Action<bool>? switchEvent { get; set; }
    public float tweenTime { get; set; } = 0.2f;

    /// <summary>The knob's position when off; <see cref="rPos"/> is that when on.</summary>
    public Vector2 lPos { get; set; } = new(-37, 2);
    public Vector2 rPos { get; set; } = new(33, 2);
    public bool isOn { get; private set; } = true;

    /// <summary>Sets the value without animation and without raising <see cref="switchEvent"/>.</summary>
    public void SetValue(bool value)
    {
        isOn = value;
        slider.Position = value ? rPos : lPos;
        on.Alpha = value ? 1 : 0;
    }

    public void TweenSlider()
    {
        slider.MoveTo(isOn ? rPos : lPos, tweenTime).Ease(Ease.OutBack);
        on.FadeTo(isOn ? 1 : 0, tweenTime);
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        base.OnPointerClick(pointer);
        PlayClick();
        if (!TimeCheck())
            return;
        isOn = !isOn;
        TweenSlider();
        switchEvent?.Invoke(isOn);
    }
}
