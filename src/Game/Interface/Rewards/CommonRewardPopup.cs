namespace Gemvault.Interface;

/// <summary>Celebrates rewards that were granted already.</summary>
public class CommonRewardPopup : PopupPage
{
    public void ShowReward(CommonRewardParams rewardParams) { }
}
