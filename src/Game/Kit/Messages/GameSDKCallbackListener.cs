/*
 * Takes the kit's messages as a method name and a text, and routes them through a dictionary to
 * static handlers. A handler splits the text at '|' where it has several fields, parses it with
 * the helpers at the end of the class, and raises its event through the current Instance. Start
 * has to run before the first message if that message is to be logged, since it sets the flag that
 * Trace and Warn read; events are raised without it as well.
 */
using System.Globalization;

namespace Gemvault.Kit;

/// <summary>Parses the kit's messages and raises them as events. A message whose text has the wrong shape is dropped.</summary>
public sealed partial class GameSDKCallbackListener
{
    /// <summary>
    /// The keys are the handlers' own names, matched with case, so renaming a handler also changes
    /// the message it answers to. A new handler needs an entry here, or Receive merely warns about
    /// its message.
    /// </summary>
    private readonly Dictionary<string, Action<string>> messages = new()
    {
        [nameof(OnAdInitialized)] = OnAdInitialized,
        [nameof(OnRewardAdLoaded)] = OnRewardAdLoaded,
        [nameof(OnRewardAdLoadFailed)] = OnRewardAdLoadFailed,
        [nameof(OnRewardAdViewed)] = OnRewardAdViewed,
        [nameof(OnRewardAdCanceled)] = OnRewardAdCanceled,
        [nameof(OnRewardAdClicked)] = OnRewardAdClicked,
        [nameof(OnRewardAdImpression)] = OnRewardAdImpression,
        [nameof(OnFullAdLoaded)] = OnFullAdLoaded,
        [nameof(OnFullAdLoadFailed)] = OnFullAdLoadFailed,
        [nameof(OnFullAdClosed)] = OnFullAdClosed,
        [nameof(OnFullAdClicked)] = OnFullAdClicked,
        [nameof(OnFullAdImpression)] = OnFullAdImpression,
        [nameof(OnOpenAdLoaded)] = OnOpenAdLoaded,
        [nameof(OnOpenAdLoadFailed)] = OnOpenAdLoadFailed,
        [nameof(OnOpenAdClosed)] = OnOpenAdClosed,
        [nameof(OnBannerAdLoaded)] = OnBannerAdLoaded,
        [nameof(OnBannerAdClicked)] = OnBannerAdClicked,
        [nameof(OnBannerAdImpression)] = OnBannerAdImpression,
        [nameof(OnBannerAdShown)] = OnBannerAdShown,
        [nameof(OnBannerAdLoadFailed)] = OnBannerAdLoadFailed,
        [nameof(OnAdPaid)] = OnAdPaid,
        [nameof(OnCMPFinished)] = OnCMPFinished,
        [nameof(OnQueryProductDetailsSuccess)] = OnQueryProductDetailsSuccess,
        [nameof(OnQueryProductDetailsFailed)] = OnQueryProductDetailsFailed,
        [nameof(OnHandlePurchaseSuccess)] = OnHandlePurchaseSuccess,
        [nameof(OnHandlePurchaseFailed)] = OnHandlePurchaseFailed,
        [nameof(OnHandleRestoreSuccess)] = OnHandleRestoreSuccess,
        [nameof(OnHandleRestoreFailed)] = OnHandleRestoreFailed,
        [nameof(OnHandleConsumePurchaseSuccess)] = OnHandleConsumePurchaseSuccess,
        [nameof(OnHandleConsumePurchaseFailed)] = OnHandleConsumePurchaseFailed,
        [nameof(OnRemoteConfigLoaded)] = OnRemoteConfigLoaded,
        [nameof(OnGetUserData)] = OnGetUserData,
        [nameof(OnPostUserData)] = OnPostUserData,
        [nameof(OnDeleteUserData)] = OnDeleteUserData,
        [nameof(OnGetRankData)] = OnGetRankData,
        [nameof(OnGetRankDataChunk)] = OnGetRankDataChunk,
        [nameof(OnGetEventStatus)] = OnGetEventStatus,
        [nameof(OnGetEventStatusChunk)] = OnGetEventStatusChunk,
        [nameof(OnLogined)] = OnLogined,
        [nameof(OnAssetStatusUpdated)] = OnAssetStatusUpdated,
        [nameof(OnGetAssetStatusFailed)] = OnGetAssetStatusFailed,
        [nameof(OnGetAssetPathSuccess)] = OnGetAssetPathSuccess,
        [nameof(OnGetAssetPathFailed)] = OnGetAssetPathFailed,
    };

    /// <summary>The value of <see cref="logMode"/> at the start.</summary>
    private bool debugMode;

    public static GameSDKCallbackListener Instance => Stage.Current.Get<GameSDKCallbackListener>();

    /// <summary>Whether messages are logged. It takes effect in <see cref="Start"/>.</summary>
    public bool logMode { get; set; }

    public void Start()
    {
        debugMode = logMode;
        Trace("Into GameSDKCallbackListener!");
    }

    /// <summary>Handles one message, such as "OnCMPFinished" with "True|0".</summary>
    public void Receive(string method, string text)
    {
        if (messages.TryGetValue(method, out var handle))
            handle(text);
        else
            Warn($"There is no message {method}.");
    }

    private static void Trace(string line)
    {
        if (Instance.debugMode)
            Stage.Current.Log.Info(line);
    }

    private static void Warn(string warning)
    {
        if (Instance.debugMode)
            Stage.Current.Log.Warning(warning);
    }

    /// <summary>
    /// Returns its first argument, so a handler can test and warn in one condition. The caller
    /// builds the warning text even when the check passes.
    /// </summary>
    private static bool Expect(bool isValid, string warning)
    {
        if (!isValid)
            Warn(warning);
        return isValid;
    }

    /// <summary>
    /// The invariant culture keeps "0.5" readable on devices that write a decimal comma. On failure
    /// value is the type's default, such as 0 or false, so only the result tells a real 0 from a
    /// bad field.
    /// </summary>
    private static bool Parse<T>(string field, out T value)
        where T : struct, IParsable<T> => T.TryParse(field, CultureInfo.InvariantCulture, out value);

    /// <summary>Parses a flag and a code, such as "False|404".</summary>
    private static bool ParseStatus(string text, out bool flag, out int code)
    {
        (flag, code) = (false, 0);
        // Both outputs are preset because && may stop early. "True|x" returns false with flag
        // already true, so callers may use the outputs only after a true result.
        return text.Split('|') is [var first, var second] && Parse(first, out flag) && Parse(second, out code);
    }

    private static bool ParsePair(string text, out string first, out string second)
    {
        // Split yields at least one field, even for an empty text, so both indexes below exist.
        // "a|b" gives a and b; "a|b|c" gives a and c but returns false. Empty fields pass, so "|b"
        // counts as a pair.
        string[] fields = text.Split('|');
        (first, second) = (fields[0], fields[^1]);
        return fields.Length == 2;
    }
}
