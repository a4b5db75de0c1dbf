/*
 * Offers a button for each advertisement request and reports what comes back. A click logs its
 * line and then calls the kit; the callbacks pass through Report, which writes to the log and to
 * the caption. All requests share that caption, so the latest answer replaces the one before,
 * whichever request it belongs to.
 */
using Gemvault.Editor;
using Gemvault.Kit;

namespace Gemvault.DeveloperTools;

/// <summary>Sends each advertisement request to the kit, and shows its answer.</summary>
public sealed class TestADPopupDisplayer : TestPage
{
    private readonly Label tipText = EditorTheme.Caption("No answer yet");

    public TestADPopupDisplayer() =>
        Build(
            "Advertisement test",
            RowOf(Button("Initialise", "初始化广告", OnClickInitAD)),
            RowOf(Button("Load banner", "点击LoadBanner", LoadBanner), Button("Toggle banner", "点击ShowBanner", ShowBanner)),
            RowOf(Button("Load video", "OnClickLoadRV", OnClickLoadRV), Button("Show video", "OnClickShowRV", OnClickShowRV)),
            RowOf(
                Button("Load interstitial", "OnClickLoadFullAd", OnClickLoadFullAd),
                Button("Show interstitial", "OnClickShowFullAd", OnClickShowFullAd)
            ),
            tipText
        );

    /// <summary>
    /// The log line is the first part of the joined delegate, so it is written even if the request
    /// then throws.
    /// </summary>
    private static TestButton Button(string text, string logLine, Action request) => new(text, (() => Log(logLine)) + request);

    private static void Log(string line) => Stage.Current.Log.Info(line);

    /// <summary>
    /// Only success has a callback here, so until it comes the caption keeps its former text.
    /// </summary>
    private void OnClickInitAD() => AdSdk.InitAds(() => Report("广告初始化成功", "Initialised"));

    private void LoadBanner() =>
        AdSdk.LoadBannerAd(
            () => Report("Banner加载成功", "Banner loaded"),
            code => Report($"Banner加载失败  errorCode: {code}", $"No banner, error code {code}")
        );

    /// <summary>
    /// Asks the kit whether the banner is visible instead of keeping a flag, so the toggle follows
    /// the real state.
    /// </summary>
    private static void ShowBanner() => AdSdk.ShowBannerAd(!AdSdk.IsBannerAdVisible());

    private void OnClickLoadRV() => AdSdk.LoadRewardAd(() => Report("RV加载成功", "Video loaded"), _ => Report("RV加载失败", "No video"));

    private void OnClickShowRV() =>
        GameSDK_Utils.ShowRewardAd_Safe(() => Report("RV成功", "Video viewed"), () => Report("RV取消", "Video cancelled"));

    private void OnClickLoadFullAd() =>
        AdSdk.LoadFullAd(() => Report("FullAd加载成功", "Interstitial loaded"), _ => Report("FullAd加载失败", "No interstitial"));

    /// <summary>
    /// Closing the interstitial is only logged; the caption stays as it was.
    /// </summary>
    private static void OnClickShowFullAd() => GameSDK_Utils.ShowFullAd_Safe(_ => Log("关闭广告"));

    /// <summary>The screen gets a text of its own, because the font has no Chinese characters.</summary>
    private void Report(string logLine, string text)
    {
        Log(logLine);
        tipText.Text = text;
    }
}
