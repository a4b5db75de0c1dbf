using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The gift of the day for a player without lives: some time in which losing costs none. A tap takes it.</summary>
public sealed class GetFreeLifeTimePopup : PopupPage
{
    private readonly Ribbon titleTex = new(Hue.Purple, "GetFreeLifeTimePopup_Title") { Size = new(900, 174), Y = 480 };
    private readonly CommonRewardCom rewardCom = new() { HasAmountBelow = true };
    private readonly LightText tapTex = new(60, "Common_TapToClaim") { Y = -560 };
    private Action? onCloseAction;
    private bool isTaken;

    public GetFreeLifeTimePopup()
    {
        (Shade, enterType) = (0.88f, EnterType.None);
        var ground = new SimpleButton { Fill = Vector2.Zero, SimpleZoomIn = false, clickEvent = OnClickCloseBtn };
        Children.Add([new Celebration(), ground, titleTex, rewardCom, tapTex]);
    }

    /// <summary>Shows the gift. The action hands it out when it is taken.</summary>
    public void SetReward(CommonReward reward, Action closeCall)
    {
        (onCloseAction, isTaken) = (closeCall, false);
        rewardCom.SetRewardData(reward);
        titleTex.Zoom = rewardCom.Zoom = tapTex.Zoom = 0;
        titleTex.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        rewardCom.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.2f);
        tapTex.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Delay(0.7f);
    }

    public override void OnClickCloseBtn()
    {
        if (onCloseAction is null) base.OnClickCloseBtn();
        else if (!isTaken) Flow.Run(Take(onCloseAction));
    }

    /// <summary>Whoever gives the gift goes on into a level, and this page ends with its scene.</summary>
    private async Flow Take(Action handOut)
    {
        isTaken = true;
        using var hold = ButtonBase.Hold();
        AudioManager.PlayAudio("c_reward_get");
        _ = tapTex.ScaleTo(0, 0.2f);
        await rewardCom.ScaleTo(1.1f, 0.2f).Loop(2, backAndForth: true);
        handOut();
    }
}
