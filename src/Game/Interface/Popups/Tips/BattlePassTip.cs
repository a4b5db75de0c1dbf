namespace Gemvault.Interface;

/// <summary>The text bubble for something at the side of a page: it opens towards the middle.</summary>
public sealed class BattlePassTip : CollectEventMainLockTip
{
    public override void ShowTip(CommonTipParams tipParams)
    {
        base.ShowTip(tipParams);
        PivotX = tipParams.isBattlePassAdvance ? 1 : 0;
    }
}
