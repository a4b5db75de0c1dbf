/*
 * Gives each kit event a static property that returns a reference to a stored delegate, so that +=
 * and -= change the subscribers in place. The property calls Event, which uses the property's own
 * name as the key into a dictionary on the current listener. Subscribing and raising go through
 * the same property and so reach the same box. Handlers raise with ?.Invoke because a box holds
 * null until somebody subscribes. A subscription belongs to the listener that was current when it
 * was made.
 */
using System.Runtime.CompilerServices;

namespace Gemvault.Kit;

// The events, used with += and -=. Each is a reference to its subscribers, which are kept on the stage.
public sealed partial class GameSDKCallbackListener
{
    /// <summary>
    /// Maps a property's name to a StrongBox&lt;T?&gt; for that property's delegate type. The
    /// values are declared as object because T differs between events, so Event has to cast.
    /// </summary>
    private readonly Dictionary<string, object> subscribers = [];

    // Advertisements
    public static ref GameSdkNoneParamVoidCallback? OnAdInitializedEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnRewardAdLoadSuccessEvent => ref Event<GameSdkNoneParamVoidCallback>();
    /// <summary>
    /// Carries the error code parsed from the message; a message without a readable number raises
    /// nothing.
    /// </summary>
    public static ref GameSdkIntParamVoidCallback? OnRewardAdLoadFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnRewardAdViewedEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnRewardAdCanceledEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnRewardAdClickedEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnRewardAdImpressionEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnFullAdLoadSuccessEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnFullAdLoadFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnFullAdClosedEvent => ref Event<GameSdkIntParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnFullAdImpressionEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnFullAdClickedEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnOpenAdLoadSuccessEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnOpenAdLoadFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnOpenAdClosedEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnBannerAdLoadSuccessEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnBannerAdLoadFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnBannerAdClickedEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnBannerAdImpressionEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnBannerAdShownEvent => ref Event<GameSdkNoneParamVoidCallback>();
    /// <summary>
    /// The arguments follow the order of the message's fields: amount, currency, ad type, adapter
    /// name.
    /// </summary>
    public static ref GameSdkAdPaidCallback? OnAdPaidEvent => ref Event<GameSdkAdPaidCallback>();

    // Remote configuration and consent
    public static ref GameSdkBoolParamVoidCallback? OnRemoteConfigLoadedEvent => ref Event<GameSdkBoolParamVoidCallback>();
    public static ref GameSdkBoolIntParamVoidCallback? OnCMPFinishedEvent => ref Event<GameSdkBoolIntParamVoidCallback>();

    // Billing
    public static ref GameSdkNoneParamVoidCallback? OnQueryProductDetailsSuccessEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnQueryProductDetailsFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    /// <summary>
    /// Product id first, then order id; both are strings, so the compiler won't notice a swap.
    /// </summary>
    public static ref GameSdkStringStringParamVoidCallback? OnPurchaseSuccessEvent => ref Event<GameSdkStringStringParamVoidCallback>();
    public static ref GameSdkStringIntParamVoidCallback? OnPurchaseFailEvent => ref Event<GameSdkStringIntParamVoidCallback>();
    public static ref GameSdkStringStringParamVoidCallback? OnRestoreSuccessEvent => ref Event<GameSdkStringStringParamVoidCallback>();
    public static ref GameSdkStringIntParamVoidCallback? OnRestoreFailEvent => ref Event<GameSdkStringIntParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnConsumeSuccessEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkStringIntParamVoidCallback? OnConsumeFailEvent => ref Event<GameSdkStringIntParamVoidCallback>();

    // Remote data
    public static ref GameSdkNoneParamVoidCallback? OnGetUserDataSuccessEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnGetUserDataFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    /// <summary>
    /// Raised only for a successful post, after the uid has been set; a failed one is traced but
    /// raises no event.
    /// </summary>
    public static ref GameSdkNoneParamVoidCallback? OnPostUserDataEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkNoneParamVoidCallback? OnDeleteUserDataSuccessEvent => ref Event<GameSdkNoneParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnDeleteUserDataFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    /// <summary>
    /// Carries the whole decoded answer, and is raised when the end marker arrives rather than with
    /// the status message.
    /// </summary>
    public static ref GameSdkStringParamVoidCallback? OnGetRankDataSuccessEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnGetRankDataFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnGetEventStatusSuccessEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkIntParamVoidCallback? OnGetEventStatusFailEvent => ref Event<GameSdkIntParamVoidCallback>();
    /// <summary>
    /// Carries the open id, the login type and the error code. The code isn't examined before
    /// raising, so subscribers must check it.
    /// </summary>
    public static ref GameSdkStringIntIntParamVoidCallback? OnLoginedEvent => ref Event<GameSdkStringIntIntParamVoidCallback>();

    // Asset packs
    public static ref GameSdkPADAssetStatusUpdatedCallback? OnAssetStatusUpdatedEvent => ref Event<GameSdkPADAssetStatusUpdatedCallback>();
    public static ref GameSdkStringParamVoidCallback? OnGetAssetStatusFailedEvent => ref Event<GameSdkStringParamVoidCallback>();
    public static ref GameSdkStringStringParamVoidCallback? OnGetAssetPathSuccessEvent => ref Event<GameSdkStringStringParamVoidCallback>();
    public static ref GameSdkStringParamVoidCallback? OnGetAssetPathFailedEvent => ref Event<GameSdkStringParamVoidCallback>();

    /// <summary>
    /// Finds the box of the calling property. CallerMemberName fills in that property's name, so
    /// each property must call this directly and without an argument; through a shared helper, the
    /// helper's name would become the key for several events.
    /// </summary>
    private static ref T? Event<T>([CallerMemberName] string name = "")
        where T : Delegate
    {
        // The first access makes the box, whether it comes from a subscription or from a raise,
        // with a null delegate inside.
        if (!Instance.subscribers.TryGetValue(name, out object? box))
            Instance.subscribers[name] = box = new StrongBox<T?>();
        // The reference points into the box, a heap object of its own, so it stays valid when the
        // dictionary grows. The cast throws if one name is requested with two delegate types.
        return ref ((StrongBox<T?>)box).Value;
    }
}
