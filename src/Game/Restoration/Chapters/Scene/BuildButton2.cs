/*
 * Offers one stage for sale and carries its price. A press goes to BuildCheck of the scene, which
 * sets destroyCallback if the purchase succeeds. Flying tokens then pulse the pin through
 * OnTokenHit, and the last one calls HideMe, whose end runs the callback that starts the building.
 * Init must come first, as it supplies the scene, the icon and the cost.
 */
using Gemvault.Interface;
using static Gemvault.Restoration.Area2InfoListSO;

namespace Gemvault.Restoration;

/// <summary>The pin that buys a stage of a chapter. While it can be paid, it glows and bobs.</summary>
public sealed class BuildButton2 : SimpleButton, IStep
{
    private readonly Sprite pin = new("stories/stage_pin") { UniformScale = 1.1f };
    private readonly Sprite buttonIcon = new() { Y = 38 };
    private readonly Sprite starPos = new Sprite(ChapterPages.Token) { Position = new(-38, -51) }.FitInto(54);
    private readonly LightText costText = new(46, null, Hue.Purple) { Position = new(26, -51), MaxWidth = 70 };
    private readonly Puppet guide = new("level/finger") { Position = new(62, 40), IsActive = false };
    private readonly PayableGlow buttonVFX = new();
    private BuildScene2? scene;
    private int buildCost;
    private bool buttonLock;

    public BuildButton2()
    {
        Size = new(200, 250);
        pin.Children.Add([buttonIcon, starPos, costText]);
        Children.Add([buttonVFX, pin, guide]);
    }

    /// <summary>The stage that it buys.</summary>
    public int buttonIndex { get; init; }

    /// <summary>Runs when it has shrunk away.</summary>
    public Action? destroyCallback { get; set; }
    public Vector2 StarPos => starPos.WorldPosition;

    /// <summary>True while it shrinks away, so that a press does not scale it.</summary>
    public bool TweenLock { get; private set; }

    public void Init(BuildScene2 scene, AreaStageInfo info)
    {
        this.scene = scene;
        Position = info.iconPosition;
        buttonIcon.Picture = info.icon;
        buttonIcon.FitInto(96);
        buildCost = info.buildCost;
        costText.Text = $"{buildCost}";
    }

    public void ShowMe()
    {
        TweenLock = false;
        IsActive = true;
        UniformScale = 0;
        this.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }

    public void HideMe()
    {
        IsActive = true;
        buttonVFX.IsActive = false;
        TweenLock = true;
        // Finishes a running pop-in or pulse first, so that it can't fight the shrinking, which
        // then starts from full size.
        Stage!.Tweens.Complete(this);
        UniformScale = 1;
        this.ScaleTo(0, 0.3f)
            .Ease(Ease.InBack, 5)
            .OnEnd(() =>
            {
                destroyCallback?.Invoke();
                Destroy();
            });
    }

    public void OnTokenHit()
    {
        ClearTween();
        ZoomInTween();
    }

    public void ShowGuide()
    {
        guide.IsActive = true;
        guide.Play("click", loop: true);
    }

    public void LockMe() => buttonLock = true;

    public void UnlockMe() => buttonLock = false;

    public void Step()
    {
        // Only a purchase sets destroyCallback, so a bought pin keeps glowing while its tokens
        // fly, whatever the remaining count is.
        bool isBought = destroyCallback is not null;
        buttonVFX.IsActive = !TweenLock && (isBought || BuildEventDataMgr.Instance.EventData.tokenCount >= buildCost);
        // The sine repeats every 2 seconds, so wrapping the clock at 60 causes no jump and keeps
        // the float precise. The index shifts the phase: pin 2 runs 0.74 seconds ahead of pin 0.
        float time = (float)(Stage!.Clock.Time % 60) + buttonIndex * 0.37f;
        // Moves a fifth of the remaining way per step, so the pin settles gently at 0 when the
        // glow ends.
        pin.Y = float.Lerp(pin.Y, buttonVFX.IsActive ? 7 * MathF.Sin(time * MathF.PI) : 0, 0.2f);
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        if (buttonLock)
            return;
        guide.IsActive = false;
        base.OnPointerClick(pointer);
        scene?.BuildCheck(buttonIndex, this);
    }

    protected override void ZoomInTween()
    {
        if (!TweenLock)
            base.ZoomInTween();
    }

    /// <summary>
    /// Clearing the shrink tween could keep destroyCallback from running, and the building would
    /// not go on.
    /// </summary>
    protected override void ClearTween()
    {
        if (!TweenLock)
            base.ClearTween();
    }
}
