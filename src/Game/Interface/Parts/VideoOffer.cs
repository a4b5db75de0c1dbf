using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>What a page gives for a watched video.</summary>
/// <param name="scene">The page's name in reports.</param>
/// <param name="reward">Gives what was promised.</param>
public sealed class VideoOffer(string scene, Action reward) : Node
{
    private const int FullConsent = 2;

    /// <summary>A video was asked for and has not answered yet.</summary>
    public bool bIsAdBtnLock { get; private set; }

    /// <summary>The booster that it brings, as reports call it.</summary>
    public Func<string> ItemName { get; init; } = () => "none";

    /// <summary>Full consent to advertisements, given while it stands on the page, counts as a video.</summary>
    public bool IsConsentEnough { get; init; } = true;

    /// <summary>Shows the video, or says why there is none.</summary>
    public void Show()
    {
        if (bIsAdBtnLock)
            return;
        if (!AdSdk.IsRewardAdLoaded())
        {
            PopupManager.CheckNoAD();
            return;
        }
        // The answer may come before the call returns.
        bIsAdBtnLock = true;
        Report("ad_video_impression");
        GameSDK_Utils.ShowRewardAd_Safe(OnRewardAdShowSuccess, OnRewardAdShowFail);
    }

    protected override void OnShown() => GameSDKCallbackListener.OnCMPFinishedEvent += OnCMPShowed;

    protected override void OnHidden() => GameSDKCallbackListener.OnCMPFinishedEvent -= OnCMPShowed;

    private void OnRewardAdShowSuccess()
    {
        bIsAdBtnLock = false;
        string item = ItemName();
        reward();
        Report("ad_video_finish", item);
    }

    private void OnRewardAdShowFail()
    {
        bIsAdBtnLock = false;
        Report("ad_video_failure");
    }

    private void OnCMPShowed(bool canSet, int errorCode)
    {
        if (!IsConsentEnough || CMPSdk.GetAdLevels() != FullConsent)
            return;
        OnRewardAdShowSuccess();
        FirebaseSdk.LogEvent(
            "Enable_CMP_reward_get",
            new()
            {
                ["user_level"] = $"{UserDataManager.NextLevelID}",
                ["rewards_type"] = scene,
                ["user_type"] = UserDataManager.LogEventUserType(),
            }
        );
    }

    private void Report(string name, string? item = null) =>
        FirebaseSdk.LogEvent(name, new() { ["ad_gamescene"] = scene, ["ad_itemname"] = item ?? ItemName() });
}
