/*
 * Shows how long double tokens still last, while the node is visible. The rest is worked out from
 * the stored end time at every tick, not counted down, so a late tick causes no drift.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The countdown of the period in which event tokens count double.</summary>
public sealed class DoubleHomeDisplayer : Node, IUpdatePerSecond
{
    private readonly LightText leftTimer = new(28) { MaxWidth = 124, X = 14 };

    public DoubleHomeDisplayer()
    {
        Size = new(190, 50);
        Children.Add([
            new Sprite("ui/counter") { Fill = Vector2.Zero, CornerScale = 0.62f },
            leftTimer,
            new Sprite("ui/tag_double")
            {
                X = -88,
                Children =
                {
                    new LightText(32, null, Hue.Red) { Text = "×2", X = 10 },
                },
            },
        ]);
    }

    /// <summary>
    /// With an end time of 1000 and a clock at 940 it shows 60 seconds. Zero is still displayed;
    /// from -1 on, each tick asks the home screen to update its level button instead.
    /// </summary>
    public void Tick()
    {
        long left = UserDataManager.InfiniteItemEndTime(RewardType.doubleTokenTime) - Stage.Current.Clock.Now;
        if (left >= 0)
            leftTimer.Text = MainClock.GetLeftTimeFormat(TimeSpan.FromSeconds(left));
        else
            HomeSceneUIManager.UpdateLevelButton();
    }

    protected override void OnShown() => MainClock.RegisterCUPS(this);

    protected override void OnHidden() => MainClock.UnregisterCUPS(this);
}
