using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Interface;

/// <summary>The base of all tip bubbles: a white bubble with a tail. Its position is the point of the tail.</summary>
public class CollectEventMainTipBase : Node
{
    private const float Margin = 24;
    private const float TailHeight = 26;
    private const float TailInset = 60;

    private readonly Sprite tail = new("ui/bubble_tail");

    public CollectEventMainTipBase()
    {
        Order = 5;
        Children.Add([panelRect, tail]);
    }

    /// <summary>The bubble, and the parent of its content.</summary>
    public Sprite panelRect { get; } = new("ui/bubble") { Size = new(400, 160) };

    /// <summary>The part of the bubble that <see cref="PointAt"/> places: 0 is its left edge, 1 its right edge.</summary>
    protected float PivotX { get; set; } = 0.5f;

    /// <summary>Fills in the content and sizes the bubble to it.</summary>
    public virtual void ShowTip(CommonTipParams tipParams) { }

    /// <summary>
    /// Points the tail at a world position, and puts the bubble at <paramref name="bubbleX"/> as far as tail and screen allow.
    /// </summary>
    public void PointAt(Vector2 position, float bubbleX, bool isAbove)
    {
        WorldPosition = position;
        float half = panelRect.Width / 2;
        float edge = Screen.Width / 2 - Margin - half;
        float up = isAbove ? 1 : -1;
        float reach = half - TailInset;
        float centerX = Math.Clamp(bubbleX + (0.5f - PivotX) * panelRect.Width, position.X - reach, position.X + reach);
        panelRect.Position = new(Math.Clamp(centerX, -edge, edge) - position.X, up * (TailHeight + panelRect.Height / 2));
        tail.Position = new(Math.Clamp(0, panelRect.X - reach, panelRect.X + reach), up * tail.Height / 2);
        tail.Picture = isAbove ? "ui/bubble_tail" : "ui/bubble_tail_up";
    }

    /// <summary>Shrinks to nothing and destroys itself.</summary>
    public async Flow ShrinkAway(float seconds, Ease ease)
    {
        Stage!.Tweens.Complete(this);
        await this.ScaleTo(0, seconds).Ease(ease);
        Destroy();
    }

    /// <summary>Fills the bubble with centred rows of rewards, with a plus between neighbours.</summary>
    protected void AddRewardRows(CommonReward[] rewards, int inRow, Vector2 cell, float scale)
    {
        CommonReward[][] rows = [.. rewards.Chunk(inRow)];
        foreach (var (line, row) in rows.Index())
        {
            foreach (var (column, reward) in row.Index())
            {
                var position = cell * new Vector2(column - (row.Length - 1) / 2f, (rows.Length - 1) / 2f - line);
                panelRect.Children.Add(new CommonRewardCom(reward) { Position = position, UniformScale = scale });
                if (column > 0)
                    panelRect.Children.Add(new DarkText(52) { Text = "+", Position = position - new Vector2(cell.X / 2, 0) });
            }
        }
    }
}
