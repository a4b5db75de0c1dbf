using Gemvault.Foundation;
using Gemvault.Kit;

namespace Gemvault.Interface;

// Tip bubbles, of which one is open at a time, and the toast.
public sealed partial class PopupManager
{
    /// <summary>A tip for a position above this height opens below it, and the other way round.</summary>
    private const float TipFlipY = -100;
    private const float TipSeconds = 0.2f;

    private readonly PopupText popupText = new();
    private CollectEventMainTipBase? commonTip;
    private Node? lastShowTipClickObj;
    private Node? lastPressed;
    private Node? tipOpener;
    private long shownInFrame;

    /// <summary>Shows a text, a list of rewards or the double tokens.</summary>
    public static void ShowTip(CommonTipParams tip)
    {
        if (tip.type == CommonTipType.custom)
            Instance?.Open(tip, tip.pos, true);
        else
            Instance?.OpenBeside(tip, tip.type == CommonTipType.Double ? tip.offsetX : 0);
    }

    /// <summary>Shows the text, or without one the list of rewards, offset to one side.</summary>
    public static void ShowBattlePassTip(CommonTipParams tip)
    {
        if (string.IsNullOrEmpty(tip.context))
            Instance?.OpenBeside(tip, tip.offsetX, () => new BattlePassMainTip());
        else
            Instance?.OpenBeside(tip, tip.offsetX, () => new BattlePassTip());
    }

    /// <summary>Shows above an avatar frame why it is locked.</summary>
    public static void ShowFrameTip(CommonTipParams tip) => ShowCustomTip(tip with { type = CommonTipType.CommonWord });

    /// <summary>Shows the bubble that <see cref="CommonTipParams.targetTipPath"/> names.</summary>
    public static void ShowCustomTip(CommonTipParams tip) =>
        Instance?.Open(tip, tip.pos + new Vector2(tip.offsetX, tip.offsetY), tip.offsetY >= 0);

    /// <summary>Closes the open tip at once.</summary>
    public static Flow HideTip()
    {
        Instance?.TakeTip()?.ShrinkAway(0.08f, Ease.InQuad);
        return Flow.Done;
    }

    /// <summary>Closes the open tip with an animation.</summary>
    public static Flow HideTipTween() => Instance?.TakeTip()?.ShrinkAway(TipSeconds, Ease.InBack) ?? Flow.Done;

    /// <summary>Shows a toast: a line of text that rises and fades.</summary>
    public static void PopupText(string text) => Instance?.popupText.ShowText(text);

    /// <summary>A press on any button closes the tip. If it is the button that opened the tip, its click does not reopen it.</summary>
    internal static void PressButton(ButtonBase button)
    {
        if (Instance is not { } manager)
            return;
        if (manager.commonTip is null || button != manager.tipOpener)
            manager.lastShowTipClickObj = null;
        manager.lastPressed = button;
        HideTip();
    }

    /// <summary>
    /// The wheel, or a press anywhere else, closes the tip too. Buttons have handled theirs earlier in the step, and the press that
    /// opened the tip may have been in this one.
    /// </summary>
    public void Step()
    {
        if (commonTip is null || Stage!.Clock.Frame == shownInFrame || !(Stage.Input.AnyHeld || Stage.Input.WheelTurned))
            return;
        lastShowTipClickObj = null;
        HideTip();
    }

    private void OpenBeside(CommonTipParams tip, float offsetX, Func<CollectEventMainTipBase>? makeBubble = null)
    {
        bool isBelow = tip.tipDir == CommonTipDir.Down || tip.tipDir == CommonTipDir.Auto && tip.pos.Y + tip.offsetY >= TipFlipY;
        Open(tip, tip.pos + new Vector2(offsetX, isBelow ? -tip.offsetY : tip.offsetY), !isBelow, makeBubble);
    }

    private void Open(CommonTipParams tip, Vector2 position, bool isAbove, Func<CollectEventMainTipBase>? makeBubble = null)
    {
        bool isSecondTap = lastShowTipClickObj is { IsDestroyed: false } last && last == tip.clickObj;
        HideTip();
        lastShowTipClickObj = isSecondTap ? null : tip.clickObj;
        tipOpener = isSecondTap ? null : lastPressed;
        if (isSecondTap)
            return;

        shownInFrame = Stage!.Clock.Frame;
        commonTip = makeBubble?.Invoke() ?? PopupPages.Instance.MakeTip(tip);
        Children.Add(commonTip);
        commonTip.ShowTip(tip);
        commonTip.PointAt(new(tip.pos.X, position.Y), position.X, isAbove);
        commonTip.UniformScale = 0;
        commonTip.ScaleTo(1, TipSeconds).Ease(Ease.OutBack);
        AudioManager.PlayAudio("c_window_show");
        Vibration.SimpleVibrate(false);
    }

    private CollectEventMainTipBase? TakeTip()
    {
        var tip = commonTip;
        commonTip = null;
        return tip is { IsDestroyed: false } ? tip : null;
    }
}
