/*
 * Runs the splash sequence: it loads the home scene behind itself, asks for consent where needed,
 * and fades out once both are settled. OnStart launches WaitAnimationOver, which polls
 * bIsCMPInited, set by the consent callback, and the home scene's loading count in
 * UserDataManager. ScreenCheck stands apart and only stores layout values.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.App;

/// <summary>The splash screen. It covers the home scene until that has loaded.</summary>
public sealed class SimpleSceneLoader : Node
{
    public const string SceneName = "LoadScene";

    private const float WideScreen = 0.5625f;
    private const float EdgeOfSafeArea = 10;

    private readonly WaitingDog dog = new() { Y = -600, Alpha = 0 };
    private readonly LoadingBar bar = new()
    {
        Anchor = new(0.5f, 0),
        Y = 170,
        Alpha = 0,
    };
    private bool bIsCMPInited;

    public SimpleSceneLoader()
    {
        Fill = Vector2.Zero;
        Layer = Engine.Layer.GuideLayer;
        IsTouchable = true;
        Children.Add([new Backdrop("levels/loading") { Children = { dog } }, new Logo { Anchor = new(0.5f, 1), Y = -360 }, bar]);
    }

    /// <summary>Chooses the narrow or the wide layout, and sets the margins that keep pages inside the safe area.</summary>
    public static void ScreenCheck(Vector2 screen, Box safeArea)
    {
        float ratio = screen.X / screen.Y;
        // The tolerance keeps rounding from tipping a screen at the limit: 1080 x 1920 gives
        // 0.5625 and counts as wide, 1080 x 2400 gives 0.45 and is narrow.
        UserDataManager.PadMode = ratio + 0.00001f > WideScreen;
        UserDataManager.PadModeFlag = UserDataManager.PadMode ? 1 : 0;
        UserDataManager.MaskWidth = UserDataManager.PadMode ? (ratio * Screen.ReferenceHeight - Screen.Width) / 2 : 0;
        // An inset of up to 10 is ignored: on a height of 2400, a safe area ending at 2395 sets no
        // margin, one ending at 2340 does.
        UserDataManager.TopMargin = safeArea.Max.Y < screen.Y - EdgeOfSafeArea;
        UserDataManager.BottomMargin = safeArea.Min.Y > EdgeOfSafeArea;
    }

    protected override void OnStart()
    {
        foreach (var node in new Node[] { dog, bar })
            node.FadeTo(1, 0.3f).Delay(Logo.StartDelay);
        Flow.Run(WaitAnimationOver());
    }

    protected override void OnShown() => GameSDKCallbackListener.OnCMPFinishedEvent += OnCMPCallback;

    protected override void OnHidden() => GameSDKCallbackListener.OnCMPFinishedEvent -= OnCMPCallback;

    /// <summary>
    /// Both arguments are ignored, so a consent form that ends with an error releases the splash
    /// too.
    /// </summary>
    private void OnCMPCallback(bool canSet, int errorCode) => bIsCMPInited = true;

    private void AskForConsent()
    {
        // Set before the form starts, so an answer that arrives during the call is not
        // overwritten.
        bIsCMPInited = !CMPSdk.IsGDPRCountry();
        if (!bIsCMPInited)
            CMPSdk.StartCMP();
    }

    private async Flow WaitAnimationOver()
    {
        // Block all buttons and the back key behind the splash screen. The next scene releases the lock.
        ButtonBase.Lock();
        // Must precede the load, or the wait below could pass on an old zero.
        UserDataManager.HomeSceneLoadingCount = 1;
        UserDataManager.HomeSceneSwitchFlag = false;
        _ = Stage!.Scenes.LoadAdditive(HomeScene.SceneName);
        // Not awaited: it runs alongside the two delays, 1.5 seconds in all, and the last 15% is
        // held back until the waits are over.
        _ = bar.FillTo(0.85f, 1.5f);
        await Flow.Delay(1);
        // After a failed call no answer will come.
        if (!DeviceBridge.Try(AskForConsent))
            bIsCMPInited = true;
        await Flow.Delay(0.5f);
        await Flow.Until(() => UserDataManager.HomeSceneLoadingCount <= 0 && bIsCMPInited);
        if (UserDataManager.Instance.LoadNotice is { } key)
        {
            var notice = new SaveNotice(key);
            Children.Add(notice);
            await notice.Dismissed();
        }
        UserDataManager.HomeSceneSwitchFlag = true;
        await bar.FillTo(1, 0.15f);
        await this.FadeTo(0, 0.25f);
        Flow.Run(Stage.Scenes.Unload(SceneName));
    }
}
