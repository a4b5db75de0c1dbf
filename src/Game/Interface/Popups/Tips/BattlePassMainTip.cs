namespace Gemvault.Interface;

/// <summary>The large bubble that lists the contents of a chest, in one or two rows with a plus between the rewards.</summary>
public sealed class BattlePassMainTip : CollectEventMainTipBase
{
    private const float CellWidth = 200;
    private const float RowHeight = 170;

    public override void ShowTip(CommonTipParams tipParams)
    {
        var rewards = tipParams.rewards ?? [];
        int lineCount = rewards.Length > 6 ? (rewards.Length + 1) / 2 : 3;
        int lines = (rewards.Length - 1) / lineCount + 1;
        RefreshRect(lineCount, lines, tipParams.isBattlePassAdvance);
        // The bubble is never narrower than three rewards; fewer are enlarged to fill it.
        float zoom = rewards.Length <= 2 ? 1.45f : 1;
        panelRect.Width -= Math.Max(0, tipParams.offsetScreenWidth);
        AddRewardRows(rewards, lineCount, new(CellWidth * zoom, RowHeight), 0.56f * zoom);
    }

    private void RefreshRect(int lineCount, int lines, bool isRight)
    {
        PivotX = isRight ? 1 : 0;
        panelRect.Size = new(lineCount * CellWidth + 50, lines * 100 + 200);
    }
}
