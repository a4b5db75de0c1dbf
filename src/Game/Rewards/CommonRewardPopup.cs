using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>Celebrates rewards that were granted already. A tap lets them fly to the player's things.</summary>
public class CommonRewardPopup : PopupPage
{
    private readonly Node rewardRoot = new() { Fill = Vector2.Zero };
    private CommonRewardParams? commonRewardParams;
    private CommonRewardUnitBase? commonReward;
    private bool isClaiming;

    public CommonRewardPopup()
    {
        enterType = EnterType.None;
        Children.Add([new TapArea(OnClickTapToContinue), rewardRoot]);
    }

    /// <summary>When it comes back from below another page with nothing left to show, it leaves by itself.</summary>
    public override void ShowMe()
    {
        base.ShowMe();
        Flow.Run(LeaveWhenEmpty());
    }

    /// <summary>Shows rewards in place of those before.</summary>
    public void ShowReward(CommonRewardParams rewardParams)
    {
        commonRewardParams = rewardParams;
        commonReward?.Destroy();
        AudioManager.PlayAudio("c_reward_get");
        commonReward = RewardTemplates.Instance.Make(rewardParams.type);
        Shade = commonReward.Darkness;
        rewardRoot.Children.Add(commonReward);
        commonReward.SetAllReward(rewardParams, OnClickTapToContinue);
    }

    /// <summary>Claims the rewards once, and goes on to whatever comes next.</summary>
    public void OnClickTapToContinue()
    {
        // In a level the back key comes here too, and asks no lock.
        if (!isClaiming && ButtonBase.CanClick())
            Flow.Run(Claim());
    }

    public override void OnClickCloseBtn() => OnClickTapToContinue();

    /// <summary>Whoever leaves without a claim finds his coins counted all the same.</summary>
    public override async Flow HideMe()
    {
        await base.HideMe();
        HomeSceneUIManager.UpdateCoinCount();
    }

    private async Flow Claim()
    {
        var (request, template) = (commonRewardParams, commonReward);
        (commonRewardParams, commonReward, isClaiming) = (null, null, true);
        try
        {
            // The home screen comes out of the dark, so that the player sees where his rewards go.
            Shade = 0;
            if (template is not null)
                await template.ClaimReward();
        }
        finally
        {
            isClaiming = false;
        }
        template?.Destroy();
        HomeSceneUIManager.UpdateCoinCount();
        if (request?.claimAction is { } action)
            action();
        else
            await GoOn();
    }

    private async Flow LeaveWhenEmpty()
    {
        await Flow.Frame();
        if (commonReward is null && !isClaiming)
            await GoOn();
    }

    /// <summary>Card packs that were won are opened now; otherwise there is nothing more to see here.</summary>
    private async Flow GoOn()
    {
        await Flow.Until(() => !PopupManager.IsBusy);
        if (!IsOnTop || commonRewardParams is not null)
            return;
        if (CardCollectDataMgr.PackQueue.Count > 0)
            await PopupManager.ShowPopPageAsync("DrawCardPopup", jumpTo: true);
        if (IsOnTop)
            await PopupManager.CloseCurrentPageAsync();
    }
}
