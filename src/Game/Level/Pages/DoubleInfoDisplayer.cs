using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Level;

/// <summary>What a level gives beyond the usual: the coins of a hard one, how many times event tokens count, and how long they count double.</summary>
public sealed class DoubleInfoDisplayer : Row, IUpdatePerSecond
{
    private readonly SimpleButton timesButton;
    private readonly Counter addCoin = new("ui/coin"),
        leftTimer = new("ui/icon_clock") { Size = new(270, 72) },
        times = new("ui/icon_trophy") { Fill = Vector2.Zero };

    public DoubleInfoDisplayer()
    {
        Spacing = 34;
        timesButton = new SimpleButton
        {
            Size = new(200, 72),
            Children = { times },
            clickEvent = OnClickDoubleInfoBtn,
        };
        Children.Add([addCoin, timesButton, leftTimer]);
    }

    /// <summary>How many times the level's tokens count.</summary>
    public int doubleTimes { get; private set; } = 1;

    /// <summary>The player's record learns only with the next second that the time is over.</summary>
    private static bool IsDoubleTime => UserDataManager.InfiniteItem(RewardType.doubleTokenTime) && SecondsLeft >= 0;
    private static long SecondsLeft => UserDataManager.InfiniteItemEndTime(RewardType.doubleTokenTime) - Stage.Current.Clock.Now;

    /// <summary>Shows it for the level that was loaded last; an ordinary one has nothing to tell.</summary>
    public void RefreshData()
    {
        var (coins, factor) = UserDataManager.GameLevel?.levelType switch
        {
            GameLevel.Hard => (UserDataManager.Instance.hardLevelExtraCoin, 3),
            GameLevel.SuperHard => (UserDataManager.Instance.superHardLevelExtraCoin, 5),
            _ => (0, 1),
        };
        doubleTimes = IsDoubleTime ? 2 * factor : factor;
        addCoin.Text.Text = $"+{coins}";
        times.Text.Text = $"×{doubleTimes}";
        timesButton.IsActive = DoubleTipDisplayer.RunningEvents().Any();
        (addCoin.IsActive, leftTimer.IsActive, IsActive) = (coins > 0, IsDoubleTime, coins > 0 || IsDoubleTime);
        if (IsActive)
            DoShowAnim();
        if (IsDoubleTime)
            MainClock.RegisterCUPS(this);
    }

    public void DoShowAnim()
    {
        foreach (var part in Children)
        {
            Stage.Current.Tweens.Complete(part);
            part.PunchRotation(8, 1.5f, 5, 1);
        }
    }

    public void Tick()
    {
        if (SecondsLeft >= 0)
        {
            leftTimer.Text.Text = GetLeftTimeFormat(TimeSpan.FromSeconds(SecondsLeft));
            return;
        }
        MainClock.UnregisterCUPS(this);
        RefreshData();
    }

    protected override void OnHidden() => MainClock.UnregisterCUPS(this);

    public static string GetLeftTimeFormat(TimeSpan span) =>
        span switch
        {
            { Days: > 0 } => LocalizationUtil.GetTextTableString("Time_DaysHours", span.Days, $"{span.Hours:D2}"),
            { Hours: > 0 } => LocalizationUtil.GetTextTableString("Time_HoursMinutes", span.Hours, $"{span.Minutes:D2}"),
            _ => $"{span.Minutes:D2}:{span.Seconds:D2}",
        };

    /// <summary>Tells for which events the tokens count so.</summary>
    public void OnClickDoubleInfoBtn() =>
        PopupManager.ShowTip(
            new CommonTipParams
            {
                type = CommonTipType.Double,
                context = LocalizationUtil.GetTextTableString("RewardDouble_Tip", $"{doubleTimes}"),
                pos = times.WorldPosition,
                clickObj = times,
                offsetY = 50,
                doubleTimes = doubleTimes,
            }
        );
}
