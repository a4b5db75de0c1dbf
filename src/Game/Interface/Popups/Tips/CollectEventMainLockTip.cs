namespace Gemvault.Interface;

/// <summary>A bubble with a few words. It is as large as they need.</summary>
public class CollectEventMainLockTip : CollectEventMainTipBase
{
    private const float UsualWidth = 460,
        WidestLine = 900;

    private readonly DarkText tipText = new(36) { Wraps = true };

    public override void ShowTip(CommonTipParams tipParams)
    {
        tipText.MaxWidth = tipParams.isSingleWord ? WidestLine : UsualWidth + tipParams.extraWidth;
        tipText.Text = tipParams.context ?? "";
        panelRect.Children.Add(tipText);
        panelRect.Size = new(Math.Max(180, tipText.TextWidth + 80), tipText.Height + 60);
    }
}
