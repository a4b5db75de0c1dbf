using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Restoration;

// The reward and the celebration of a finished area, and the analytics of building.
public sealed partial class BuildManager
{
    private readonly BuildCongratsDisplayer areaFinishEffect = new();
    private CommonReward[] grantedRewards = [];

    public static CommonReward[] AreaCompleteRewards() => CurrentArea.rewards is { Length: > 0 } own ? own : areaInfo2.defaultRewards;

    public static void BuildFinishLog() =>
        LogAreaEvent(
            "build_finish",
            new()
            {
                ["area_build"] = UserDataManager.LevelLog.area_build,
                ["area_buildnum"] = UserDataManager.totBuildStage,
                ["area_hammernum"] = UserDataManager.LevelLog.area_hammernum,
                ["hammer_num"] = UserDataManager.Stars,
            }
        );

    /// <summary>Call in the step of the last purchase, so that both are saved together and closing the game loses nothing.</summary>
    public void GrantAreaRewards()
    {
        grantedRewards = AreaCompleteRewards();
        UserDataManager.Instance.ObtainReward(grantedRewards, LogEventRewardItemGetSource.area_reward);
    }

    /// <summary>Shows what <see cref="GrantAreaRewards"/> has given, once the last stage has reached the progress bar.</summary>
    public void OnBuildAreaComplete()
    {
        LogAreaEvent("build_area_finish", new() { ["hammer_num"] = UserDataManager.Stars });
        buildUIManager.HideMe2();
        LogAreaEvent("build_reward_get", []);
        HomeSceneUIManager.DeckCompleteDelayCheck = true;
        PopupManager.SetNeedAwaitClose();
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.BuildFinish2, rewards = grantedRewards });
        Flow.Run(ShowFinishEffect());
    }

    private async Flow ShowFinishEffect()
    {
        await Flow.Until(() => !PopupManager.IsNeedAwaitClose());
        using (ButtonBase.Hold())
            await areaFinishEffect.ShowMe(noAudio: false);
        HomeSceneUIManager.UpdateLife();
        HomeSceneUIManager.ExitBuildView();
    }

    private static void LogAreaEvent(string name, Dictionary<string, object?> parameters)
    {
        parameters["level"] = $"{UserDataManager.NextLevelID}";
        parameters["area_id"] = UserDataManager.CurrentSceneID;
        parameters["area_name"] = LocalizationUtil.GetTextTableString(areaInfo2.areaInfos[CurrentIndex].nameText);
        FirebaseSdk.LogEvent(name, parameters);
    }
}
