using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>Presents rewards that were granted already. A tap claims them: they fly to their targets on the home screen.</summary>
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

    /// <summary>If it is shown again after a page above has closed and has nothing left to show, it closes itself.</summary>
    public override void ShowMe()
    {
        base.ShowMe();
        Flow.Run(CloseIfEmpty());
    }

    /// <summary>Shows rewards, replacing any that are shown.</summary>
    public void ShowReward(CommonRewardParams rewardParams)
    {
        commonRewardParams = rewardParams;
        commonReward?.Destroy();
        AudioManager.PlayAudio("c_reward_get");
        commonReward = RewardTemplates.Instance.Make(rewardParams.type);
        Shade = commonReward.Shade;
        rewardRoot.Children.Add(commonReward);
        bool hasTapAction = rewardParams.type is not (RewardUIType.BattlePassAdvance or RewardUIType.PurchaseComplete);
        commonReward.SetAllReward(rewardParams, hasTapAction ? OnClickTapToContinue : null);
    }

    /// <summary>Claims the rewards once, then runs <see cref="CommonRewardParams.claimAction"/> or closes.</summary>
    public void OnClickTapToContinue()
    {
        // In a level the back key calls this without checking the button lock.
        if (!isClaiming && ButtonBase.CanClick())
            Flow.Run(Claim());
    }

    public override void OnClickCloseBtn() => OnClickTapToContinue();

    /// <summary>Updates the coin counter, in case the popup closed without a claim.</summary>
    public override async Flow HideMe()
    {
        await base.HideMe();
        HomeSceneUIManager.UpdateCoinCount();
    }

    private async Flow Claim()
    {
        var request = commonRewardParams;
        var template = commonReward;
        commonRewardParams = null;
        commonReward = null;
        isClaiming = true;
        try
        {
            // Lift the shade, so that the player sees where the rewards go.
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
            await Continue();
    }

    private async Flow CloseIfEmpty()
    {
        await Flow.Frame();
        if (commonReward is null && !isClaiming)
            await Continue();
    }

    /// <summary>Opens any card packs that were won, or else closes the popup.</summary>
    private async Flow Continue()
    {
        await PopupManager.WhenIdle();
        if (!IsOnTop || commonRewardParams is not null)
            return;
        if (CardCollectDataMgr.PackQueue.Count > 0)
            await PopupManager.ShowPopPageAsync(CardCollectPages.Pack, jumpTo: true);
        if (IsOnTop)
            await PopupManager.CloseCurrentPageAsync();
    }
}
