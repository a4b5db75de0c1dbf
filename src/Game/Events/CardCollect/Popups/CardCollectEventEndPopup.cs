using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Ends the season as it opens, and pays the stars that are left as coins.</summary>
public sealed class CardCollectEventEndPopup()
    : CardSeasonPopup("CardCollectEventEndPopup_Title", "Common_Claim_Button", () => EventTime.FinishedText)
{
    /// <summary>The coins that have been paid but not yet shown.</summary>
    private CommonReward[]? rewards;

    public override void ShowMe()
    {
        base.ShowMe();
        if (rewards is not null)
            return;
        ShowSeason(CardCollectDataMgr.CardUIInfoSO.eventEndText);
        rewards = CardCollectDataMgr.Instance.ClaimStarsAndEnd();
    }

    public override void OnClickCloseBtn()
    {
        if (rewards is null)
            base.OnClickCloseBtn();
        else
            PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.CardCollect_Coin, rewards = rewards }, jumpTo: true);
        rewards = null;
    }
}
