using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Foundation;

/// <summary>Runs the once-a-second ticks and handles the back key. The home scene and the level scene have one each.</summary>
public sealed class MainClock : Node, IStep
{
    private const string NoPage = "Home";

    private readonly List<IUpdatePerSecond> componentList = [];
    private int lastSecond = -1;

    public MainClock()
    {
        Stage.Current.Set(this);
        Stage.Current.Log.Info("A scene's clock was created.");
    }

    /// <summary>The clock of the most recently created scene.</summary>
    public static MainClock? Instance => Stage.Current.Find<MainClock>();

    /// <summary>When the game was last paused, in unix seconds.</summary>
    public long pauseTime { get; private set; }

    /// <summary>Ticks a component now, and then every second.</summary>
    public static void RegisterCUPS(IUpdatePerSecond component)
    {
        if (Instance is { } clock && !clock.componentList.Contains(component))
            clock.componentList.Add(component);
        component.Tick();
    }

    public static void UnregisterCUPS(IUpdatePerSecond component) => Instance?.componentList.Remove(component);

    /// <summary>Saves everything and ends the program.</summary>
    public static void QuitGame()
    {
        UserDataManager.SaveToFile();
        Stage.Current.Platform.Device.Quit();
    }

    /// <summary>Formats a remaining time as days and hours, or under a day as hh:mm:ss.</summary>
    public static string GetLeftTimeFormat(TimeSpan timeSpan) =>
        timeSpan.Days > 0
            ? Stage.Current.Texts.GetCached("Time_DaysHours", timeSpan.Days, timeSpan.Hours)
            : $"{timeSpan.Hours:D2}:{timeSpan.Minutes:D2}:{timeSpan.Seconds:D2}";

    /// <summary>Formats a remaining time with its two largest units.</summary>
    public static string GetShotLeftTimeFormat(TimeSpan timeSpan) =>
        timeSpan switch
        {
            { Days: > 0 } => Stage.Current.Texts.GetCached("Time_DaysHours", timeSpan.Days, timeSpan.Hours),
            { Hours: > 0 } => Stage.Current.Texts.GetCached("Time_HoursMinutes", timeSpan.Hours, timeSpan.Minutes),
            _ => $"{timeSpan.Minutes:D2}:{timeSpan.Seconds:D2}",
        };

    public void Step()
    {
        int second = (int)(Stage!.Clock.Time % 60);
        if (second != lastSecond)
        {
            lastSecond = second;
            TickAll();
        }
        // While home loads over a level there are two clocks; only the newer one handles the key.
        if (Stage.Input.WasPressed(Key.Back) && Instance == this && !DeviceBridge.IsKitInFront)
            GoBack();
    }

    /// <summary>Handles the back key outside a level: skips a tutorial, closes the top popup, or asks whether to quit.</summary>
    public void OnClickReturnBtn()
    {
        if (GuideManager.IsGuiding)
        {
            if (GuideManager.IsLeakGuide)
                GuideManager.Instance?.OverGuide(true);
            return;
        }
        if (!ButtonBase.CanClick() || HomeSceneUIManager.Instance is { } home && !home.CanClick())
            return;
        PopupManager.GetCurPopPage(out string page);
        if (page == NoPage)
        {
            AskToQuit();
        }
        else if (page.Contains("CommonRewardPopup"))
        {
            Flow.Run(PopupManager.BackToHome());
        }
        else
        {
            PopupManager.OnReturnPage();
            ButtonBase.ResetLockLevel();
        }
    }

    protected override void OnStart()
    {
        Stage!.Paused += OnPaused;
        Stage.Resumed += OnResumed;
    }

    protected override void OnDestroyed()
    {
        Stage!.Paused -= OnPaused;
        Stage.Resumed -= OnResumed;
    }

    private static void AskToQuit() =>
        PopupManager.ShowConfirmPopup(
            new ConfirmPopupParams
            {
                type = ConfirmType.OneRedBtn,
                title = LocalizationUtil.GetTextTableString("QuitGame_Title"),
                content = LocalizationUtil.GetTextTableString("QuitGame_Content"),
                okBtnTex = LocalizationUtil.GetTextTableString("Quit_Button"),
                okCall = QuitGame,
            }
        );

    private void GoBack()
    {
        // A scene that is not active yet is still covered by the loading screen.
        if (Scene != Stage!.Scenes.Active)
            return;
        if (Stage.Scenes.ActiveName != GameScene.SceneName)
        {
            OnClickReturnBtn();
            return;
        }
        if (!MainGameUIManager.EscapeCheck())
            return;
        PopupManager.GetCurPopPage(out string page);
        if (page == NoPage)
            Flow.Run(PopupManager.ShowPopPageAsync("QuitPopup"));
        else
            PopupManager.OnReturnPage();
    }

    /// <summary>Components may register or unregister during a tick, and an exception in one must not stop the others.</summary>
    private void TickAll()
    {
        TickSafely(null);
        for (int i = 0; i < componentList.Count; )
        {
            var component = componentList[i];
            TickSafely(component);
            if (i < componentList.Count && componentList[i] == component)
                i++;
        }
    }

    /// <summary>Ticks a component, or the player data for null. It takes no delegate, which would be garbage every second.</summary>
    private void TickSafely(IUpdatePerSecond? component)
    {
        try
        {
            if (component is null)
                UserDataManager.UpdateTick();
            else
                component.Tick();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Stage!.Log.Error(error);
        }
    }

    /// <summary>Restoring the window does not end a video that is still on the screen.</summary>
    private void OnResumed()
    {
        if (!DeviceBridge.IsKitInFront)
            GameSDK_Utils.AdPauseCheck();
    }

    private void OnPaused()
    {
        Vibration.Cancel();
        pauseTime = Stage!.Clock.Now;
    }
}
