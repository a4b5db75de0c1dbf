using Gemvault.Rewards;

namespace Gemvault.Interface;

/// <summary>A bubble that lists rewards, three to five in a row, with a plus between them.</summary>
public class CollectEventMainBoxTip : CollectEventMainTipBase
{
    private const float CellWidth = 165;
    private const float RowHeight = 145;

    public override void ShowTip(CommonTipParams tipParams)
    {
        var rewards = tipParams.rewards ?? [];
        int rows =
            rewards.Length <= 3 ? 1
            : rewards.Length <= 10 ? 2
            : (rewards.Length + 4) / 5;
        int inRow = Math.Max(3, (rewards.Length + rows - 1) / rows);
        int widest = Math.Clamp(rewards.Length, 1, inRow);
        panelRect.Size = new(widest * CellWidth + 70, rows * RowHeight + 60);
        for (int i = 0; i < rewards.Length; i++)
        {
            int inThisRow = Math.Min(inRow, rewards.Length - i / inRow * inRow);
            var position = new Vector2((i % inRow - (inThisRow - 1) / 2f) * CellWidth, ((rows - 1) / 2f - i / inRow) * RowHeight);
            var view = new CommonRewardCom { Position = position, UniformScale = 0.45f };
            view.SetRewardData(rewards[i]);
            panelRect.Children.Add(view);
            if (i % inRow < inThisRow - 1)
                panelRect.Children.Add(new DarkText(40) { Text = "+", Position = position + new Vector2(CellWidth / 2, 0) });
        }
    }
}
