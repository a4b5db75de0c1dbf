namespace Gemvault.Interface;

/// <summary>A bubble that lists rewards, three to five in a row, with a plus between them.</summary>
public class CollectEventMainBoxTip : CollectEventMainTipBase
{
    private const float CellWidth = 175;
    private const float RowHeight = 140;

    /// <summary>A longer row would not fit on the screen.</summary>
    private const int MostInRow = 5;

    public override void ShowTip(CommonTipParams tipParams)
    {
        var rewards = tipParams.rewards ?? [];
        int inRow = rewards.Length > 6 ? Math.Min(MostInRow, (rewards.Length + 1) / 2) : 3;
        int rows = (rewards.Length - 1) / inRow + 1;
        RefreshRect(inRow, rows);
        AddRewardRows(rewards, inRow, new(CellWidth, RowHeight), 0.5f);
    }

    private void RefreshRect(int lineCount, int lines)
    {
        Stage.Current.Log.Info($"{lineCount}");
        panelRect.Size = new(lineCount * 150 + (lineCount >= MostInRow ? 250 : 150), lines * 100 + 200);
    }
}
