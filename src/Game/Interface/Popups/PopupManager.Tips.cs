namespace Gemvault.Interface;

// The one tip bubble that may be open.
public sealed partial class PopupManager
{
    private Node? commonTip;

    public static void ShowTip(CommonTipParams tip) { }
    public static void ShowBattlePassTip(CommonTipParams tip) { }
    public static void ShowFrameTip(CommonTipParams tip) { }
    public static void ShowCustomTip(CommonTipParams tip) { }

    /// <summary>Closes the open tip at once.</summary>
    public static Flow HideTip()
    {
        if (Instance is { commonTip: { } tip } manager)
        {
            manager.commonTip = null;
            tip.Destroy();
        }
        return Flow.Done;
    }

    /// <summary>Lets the open tip shrink away.</summary>
    public static Flow HideTipTween() => HideTip();

    /// <summary>Shows a line of text that rises and fades.</summary>
    public static void PopupText(string text) { }

    public void Step() { }
}
