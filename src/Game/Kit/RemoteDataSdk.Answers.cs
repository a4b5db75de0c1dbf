/*
 * Holds the waiting callbacks of the remote data requests and delivers the kit's answers to them.
 * For a request with a success and a failure callback, a Prepare method stores the pair and
 * subscribes a handler to each of the two events. The handler whose event fires invokes its
 * callback, and a Reset method then clears the pair and removes both handlers. Posting has a
 * single callback and does without these helpers. Each kind of request has its own slots, so a
 * second request of one kind replaces the callbacks of the first.
 */
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

// The callbacks of the pending requests, and the handlers of their answers.
public sealed partial class RemoteDataSdk
{
    /// <summary>
    /// Stands alone: PostUserData takes no failure callback, so there is no second slot to clear.
    /// </summary>
    private GameSdkNoneParamVoidCallback? mPostUserDataCallback;
    private GameSdkNoneParamVoidCallback? mGetUserDataSuccessCallback;
    private GameSdkIntParamVoidCallback? mGetUserDataFailedCallback;
    private GameSdkNoneParamVoidCallback? mDeleteUserDataSuccessCallback;
    private GameSdkIntParamVoidCallback? mDeleteUserDataFailedCallback;
    private GameSdkStringParamVoidCallback? mGetRankDataSuccessCallback;
    private GameSdkIntParamVoidCallback? mGetRankDataFailedCallback;
    private GameSdkStringParamVoidCallback? mGetEventStatusSuccessCallback;
    private GameSdkIntParamVoidCallback? mGetEventStatusFailedCallback;

    private static void OnPostUserData()
    {
        Instance.mPostUserDataCallback?.Invoke();
        Instance.mPostUserDataCallback = null;
        OnPostUserDataEvent -= OnPostUserData;
    }

    private static void PrepareUserDataCallbacks(GameSdkNoneParamVoidCallback? success, GameSdkIntParamVoidCallback? fail)
    {
        Instance.mGetUserDataSuccessCallback = success;
        Instance.mGetUserDataFailedCallback = fail;
        OnGetUserDataSuccessEvent += OnGetUserData;
        OnGetUserDataFailEvent += OnGetUserDataFailed;
    }

    /// <summary>
    /// The event brings no data, so the callback learns just that the request succeeded.
    /// </summary>
    private static void OnGetUserData()
    {
        Instance.mGetUserDataSuccessCallback?.Invoke();
        ResetGetUserDataCallback();
    }

    private static void OnGetUserDataFailed(int responseCode)
    {
        Instance.mGetUserDataFailedCallback?.Invoke(responseCode);
        ResetGetUserDataCallback();
    }

    private static void ResetGetUserDataCallback()
    {
        Instance.mGetUserDataSuccessCallback = null;
        Instance.mGetUserDataFailedCallback = null;
        // Both handlers go, whichever answer came. Without this the next Prepare would add a
        // second subscription, and the handler would run twice for one answer.
        OnGetUserDataSuccessEvent -= OnGetUserData;
        OnGetUserDataFailEvent -= OnGetUserDataFailed;
    }

    /// <summary>
    /// These slots are separate from those for fetching, so a delete and a fetch can wait side by
    /// side.
    /// </summary>
    private static void PrepareDeleteCallbacks(GameSdkNoneParamVoidCallback? success, GameSdkIntParamVoidCallback? fail)
    {
        Instance.mDeleteUserDataSuccessCallback = success;
        Instance.mDeleteUserDataFailedCallback = fail;
        OnDeleteUserDataSuccessEvent += OnDeleteUserData;
        OnDeleteUserDataFailEvent += OnDeleteUserDataFailed;
    }

    private static void OnDeleteUserData()
    {
        Instance.mDeleteUserDataSuccessCallback?.Invoke();
        ResetDeleteUserDataCallback();
    }

    private static void OnDeleteUserDataFailed(int responseCode)
    {
        Instance.mDeleteUserDataFailedCallback?.Invoke(responseCode);
        ResetDeleteUserDataCallback();
    }

    private static void ResetDeleteUserDataCallback()
    {
        Instance.mDeleteUserDataSuccessCallback = null;
        Instance.mDeleteUserDataFailedCallback = null;
        OnDeleteUserDataSuccessEvent -= OnDeleteUserData;
        OnDeleteUserDataFailEvent -= OnDeleteUserDataFailed;
    }

    private static void PrepareRankDataCallbacks(GameSdkStringParamVoidCallback? success, GameSdkIntParamVoidCallback? fail)
    {
        Instance.mGetRankDataSuccessCallback = success;
        Instance.mGetRankDataFailedCallback = fail;
        OnGetRankDataSuccessEvent += OnGetRankData;
        OnGetRankDataFailEvent += OnGetRankDataFailed;
    }

    /// <summary>
    /// The text is handed over as the event brings it; nothing here parses it.
    /// </summary>
    private static void OnGetRankData(string rankData)
    {
        Instance.mGetRankDataSuccessCallback?.Invoke(rankData);
        ResetGetRankDataCallback();
    }

    private static void OnGetRankDataFailed(int responseCode)
    {
        Instance.mGetRankDataFailedCallback?.Invoke(responseCode);
        ResetGetRankDataCallback();
    }

    private static void ResetGetRankDataCallback()
    {
        Instance.mGetRankDataSuccessCallback = null;
        Instance.mGetRankDataFailedCallback = null;
        OnGetRankDataSuccessEvent -= OnGetRankData;
        OnGetRankDataFailEvent -= OnGetRankDataFailed;
    }

    /// <summary>
    /// Either callback may be null: the handler then skips the invoke but still resets.
    /// </summary>
    private static void PrepareEventStatusCallbacks(GameSdkStringParamVoidCallback? success, GameSdkIntParamVoidCallback? fail)
    {
        Instance.mGetEventStatusSuccessCallback = success;
        Instance.mGetEventStatusFailedCallback = fail;
        OnGetEventStatusSuccessEvent += OnGetEventStatus;
        OnGetEventStatusFailEvent += OnGetEventStatusFailed;
    }

    private static void OnGetEventStatus(string eventStatus)
    {
        Instance.mGetEventStatusSuccessCallback?.Invoke(eventStatus);
        ResetGetEventStatusCallback();
    }

    /// <summary>
    /// For example, a response code of 500 reaches the failure callback as 500, and then the pair
    /// and its two subscriptions are gone.
    /// </summary>
    private static void OnGetEventStatusFailed(int responseCode)
    {
        Instance.mGetEventStatusFailedCallback?.Invoke(responseCode);
        ResetGetEventStatusCallback();
    }

    /// <summary>
    /// Runs after the callback, because clearing the slots first would leave the handler nothing to
    /// invoke.
    /// </summary>
    private static void ResetGetEventStatusCallback()
    {
        Instance.mGetEventStatusSuccessCallback = null;
        Instance.mGetEventStatusFailedCallback = null;
        OnGetEventStatusSuccessEvent -= OnGetEventStatus;
        OnGetEventStatusFailEvent -= OnGetEventStatusFailed;
    }
}
