using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>The general reward template: the rewards spring from the middle of a burst of light to their places.</summary>
public class CommonRewardDisplayer : CommonRewardUnitBase
{
    private readonly Celebration celebration = new() { Position = FromTopLeft.OfScreen(540, 940), Alpha = 0 };
    private readonly Ribbon title = new(Hue.Purple, "CommonRewardPopup_Title")
    {
        Size = new(900, 174),
        Position = FromTopLeft.OfScreen(540, 400),
        UniformScale = 0,
    };
    private readonly TapHint tapToClaim = new();
    private readonly Node rewardGroup;
    private Action? closeBtnClick;

    public CommonRewardDisplayer()
    {
        rewardGroup = new Node { Fill = Vector2.Zero, Children = { celebration, title } };
        Children.Add([rewardGroup, tapToClaim, new TapArea(OnClickTapToClaim)]);
    }

    public override void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction)
    {
        base.SetAllReward(rewardParams, buttonAction);
        closeBtnClick = buttonAction;
        Flow.Run(ShowAll());
    }

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        _ = rewardGroup.FadeTo(0, 0.2f);
        await ClaimUnits();
    }

    private async Flow ShowAll()
    {
        using var hold = ButtonBase.Hold();
        int count = commonRewardParams.rewards.Length;
        var layout = RewardLayout.Arch(count, count <= 4 ? 350 : 740);
        layout.Position = celebration.Position;
        // A few rewards have the screen to themselves.
        layout.UniformScale = count <= 2 ? 1.5f : 1;
        Children.Add(layout);
        Open();
        await Flow.Frame();
        if (IsDestroyed)
            return;
        await ShowUnits(layout, layout.WorldPosition);
        if (!IsDestroyed)
            tapToClaim.PopIn();
    }

    private void Open()
    {
        title.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        celebration.UniformScale = 0.3f;
        celebration.FadeTo(1, 0.15f);
        celebration.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
    }

    private void OnClickTapToClaim()
    {
        closeBtnClick?.Invoke();
        tapToClaim.PopOut();
    }
}
