using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>
/// The base of every popup: how it comes, goes and closes. It fills the screen and keeps presses from what lies behind it;
/// its content stands on it.
/// </summary>
public partial class PopupPage : Node
{
    private const float ZoomInScale = 1.03f,
        ZoomInSeconds = 0.1f,
        FadeSeconds = 0.12f,
        FirstAlpha = 0.2f,
        LeavingScale = 0.95f;

    private int shows;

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

    /// <summary>Its name in reports; an empty one is not reported.</summary>
    public string popup_name { get; set; } = "";

    /// <summary>Dresses it for the difficulty of the next level.</summary>
    public AssetSwitcher? switcher { get; set; }
    public EnterType enterType { get; set; } = EnterType.ZoomIn;

    /// <summary>What slides in when it is shown.</summary>
    public SlideTweenerGroup? tweenIn { get; set; }

    /// <summary>What slides out before it is hidden.</summary>
    public SlideTweenerGroup? tweenOut { get; set; }

    /// <summary>How dark the screen behind it becomes: 0.87 to 0.91 under a celebration, as usual for home or level without a number.</summary>
    public float? Shade
    {
        get;
        set
        {
            field = value;
            PopupManager.ChangeShade(this);
        }
    }

    /// <summary>It is the page that the player has before him.</summary>
    public bool IsOnTop => PopupManager.CurrentPage == this;

    /// <summary>Shows it, or shows it again when the page above it has gone. Fill in the content here.</summary>
    public virtual void ShowMe()
    {
        shows++;
        switcher?.SetDifficultyLevel();
        Arrive();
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
        int show = shows;
        if (tweenOut is not null)
            await tweenOut.TweenOut();
        // It was covered for a moment only, and is back before it had gone.
        if (show != shows)
            return;
        Leave();
        if (popup_name == UserDataManager.LevelLog.Popup_name)
            UserDataManager.LevelLog.popup_name = "";
    }

    /// <summary>What its close button and the back key do.</summary>
    public virtual void OnClickCloseBtn() => Flow.Run(PopupManager.CloseCurrentPageAsync());

    /// <summary>Reports it as the popup that the player sees.</summary>
    public virtual void PopupLog() => PopupLog(popup_name);

    public static void PopupLog(string name)
    {
        UserDataManager.LevelLog.popup_name = name;
        FirebaseSdk.LogEvent("popup_view", new() { ["popup_name"] = name, ["screen_name"] = UserDataManager.LevelLog.Screen_name });
    }

    protected override void OnStart() => FitterBanner();

    private void Arrive()
    {
        Stage!.Tweens.Kill(this);
        (Lingers, UniformScale) = (false, 1);
        if (!IsActive)
            Alpha = FirstAlpha;
        this.FadeTo(1, FadeSeconds);
    }

    /// <summary>It is hidden at once; only its picture fades away.</summary>
    private void Leave()
    {
        if (!IsActive)
            return;
        Stage!.Tweens.Kill(this);
        (Lingers, IsActive) = (true, false);
        this.FadeTo(0, FadeSeconds).OnEnd(() => Lingers = false);
        this.ScaleTo(LeavingScale, FadeSeconds);
    }
}
