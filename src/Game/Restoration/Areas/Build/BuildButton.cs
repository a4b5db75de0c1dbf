using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The pin below a building that buys its next stage. It shows the price and a light for each stage.</summary>
public sealed class BuildButton : SimpleButton, IStep
{
    private const int LastStage = BuildManager.StagesPerBuilding;

    /// <summary>The <see cref="buttonStage"/> of a complete building's button once it has shrunk away.</summary>
    private const int Gone = 4;
    private const float PopSeconds = 0.2f;
    private const float BlinkSeconds = 0.15f;

    private readonly Sprite pin = new("areas/build_pin_short") { UniformScale = 0.86f };
    private readonly Sprite hammerIcon = new("ui/icon_hammer_build") { Size = new(104, 104), Y = 32 };
    private readonly Sprite starPos = new("ui/star") { Size = new(66, 66), Position = new(-34, -46) };
    private readonly LightText costText = new(58) { Position = new(38, -46), MaxWidth = 76 };
    private readonly Sprite[] areaLights = [.. Enumerable.Range(-1, LastStage).Select(i => new Sprite("areas/build_light") { X = 44 * i })];
    private readonly PayableGlow costVFX = new();
    private int buttonStage;
    private int buildCost;
    private bool buttonLock;

    public BuildButton()
    {
        Size = new(200, 230);
        var lights = new Sprite("areas/build_lights") { Y = -112, Children = { areaLights } };
        pin.Children.Add([hammerIcon, starPos, costText, lights]);
        Children.Add([costVFX, pin]);
    }

    /// <summary>The building that it belongs to in the current area.</summary>
    public BuildArea? Building { get; set; }
    public Vector2 StarPos => starPos.WorldPosition;

    /// <summary>True while it shrinks away, so that a press does not scale it.</summary>
    public bool TweenLock { get; private set; }

    /// <param name="force">True for a stage as loaded; false for one just bought, whose lights blink on.</param>
    public void SetStage(int stage, int cost, bool force)
    {
        int previous = buttonStage;
        buttonStage = stage;
        buildCost = cost;
        costText.Text = $"{cost}";
        if (force || stage is < 1 or > LastStage)
            SetStage0();
        if (stage > LastStage)
            return;
        for (int light = force ? 0 : previous; light < stage; light++)
        {
            if (force)
                areaLights[light].Alpha = 1;
            else
                Blink(light);
        }
    }

    public void SetStage0()
    {
        foreach (var light in areaLights)
        {
            Stage.Current.Tweens.Kill(light);
            light.Alpha = 0;
        }
    }

    public void ShowMe()
    {
        if (buttonStage >= LastStage)
        {
            buttonStage = Gone;
            IsActive = false;
            return;
        }
        Stage.Current.Tweens.Kill(this);
        TweenLock = false;
        IsActive = true;
        UniformScale = 0;
        this.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
        UpdateVFX();
    }

    public void HideMe()
    {
        HideVFX();
        if (TweenLock)
            return;
        IsActive = buttonStage != Gone;
        if (!IsActive)
            return;
        TweenLock = true;
        Stage.Current.Tweens.Complete(this);
        UniformScale = 1;
        this.ScaleTo(0, PopSeconds).Ease(Ease.InBack);
        if (buttonStage == LastStage)
            buttonStage = Gone;
    }

    /// <summary>Shows whether the player can pay the price.</summary>
    public void UpdateVFX()
    {
        if (buttonStage >= LastStage)
            return;
        bool canPay = UserDataManager.Stars >= buildCost;
        costVFX.IsActive = canPay;
        pin.Picture = canPay ? "areas/build_pin" : "areas/build_pin_short";
        costText.Style = Theme.Light(canPay ? Hue.Green : Hue.Blue);
    }

    public void HideVFX() => costVFX.IsActive = false;

    public void LockMe()
    {
        buttonLock = true;
        UpdateVFX();
    }

    public void UnlockMe() => buttonLock = false;

    /// <summary>While it can be paid, the pin bobs and its hammer knocks.</summary>
    public void Step()
    {
        float time = (float)(Stage!.Clock.Time % 60) + Index * 0.37f;
        float knock = MathF.Max(0, MathF.Sin(time * MathF.PI)) * MathF.Sin(time * 4 * MathF.PI);
        pin.Y = float.Lerp(pin.Y, costVFX.IsActive ? 7 * MathF.Sin(time * MathF.PI) : 0, 0.2f);
        hammerIcon.Rotation = costVFX.IsActive ? 18 * knock : 0;
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        if (!buttonLock && !TweenLock)
            base.OnPointerClick(pointer);
    }

    protected override void ZoomInTween()
    {
        if (!TweenLock)
            base.ZoomInTween();
    }

    protected override void ClearTween()
    {
        if (!TweenLock)
            base.ClearTween();
    }

    private void Blink(int light)
    {
        areaLights[light].Alpha = 0;
        var blink = areaLights[light].FadeTo(1, BlinkSeconds).Loop(3, backAndForth: true);
        if (light == LastStage - 1)
            blink.OnEnd(HideMe);
    }
}
