using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>Offers a reward for watching a video advertisement. Add it to the page that makes the offer.</summary>
/// <param name="scene">The page's name in analytics events.</param>
/// <param name="reward">Grants the reward.</param>
public sealed class RewardedVideoOffer(string scene, Action reward) : Node
{
    /// <summary>The page may stay up after its reward, while a level loads; a repeated consent message must not pay again.</summary>
    private bool hasPaid;

    /// <summary>True from the request for a video until its result.</summary>
    public bool bIsAdBtnLock { get; private set; }

    /// <summary>The analytics name of the booster that is granted.</summary>
    public Func<string> ItemName { get; init; } = () => "none";

    /// <summary>Whether giving full advertising consent while the page is shown earns the reward too.</summary>
    public bool IsConsentEnough { get; init; } = true;

    /// <summary>Whether the answer to loading a video releases <see cref="bIsAdBtnLock"/> too.</summary>
    public bool UnlocksOnLoad { get; init; } = true;

    /// <summary>Plays the video, or explains why none is available.</summary>
    public void Show()
    {
        // A request during another show would be ignored, and nothing would release the lock.
        if (bIsAdBtnLock || GameSDK_Utils.instance.bIsShowingAD)
            return;
        if (!DeviceBridge.GetOrDefault(AdSdk.IsRewardAdLoaded))
        {
            PopupManager.CheckNoAD();
            return;
        }
        LogAdEvent("ad_video_impression");
        // Set first: a callback may run before the call returns.
        bIsAdBtnLock = true;
        GameSDK_Utils.ShowRewardAd_Safe(OnRewardAdShowSuccess, OnRewardAdShowFail);
    }

    protected override void OnShown()
    {
        hasPaid = false;
        GameSDKCallbackListener.OnCMPFinishedEvent += OnCMPShowed;
        GameSDKCallbackListener.OnRewardAdLoadSuccessEvent += OnRewardAdLoadSuccess;
        GameSDKCallbackListener.OnRewardAdLoadFailEvent += OnRewardAdLoadFail;
    }

    protected override void OnHidden()
    {
        GameSDKCallbackListener.OnCMPFinishedEvent -= OnCMPShowed;
        GameSDKCallbackListener.OnRewardAdLoadSuccessEvent -= OnRewardAdLoadSuccess;
        GameSDKCallbackListener.OnRewardAdLoadFailEvent -= OnRewardAdLoadFail;
    }

    private void OnRewardAdLoadSuccess() => UnlockAfterLoad();

    private void OnRewardAdLoadFail(int errorCode) => UnlockAfterLoad();

    private void UnlockAfterLoad()
    {
        if (UnlocksOnLoad)
            bIsAdBtnLock = false;
    }

    private void OnRewardAdShowSuccess()
    {
        bIsAdBtnLock = false;
        hasPaid = true;
        string item = ItemName();
        reward();
        LogAdEvent("ad_video_finish", item);
    }

    private void OnRewardAdShowFail()
    {
        bIsAdBtnLock = false;
        LogAdEvent("ad_video_failure");
    }

    private void OnCMPShowed(bool canSet, int errorCode)
    {
        if (!IsConsentEnough || hasPaid || CMPSdk.GetAdLevels() != CMPSdk.FullConsent)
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

    private void LogAdEvent(string name, string? item = null) =>
        FirebaseSdk.LogEvent(name, new() { ["ad_gamescene"] = scene, ["ad_itemname"] = item ?? ItemName() });
}
