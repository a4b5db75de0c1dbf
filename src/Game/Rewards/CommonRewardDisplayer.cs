using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Rewards;

/// <summary>The general reward template: a chest bursts open, and the rewards jump out of it onto an arch above.</summary>
public class CommonRewardDisplayer : CommonRewardUnitBase
{
    private readonly Celebration celebration = new() { Position = FromTopLeft.OfScreen(540, 1190), Alpha = 0 };
    private readonly Ribbon title = new(Hue.Purple, "CommonRewardPopup_Title")
    {
        Size = new(900, 174),
        Position = FromTopLeft.OfScreen(540, 262),
        UniformScale = 0,
    };
    private readonly RewardChest chest = new() { Position = FromTopLeft.OfScreen(540, 1466), UniformScale = 2.07f };
    private readonly TapHint tapToClaim = new();
    private readonly Node rewardGroup;
    private Action? closeBtnClick;

    public CommonRewardDisplayer()
    {
        rewardGroup = new Node { Fill = Vector2.Zero, Children = { celebration, chest, title } };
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
        float height = count switch
        {
            <= 4 => 264,
            <= 8 => 480,
            _ => 560,
        };
        var layout = RewardLayout.Arch(count, height);
        layout.Position = FromTopLeft.OfScreen(540, count <= 4 ? 606 : 630);
        Children.Add(layout);
        await chest.Enter();
        if (IsDestroyed)
            return;
        Open();
        await ShowUnits(layout, chest.SpawnPoint.WorldPosition);
        if (!IsDestroyed)
            tapToClaim.PopIn();
    }

    private void Open()
    {
        AudioManager.PlayAudio("g_chest_open");
        Vibration.SimpleVibrate(false);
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
