namespace Gemvault.Kit;

// Shows one full-screen advertisement at a time, and ends the show itself if the kit doesn't.
public sealed partial class GameSDK_Utils
{
    /// <summary>How long the kit may take to answer after the game has returned to the foreground, in seconds.</summary>
    private const float ADProtectTime = 1;

    /// <summary>How long a show may stay unanswered while the game runs, in seconds.</summary>
    private const float MaxWaitTime = 60;

    private const int NoAnswer = -1;
    private static readonly TimeSpan MinViewTime = TimeSpan.FromSeconds(5);

    private GameSdkNoneParamVoidCallback? rewardedAdViewedCallback;
    private GameSdkNoneParamVoidCallback? rewardedAdCanceledCallback;
    private GameSdkIntParamVoidCallback? fullAdClosedCallback;
    private bool bIsWaitingAD;
    private double ADPauseFinishTime;

    /// <summary>On the device's clock, the only one that runs on in the background.</summary>
    private DateTimeOffset ADStartShowTime;

    /// <summary>Counts the shows, so that the flow of one never ends the next.</summary>
    private int showCount;

    public bool bIsShowingAD { get; private set; }

    private static DateTimeOffset DeviceTime => Stage.Current.Platform.DeviceClock.UtcNow;

    /// <summary>Shows a rewarded video. Exactly one of the callbacks runs, unless another show is running.</summary>
    public static void ShowRewardAd_Safe(
        GameSdkNoneParamVoidCallback? rewardedAdViewedCallback,
        GameSdkNoneParamVoidCallback? rewardedAdCanceledCallback
    )
    {
        if (instance.bIsShowingAD)
            return;
        instance.rewardedAdViewedCallback = rewardedAdViewedCallback;
        instance.rewardedAdCanceledCallback = rewardedAdCanceledCallback;
        instance.ADStartShowTime = DeviceTime;
        instance.Show(
            () => AdSdk.ShowRewardAd(instance.OnRewardedAdViewed, instance.OnRewardedAdCanceled),
            afterReturn: instance.EndVideoByItsLength,
            afterFailure: instance.OnRewardedAdCanceled
        );
    }

    /// <summary>Shows an interstitial and passes its close code to the callback, unless another show is running.</summary>
    public static void ShowFullAd_Safe(GameSdkIntParamVoidCallback? fullAdClosedCallback)
    {
        if (instance.bIsShowingAD)
            return;
        instance.fullAdClosedCallback = fullAdClosedCallback;
        instance.Show(() => AdSdk.ShowFullAd(instance.OnFullAdClosed), afterReturn: Close, afterFailure: Close);

        static void Close() => instance.OnFullAdClosed(NoAnswer);
    }

    /// <summary>Called when the game returns to the foreground, perhaps from an advertisement.</summary>
    public static void AdPauseCheck()
    {
        if (!instance.bIsShowingAD)
            return;
        instance.bIsWaitingAD = false;
        instance.ADPauseFinishTime = Stage.Current.Clock.Time;
    }

    public static void ResetAdShow() => instance.bIsShowingAD = false;

    private void Show(Action request, Action afterReturn, Action afterFailure)
    {
        bIsWaitingAD = true;
        bIsShowingAD = true;
        int show = ++showCount;
        if (DeviceBridge.Try(request))
            Flow.Run(Flow.OnStage(() => EndIfUnanswered(show, afterReturn, afterFailure)));
        else
            afterFailure();
    }

    private async Flow EndIfUnanswered(int show, Action afterReturn, Action afterFailure)
    {
        var clock = Stage.Current.Clock;
        double deadline = clock.UnscaledTime + MaxWaitTime;
        await Flow.Until(() => HasEnded() || IsOverdue());
        if (!HasEnded())
            Stage.Current.Scenes.InvokeInNewest(bIsWaitingAD ? afterFailure : afterReturn);

        bool HasEnded() => !bIsShowingAD || show != showCount;

        bool IsOverdue() => bIsWaitingAD ? clock.UnscaledTime > deadline : clock.Time - ADPauseFinishTime > ADProtectTime;
    }

    private void EndVideoByItsLength()
    {
        if (DeviceTime - ADStartShowTime > MinViewTime)
            OnRewardedAdViewed();
        else
            OnRewardedAdCanceled();
    }

    private void OnRewardedAdViewed()
    {
        var callback = rewardedAdViewedCallback;
        if (!EndShow())
            return;
        callback?.Invoke();
        StartCooldown();
    }

    private void OnRewardedAdCanceled()
    {
        var callback = rewardedAdCanceledCallback;
        if (EndShow())
            callback?.Invoke();
    }

    private void OnFullAdClosed(int errorCode)
    {
        var callback = fullAdClosedCallback;
        if (EndShow())
            callback?.Invoke(errorCode);
    }

    /// <summary>Ends the running show. False if there is none: the answer came late, or twice.</summary>
    private bool EndShow()
    {
        if (!bIsShowingAD)
            return false;
        bIsWaitingAD = false;
        bIsShowingAD = false;
        rewardedAdViewedCallback = null;
        rewardedAdCanceledCallback = null;
        fullAdClosedCallback = null;
        return true;
    }
}
