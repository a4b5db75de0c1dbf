namespace Gemvault.Interface;

/// <summary>
/// The base of all buttons. They share one lock (<see cref="Hold"/>), which a flow takes while it must not be interrupted,
/// and one cooldown after each click, so that two quick taps never start two things.
/// </summary>
public partial class ButtonBase : Node
{
    protected const float PressedScale = 0.92f;
    protected const float PressSeconds = 0.1f;
    private const float SpringBack = 0.06f;
    private const float SpringSeconds = 0.2f;

    private Vector2 restScale = Vector2.One;
    private Tween? spring;

    public ButtonBase() => IsTouchable = true;

    /// <summary>Its analytics name as an element of a screen; empty for none.</summary>
    public string screen_module_name { get; set; } = "";

    /// <summary>Its analytics name as an element of a popup; used when <see cref="screen_module_name"/> is empty.</summary>
    public string popup_module_name { get; set; } = "";

    /// <summary>Shrinks while it is pressed, and springs back.</summary>
    public bool SimpleZoomIn { get; set; } = true;

    protected override void OnStart()
    {
        if (Scale != Vector2.Zero)
            restScale = Scale;
    }

    protected override Node? HoverTarget(Vector2 position) => CanClick() ? this : null;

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

    /// <summary>Undoes the press animation. Both the release and the click call it, but the button springs back only once.</summary>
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
