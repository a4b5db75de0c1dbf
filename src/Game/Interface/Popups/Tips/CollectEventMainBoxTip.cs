using Gemvault.Rewards;

namespace Gemvault.Interface;

/// <summary>A bubble that lists rewards, three to five in a row, with a plus between them.</summary>
public class CollectEventMainBoxTip : CollectEventMainTipBase
{
    private const float Cell = 165,
        Line = 145;

    public override void ShowTip(CommonTipParams tipParams)
    {
        var rewards = tipParams.rewards ?? [];
        int rows =
            rewards.Length <= 3 ? 1
            : rewards.Length <= 10 ? 2
            : (rewards.Length + 4) / 5;
        int inRow = Math.Max(3, (rewards.Length + rows - 1) / rows);
        int widest = Math.Clamp(rewards.Length, 1, inRow);
        panelRect.Size = new(widest * Cell + 70, rows * Line + 60);
        for (int i = 0; i < rewards.Length; i++)
        {
            int inThisRow = Math.Min(inRow, rewards.Length - i / inRow * inRow);
            var place = new Vector2((i % inRow - (inThisRow - 1) / 2f) * Cell, ((rows - 1) / 2f - i / inRow) * Line);
            var view = new CommonRewardCom { Position = place, UniformScale = 0.45f };
            view.SetRewardData(rewards[i]);
            panelRect.Children.Add(view);
            if (i % inRow < inThisRow - 1)
                panelRect.Children.Add(new DarkText(40) { Text = "+", Position = place + new Vector2(Cell / 2, 0) });
        }
    }
}
