namespace Gemvault.Interface;

/// <summary>The base of every popup: how it comes, goes and closes. It fills the screen; its content stands on it.</summary>
public class PopupPage : Node
{
    private const float ZoomInScale = 1.03f, ZoomInSeconds = 0.1f;

    public enum EnterType { None, ZoomIn, Slide }

    public PopupPage() => Fill = Vector2.Zero;

    /// <summary>Its name in reports; an empty one is not reported.</summary>
    public string popup_name { get; set; } = "";

    /// <summary>Dresses it for the difficulty of the next level.</summary>
    public AssetSwitcher? switcher { get; set; }
    public EnterType enterType { get; set; }

    /// <summary>What slides in when it is shown.</summary>
    public SlideTweenerGroup? tweenIn { get; set; }

    /// <summary>What slides out before it is hidden.</summary>
    public SlideTweenerGroup? tweenOut { get; set; }

    /// <summary>Shows it, or shows it again when the page above it has gone. Fill in the content here.</summary>
    public virtual void ShowMe()
    {
        switcher?.SetDifficultyLevel();
        TweenPage();
        IsActive = true;
        if (tweenIn is not null) Flow.Run(tweenIn.TweenIn());
        if (popup_name.Length > 0) PopupLog();
    }

    public virtual void TweenPage()
    {
        if (enterType == EnterType.ZoomIn) this.ScaleTo(ZoomInScale, ZoomInSeconds).Loop(2, backAndForth: true);
    }

    public virtual async Flow HideMe()
    {
        if (tweenOut is not null) await tweenOut.TweenOut();
        IsActive = false;
    }

    /// <summary>What its close button and the back key do.</summary>
    public virtual void OnClickCloseBtn() => Flow.Run(PopupManager.CloseCurrentPageAsync());

    /// <summary>Reports it as the popup that the player sees.</summary>
    public virtual void PopupLog() => PopupLog(popup_name);

    public static void PopupLog(string name) => Stage.Current.Log.Info($"popup_view {name}");

    /// <summary>Makes room for a banner. Runs once, when the page is made.</summary>
    protected virtual void FitterBanner() { }

    protected override void OnStart() => FitterBanner();
}
