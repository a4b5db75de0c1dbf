namespace Gemvault.Interface;

/// <summary>
/// Everything that can be clicked. All buttons share one lock, which any flow raises while it must not be disturbed,
/// and one pause after each click, so that two quick taps never start two things.
/// </summary>
public partial class ButtonBase : Node
{
    protected const float PressedScale = 0.92f,
        PressSeconds = 0.1f;
    private const float SpringBack = 0.06f,
        SpringSeconds = 0.2f;

    private Vector2 restScale = Vector2.One;
    private Tween? spring;

    public ButtonBase() => IsTouchable = true;

    /// <summary>Its name in the reports of a screen.</summary>
    public string screen_module_name { get; set; } = "";

    /// <summary>Its name in the reports of a popup.</summary>
    public string popup_module_name { get; set; } = "";

    /// <summary>Shrinks while it is pressed, and springs back.</summary>
    public bool SimpleZoomIn { get; set; } = true;

    protected override void OnStart()
    {
        if (Scale != Vector2.Zero)
            restScale = Scale;
    }

    protected override void OnPointerDown(Pointer pointer)
    {
        if (SimpleZoomIn)
            ZoomInTween();
        PopupManager.PressButton(this);
    }

    protected override void OnPointerUp(Pointer pointer) => ClearTween();

    protected override void OnPointerExit(Pointer pointer) => ClearTween();

    protected override void OnPointerClick(Pointer pointer)
    {
        ClearTween();
        LogCheck();
    }

    protected virtual void ZoomInTween()
    {
        spring?.Complete();
        this.ScaleTo(restScale * PressedScale, PressSeconds);
    }

    /// <summary>Called at the release and again at the click that it may be: it springs only once.</summary>
    protected virtual void ClearTween()
    {
        if (!SimpleZoomIn || spring is { IsDone: false })
            return;
        Stage!.Tweens.Complete(this);
        Scale = restScale;
        spring = this.PunchScale(SpringBack, SpringSeconds);
    }

    protected void LogCheck()
    {
        if (screen_module_name.Length > 0)
            ScreenModuleLog();
        else if (popup_module_name.Length > 0)
            PopupModuleLog();
    }

    protected virtual void ScreenModuleLog() => ScreenModuleLog(screen_module_name);

    protected virtual void PopupModuleLog() => PopupModuleLog(popup_module_name);
}
