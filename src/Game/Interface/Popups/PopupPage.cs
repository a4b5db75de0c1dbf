using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>
/// The base of every popup: how it is shown, hidden and closed.
/// It fills the screen and blocks input to everything behind it.
/// </summary>
public partial class PopupPage : Node
{
    private const float ZoomInScale = 1.03f;
    private const float ZoomInSeconds = 0.1f;
    private const float FadeSeconds = 0.12f;
    private const float StartAlpha = 0.2f;
    private const float LeavingScale = 0.95f;
    private const float CoveredScale = 0.8f;
    private const float CoveredAlpha = 0.07f;
    private const float StepBackSeconds = 0.18f;

    private int showCount;

    /// <summary>The animation with which a page opens.</summary>
    public enum EnterType
    {
        None,
        ZoomIn,
        Slide,
    }

    public PopupPage()
    {
        Fill = Vector2.Zero;
        IsTouchable = true;
    }

    /// <summary>Its analytics name; with an empty one no view is logged.</summary>
    public string popup_name { get; set; } = "";

    /// <summary>Styles it for the difficulty of the next level.</summary>
    public AssetSwitcher? switcher { get; set; }
    public EnterType enterType { get; set; } = EnterType.ZoomIn;

    /// <summary>What slides in when it is shown.</summary>
    public SlideTweenerGroup? tweenIn { get; set; }

    /// <summary>What slides out before it is hidden.</summary>
    public SlideTweenerGroup? tweenOut { get; set; }

    /// <summary>The opacity of the shade behind it: 0.87 to 0.91 for a celebration, null for the default of home or level.</summary>
    public float? Shade
    {
        get;
        set
        {
            field = value;
            PopupManager.ChangeShade(this);
        }
    }

    /// <summary>Whether it is the top page. Check it after an await.</summary>
    public bool IsOnTop => PopupManager.CurrentPage == this;

    /// <summary>Called when it opens, and again when the page above it closes. Fill in the content here.</summary>
    public virtual void ShowMe()
    {
        showCount++;
        switcher?.SetDifficultyLevel();
        PlayFadeIn();
        TweenPage();
        IsActive = true;
        if (tweenIn is not null)
            Flow.Run(tweenIn.TweenIn());
        if (popup_name.Length > 0)
            PopupLog();
    }

    public virtual void TweenPage()
    {
        if (enterType == EnterType.ZoomIn)
            this.ScaleTo(ZoomInScale, ZoomInSeconds).Loop(2, backAndForth: true);
    }

    public virtual async Flow HideMe()
    {
        int showCountAtStart = showCount;
        if (tweenOut is not null)
            await tweenOut.TweenOut();
        // It was shown again while it slid out.
        if (showCountAtStart != showCount)
            return;
        PlayFadeOut();
        if (popup_name == UserDataManager.LevelLog.Popup_name)
            UserDataManager.LevelLog.popup_name = "";
    }

    /// <summary>What its close button and the back key do.</summary>
    public virtual void OnClickCloseBtn() => Flow.Run(PopupManager.CloseCurrentPageAsync());

    /// <summary>Logs the analytics event for viewing this popup.</summary>
    public virtual void PopupLog() => PopupLog(popup_name);

    public static void PopupLog(string name)
    {
        UserDataManager.LevelLog.popup_name = name;
        FirebaseSdk.LogEvent("popup_view", new() { ["popup_name"] = name, ["screen_name"] = UserDataManager.LevelLog.Screen_name });
    }

    protected override void OnStart() => FitterBanner();

    /// <summary>
    /// Recedes behind a page that overlaps it, until it is shown again. A full-screen page stays as it is: it is the new page's backdrop.
    /// </summary>
    internal void StepBack()
    {
        if (!SelfAndDescendants().OfType<PopupPanel>().Any() || Children.Any(child => child is Backdrop or PageBackground))
            return;
        Stage!.Tweens.Kill(this);
        this.ScaleTo(CoveredScale, StepBackSeconds);
        this.FadeTo(CoveredAlpha, StepBackSeconds);
    }

    private void PlayFadeIn()
    {
        Stage!.Tweens.Kill(this);
        DrawsWhileHidden = false;
        UniformScale = 1;
        if (!IsActive)
            Alpha = StartAlpha;
        this.FadeTo(1, FadeSeconds);
    }

    /// <summary>Deactivates it at once; it is only drawn until it has faded.</summary>
    private void PlayFadeOut()
    {
        if (!IsActive)
            return;
        this.FadeOut(FadeSeconds);
        this.ScaleTo(LeavingScale, FadeSeconds);
    }
}
