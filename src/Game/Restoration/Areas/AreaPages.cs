using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Restoration;

/// <summary>Registers the popup of the home areas, and the reward templates of areas and chapters.</summary>
public static class AreaPages
{
    public static void Register()
    {
        PopupPages.Instance.Register("NewAreaPopup", () => new NewAreaPopupDisplayer());

        var templates = RewardTemplates.Instance;
        templates.Register(RewardUIType.BuildFinish, () => new CommonRewardBuildDisplayer());
        templates.Register(RewardUIType.BuildFinish2, () => new CommonRewardBuildDisplayer2());
        templates.Register(RewardUIType.BuildEventReward, () => new BuildEventRewardDisplayer());
    }
}
