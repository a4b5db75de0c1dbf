using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Both sides' lightning as a blue and a red bar. Neither is ever shorter than 30 % of the whole.</summary>
public sealed class OneToOneSlider : Node
{
    public const string Token = "events/token_lightning";

    private const int FullWidth = 600;
    private const int LeastWidth = 180;
    private const float BarHeight = 88;
    private const float GainSeconds = 0.5f;

    private readonly Sprite leftBar = new("ui/duel_bar_blue") { Pivot = new(0, 0.5f), X = -FullWidth / 2 };
    private readonly Sprite rightBar = new("ui/duel_bar_red") { Pivot = new(1, 0.5f), X = FullWidth / 2 };
    private readonly LightText leftNum = new(56) { X = -228, MaxWidth = 108 };
    private readonly LightText rightNum = new(56, null, Hue.Red) { X = 228, MaxWidth = 108 };
    private readonly Sprite handle = new Sprite(Token).FitInto(150);

    public OneToOneSlider()
    {
        handle.Children.Add(new Particles("twinkle"));
        Children.Add([new Sprite("duel/bar_frame"), leftBar, rightBar, handle, leftNum, rightNum]);
    }

    /// <summary>The width of the player's bar, out of 600.</summary>
    public float Split
    {
        get => leftBar.Width;
        private set
        {
            leftBar.Size = new(value, BarHeight);
            rightBar.Size = new(FullWidth - value, BarHeight);
            handle.X = value - FullWidth / 2;
        }
    }

    /// <summary>Shows the totals. With a gain, the bar moves and the player's number counts up from where they stood before it.</summary>
    public void RefreshSlider(int player, int robot, int gain = 0)
    {
        Stage.Current.Tweens.Kill(this);
        leftNum.Text = $"{player}";
        rightNum.Text = $"{robot}";
        Split = WidthOf(player, player + robot);
        if (gain > 0)
            ShowGain(player - gain, player, WidthOf(player - gain, player + robot));
    }

    private static int WidthOf(long share, long total) =>
        total <= 0 ? FullWidth / 2 : (int)Math.Clamp(share * FullWidth / total, LeastWidth, FullWidth - LeastWidth);

    private void ShowGain(int before, int after, float widthBefore)
    {
        int updateTime = 0;
        this.TweenValue(widthBefore, Split, GainSeconds, Update).OnEnd(() => leftNum.Text = $"{after}");
        Split = widthBefore;
        handle.PunchScale(0.25f, GainSeconds, 4);

        void Update(float width)
        {
            Split = width;
            updateTime++;
            leftNum.Text = $"{Math.Min(after, before + (int)(before * Stage.Current.Clock.Delta / GainSeconds * updateTime))}";
        }
    }
}
