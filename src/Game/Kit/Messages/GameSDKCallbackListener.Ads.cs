/*
 * Turns the kit's advertisement and consent texts into typed events. Receive picks a handler by
 * message name and passes it the text; the handler parses what it needs, traces a line when log
 * mode is on and raises the matching event. The text is either ignored, handed on unparsed as the
 * ad source, or made of numbers and flags that must parse before the event is raised. The handlers
 * keep no state of their own, so none of them relies on an earlier message.
 */
namespace Gemvault.Kit;

// The messages about advertisements and consent.
public sealed partial class GameSDKCallbackListener
{
    private static void OnAdInitialized(string text)
    {
        Trace("-------AdMob initialize succeed-------");
        OnAdInitializedEvent?.Invoke();
    }

    private static void OnAdPaid(string text)
    {
        // Exactly four fields are needed: "0.01|USD|banner|x" raises (0.01, "USD", "banner", "x"),
        // while a fifth field or an amount that isn't a number ends in the warning. The amount is
        // read with the invariant culture, so its decimal separator is a point on every device.
        if (text.Split('|') is [var amount, var currency, var adType, var adapterName] && Parse(amount, out double value))
        {
            Trace($"-------onAdPaid: value is {value}, currency is {currency}, adType is {adType}, adapterName is {adapterName}-------");
            OnAdPaidEvent?.Invoke(value, currency, adType, adapterName);
        }
        else
        {
            Warn("OnAdPaid: Invalid paidMessage format or value.");
        }
    }

    private static void OnRewardAdLoaded(string text)
    {
        Trace("-------OnRewardAdLoaded-------");
        OnRewardAdLoadSuccessEvent?.Invoke();
    }

    private static void OnRewardAdLoadFailed(string text)
    {
        // Without a readable code the event isn't raised, so subscribers don't get the 0 that a
        // failed parse leaves behind.
        if (!Expect(Parse(text, out int code), $"OnRewardAdLoadFailed: Invalid error code message: {text}"))
            return;
        Trace($"-------OnRewardAdLoadFailed. ErrorCode is {code}-------");
        OnRewardAdLoadFailEvent?.Invoke(code);
    }

    private static void OnRewardAdViewed(string text)
    {
        Trace("-------OnRewardAdViewed-------");
        OnRewardAdViewedEvent?.Invoke();
    }

    private static void OnRewardAdCanceled(string text)
    {
        Trace("-------OnRewardAdCanceled-------");
        OnRewardAdCanceledEvent?.Invoke();
    }

    /// <summary>
    /// The text is the ad source and goes to subscribers as it came, even when it's empty.
    /// </summary>
    private static void OnRewardAdClicked(string adSource)
    {
        Trace("-------OnRewardAdClicked-------");
        OnRewardAdClickedEvent?.Invoke(adSource);
    }

    private static void OnRewardAdImpression(string adSource)
    {
        Trace("-------OnRewardAdImpression-------");
        OnRewardAdImpressionEvent?.Invoke(adSource);
    }

    private static void OnFullAdLoaded(string text)
    {
        Trace("-------OnFullAdLoaded-------");
        OnFullAdLoadSuccessEvent?.Invoke();
    }

    private static void OnFullAdLoadFailed(string text)
    {
        if (!Expect(Parse(text, out int code), $"OnFullAdLoadFailed: Invalid error code message: {text}"))
            return;
        Trace("-------OnFullAdLoadFailed-------");
        OnFullAdLoadFailEvent?.Invoke(code);
    }

    /// <summary>
    /// Closing a full ad brings a code, unlike closing an open ad. It's passed on whatever its
    /// value, so subscribers have to judge it.
    /// </summary>
    private static void OnFullAdClosed(string text)
    {
        if (!Expect(Parse(text, out int code), $"OnFullAdClosed: Invalid error code message: {text}"))
            return;
        Trace($"-------OnFullAdClosed. ErrorCode is {code}-------");
        OnFullAdClosedEvent?.Invoke(code);
    }

    private static void OnFullAdClicked(string adSource)
    {
        Trace("-------onFullAdClicked-------");
        OnFullAdClickedEvent?.Invoke(adSource);
    }

    private static void OnFullAdImpression(string adSource)
    {
        Trace("-------onFullAdImpression-------");
        OnFullAdImpressionEvent?.Invoke(adSource);
    }

    private static void OnOpenAdLoaded(string text)
    {
        Trace("-------OnOpenAdLoaded-------");
        OnOpenAdLoadSuccessEvent?.Invoke();
    }

    private static void OnOpenAdLoadFailed(string text)
    {
        if (!Expect(Parse(text, out int code), $"OnOpenAdLoadFailed: Invalid error code message: {text}"))
            return;
        Trace($"-------OnOpenAdLoadFailed. ErrorCode is {code}-------");
        OnOpenAdLoadFailEvent?.Invoke(code);
    }

    private static void OnOpenAdClosed(string text)
    {
        Trace("-------OnOpenAdClosed-------");
        OnOpenAdClosedEvent?.Invoke();
    }

    private static void OnBannerAdLoaded(string text)
    {
        Trace("-------OnBannerAdLoaded-------");
        OnBannerAdLoadSuccessEvent?.Invoke();
    }

    private static void OnBannerAdLoadFailed(string text)
    {
        // Traced before parsing, so the raw text reaches the log even when it turns out not to be
        // a number.
        Trace($"-------OnBannerAdLoadFailed. ErrorCode is {text}-------");
        if (Expect(Parse(text, out int code), $"OnBannerAdLoadFailed. Invalid error code message: {text}"))
            OnBannerAdLoadFailEvent?.Invoke(code);
    }

    private static void OnBannerAdClicked(string adSource)
    {
        Trace("-------OnBannerAdClicked-------");
        OnBannerAdClickedEvent?.Invoke(adSource);
    }

    private static void OnBannerAdImpression(string adSource)
    {
        Trace("-------OnBannerAdImpression-------");
        OnBannerAdImpressionEvent?.Invoke(adSource);
    }

    private static void OnBannerAdShown(string text)
    {
        Trace("-------OnBannerAdShown-------");
        OnBannerAdShownEvent?.Invoke();
    }

    private static void OnCMPFinished(string text)
    {
        // "True|0" gives canSet = true and code = 0. The event is raised for false and for nonzero
        // codes too, so subscribers have to look at both values.
        if (!Expect(ParseStatus(text, out bool canSet, out int code), $"onCMPFinished: Invalid error code message: {text}"))
            return;
        Trace("-------onCMPFinished-------");
        OnCMPFinishedEvent?.Invoke(canSet, code);
    }
}
