using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>The general reward template: the rewards spread out under a title, and a tap claims them.</summary>
public class CommonRewardDisplayer : CommonRewardUnitBase
{
    private Action? closeBtnClick;

    public CommonRewardDisplayer()
    {
        rewardGroup = new Node { Fill = Vector2.Zero, Children = { celebration, rewardTitle } };
        tapButton = new TapArea(OnClickTapToClaim);
        Children.Add([rewardGroup, tapToClaim, tapButton]);
    }

    protected Celebration celebration { get; } = new() { Position = FromTopLeft.OfScreen(540, 940), Alpha = 0 };
    protected Ribbon rewardTitle { get; } =
        new(Hue.Purple, "CommonRewardPopup_Title")
        {
            Size = new(900, 174),
            Position = FromTopLeft.OfScreen(540, 400),
            UniformScale = 0,
        };
    protected TapHint tapToClaim { get; } = new();

    /// <summary>Takes the click that claims. While it is inactive, the popup's own does.</summary>
    protected TapArea tapButton { get; }

    /// <summary>Everything behind the rewards. It fades out at the claim.</summary>
    protected Node rewardGroup { get; }

    public override void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction)
    {
        base.SetAllReward(rewardParams, buttonAction);
        closeBtnClick = buttonAction;
        Flow.Run(ShowLocked());
    }

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        _ = rewardGroup.FadeTo(0, 0.2f);
        await ClaimUnits();
    }

    /// <summary>Shows the title, the rewards and the hint. The buttons are locked until it completes.</summary>
    protected virtual async Flow ShowAll()
    {
        var layout = AddLayout();
        Celebrate();
        await Flow.Frame();
        if (!IsDestroyed)
            await ShowUnitsAndHint(layout, layout.WorldPosition);
    }

    /// <summary>Adds a slot for each reward.</summary>
    protected virtual PositionSet AddLayout()
    {
        int count = commonRewardParams.rewards.Length;
        var layout = RewardLayout.Arch(count, count <= 4 ? 350 : 740);
        layout.Position = celebration.Position;
        // A few rewards have the screen to themselves.
        layout.UniformScale = count <= 2 ? 1.5f : 1;
        Children.Add(layout);
        return layout;
    }

    protected void Celebrate()
    {
        rewardTitle.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        celebration.UniformScale = 0.3f;
        celebration.FadeTo(1, 0.15f);
        celebration.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
    }

    protected async Flow ShowUnitsAndHint(PositionSet layout, Vector2 source)
    {
        await ShowUnits(layout, source);
        if (!IsDestroyed)
            tapToClaim.PopIn();
    }

    /// <summary>The slower tap of some templates: the claim starts when the hint has swollen and begins to shrink.</summary>
    protected void ClaimDeferred()
    {
        tapToClaim.PopOut(0.1f, 0.2f);
        new Sequence(this).Wait(0.1f).Call(() => closeBtnClick?.Invoke());
    }

    protected virtual void OnClickTapToClaim()
    {
        closeBtnClick?.Invoke();
        tapToClaim.PopOut();
    }

    private async Flow ShowLocked()
    {
        using var hold = ButtonBase.Hold();
        await ShowAll();
    }
}
