using Gemvault.Foundation;
using Gemvault.Kit;

namespace Gemvault.Interface;

// The one tip bubble that may be open, and the line of text that rises and fades.
public sealed partial class PopupManager
{
    /// <summary>Things above this height have their tip below them, and the other way round.</summary>
    private const float TipTurn = -100;
    private const float TipSeconds = 0.2f;

    private readonly PopupText popupText = new();
    private CollectEventMainTipBase? commonTip;
    private Node? lastShowTipClickObj,
        lastPressed,
        tipOpener;

    /// <summary>Shows a text, a list of rewards or the double tokens.</summary>
    public static void ShowTip(CommonTipParams tip)
    {
        if (tip.type == CommonTipType.custom)
            Instance?.Open(tip, tip.pos, true);
        else
            Instance?.OpenBeside(tip, tip.type == CommonTipType.Double ? tip.offsetX : 0);
    }

    /// <summary>Shows a text or a list of rewards, set off to one side.</summary>
    public static void ShowBattlePassTip(CommonTipParams tip) => Instance?.OpenBeside(tip, tip.offsetX);

    /// <summary>Says above a picture frame why it is locked.</summary>
    public static void ShowFrameTip(CommonTipParams tip) => ShowCustomTip(tip);

    /// <summary>Shows the bubble that is registered under the tip's own name.</summary>
    public static void ShowCustomTip(CommonTipParams tip) =>
        Instance?.Open(tip, tip.pos + new Vector2(tip.offsetX, tip.offsetY), tip.offsetY >= 0);

    /// <summary>Closes the open tip at once.</summary>
    public static Flow HideTip()
    {
        Instance?.TakeTip()?.Vanish(0.08f, Ease.InQuad);
        return Flow.Done;
    }

    /// <summary>Lets the open tip shrink away.</summary>
    public static Flow HideTipTween() => Instance?.TakeTip()?.Vanish(TipSeconds, Ease.InBack) ?? Flow.Done;

    /// <summary>Shows a line of text that rises and fades.</summary>
    public static void PopupText(string text) => Instance?.popupText.ShowText(text);

    /// <summary>A press on any button closes the tip. Only the button that opened it closes it for good with a second tap.</summary>
    internal static void PressButton(ButtonBase button)
    {
        if (Instance is not { } manager)
            return;
        if (manager.commonTip is null || button != manager.tipOpener)
            manager.lastShowTipClickObj = null;
        manager.lastPressed = button;
        HideTip();
    }

    /// <summary>A press anywhere else closes the tip too. Buttons have felt theirs before this.</summary>
    public void Step()
    {
        if (commonTip is null || !Stage!.Input.AnyHeld)
            return;
        lastShowTipClickObj = null;
        HideTip();
    }

    private void OpenBeside(CommonTipParams tip, float offsetX)
    {
        bool isBelow = tip.tipDir == CommonTipDir.Down || tip.tipDir == CommonTipDir.Auto && tip.pos.Y + tip.offsetY >= TipTurn;
        Open(tip, tip.pos + new Vector2(offsetX, isBelow ? -tip.offsetY : tip.offsetY), !isBelow);
    }

    private void Open(CommonTipParams tip, Vector2 place, bool isAbove)
    {
        bool isSecondTap = lastShowTipClickObj is { IsDestroyed: false } last && last == tip.clickObj;
        HideTip();
        (lastShowTipClickObj, tipOpener) = isSecondTap ? (null, null) : (tip.clickObj, lastPressed);
        if (isSecondTap)
            return;

        commonTip = PopupPages.Instance.MakeTip(tip);
        Children.Add(commonTip);
        commonTip.ShowTip(tip);
        commonTip.PointAt(new(tip.pos.X, place.Y), place.X, isAbove);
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
