/*
 * Sizes a tip bubble to wrapped text: the width limit goes in before the text, and the bubble is
 * then measured from the laid-out result.
 */
namespace Gemvault.Interface;

/// <summary>A text bubble that sizes itself to its text.</summary>
public class CollectEventMainLockTip : CollectEventMainTipBase
{
    private const float DefaultWidth = 460;
    private const float SingleLineWidth = 900;

    private readonly DarkText tipText = new(36) { Wraps = true };

    public override void ShowTip(CommonTipParams tipParams)
    {
        tipText.MaxWidth = tipParams.isSingleWord ? SingleLineWidth : DefaultWidth + tipParams.extraWidth;
        tipText.Text = tipParams.context ?? "";
        panelRect.Children.Add(tipText);
        // Text 300 wide and 50 high gives 380 x 110; text narrower than 100 still gets 180.
        panelRect.Size = new(Math.Max(180, tipText.TextWidth + 80), tipText.Height + 60);
    }
}
