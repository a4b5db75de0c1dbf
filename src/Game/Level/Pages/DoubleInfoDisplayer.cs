/*
 * Shows the bonuses that apply to the loaded level on a ribbon. RefreshData reads the level type
 * and the double token time, derives the coins and the multiplier, and then sets texts, ribbon
 * colour, width and visibility together. While doubling runs it registers the ribbon for a call to
 * Tick each second, which rewrites the countdown and, once the time is over, calls RefreshData
 * again to drop the doubled state. Callers must use RefreshData whenever the level changes, since
 * doubleTimes and the tip keep the values of the last refresh.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// Shows a level's bonuses: the extra coins of a hard level, the event token multiplier, and the time left of doubled tokens.
/// </summary>
public sealed class DoubleInfoDisplayer : Sprite, IUpdatePerSecond
{
    private readonly Counter addCoin = new("ui/coin") { Size = new(210, 64) };
    private readonly Counter leftTimer = new("ui/icon_clock") { Size = new(240, 64) };
    private readonly Counter times = new("ui/icon_trophy") { Size = new(210, 64) };
    private readonly Row parts = new() { Spacing = 30, Y = 6 };

    public DoubleInfoDisplayer()
        : base("ui/ribbon_blue")
    {
        var infoButton = new SimpleButton
        {
            Size = times.Size,
            Children = { times, new Sprite("ui/round_blue") { X = 84, Children = { new Sprite("ui/icon_info").FitInto(34) } }.FitInto(58) },
            clickEvent = OnClickDoubleInfoBtn,
        };
        times.Text.X -= 16;
        parts.Children.Add([addCoin, infoButton, leftTimer]);
        Children.Add(parts);
        CornerScale = 0.62f;
    }

    /// <summary>The multiplier of the level's event tokens.</summary>
    public int doubleTimes { get; private set; } = 1;

    /// <summary>Also tests the time, because the player data notices the expiry only on its next tick.</summary>
    private static bool IsDoubleTime => UserDataManager.InfiniteItem(RewardType.doubleTokenTime) && SecondsLeft >= 0;
    private static long SecondsLeft => UserDataManager.InfiniteItemEndTime(RewardType.doubleTokenTime) - Stage.Current.Clock.Now;

    /// <summary>Updates it for the loaded level, or hides it if that has no bonus.</summary>
    public void RefreshData()
    {
        var (coins, factor, color) = UserDataManager.GameLevel?.levelType switch
        {
            GameLevel.Hard => (UserDataManager.Instance.hardLevelExtraCoin, 3, "blue"),
            GameLevel.SuperHard => (UserDataManager.Instance.superHardLevelExtraCoin, 5, "red"),
            _ => (0, 1, "blue"),
        };
        // Doubling multiplies the level's own factor: a hard level gives 3, or 6 while doubled, a
        // super hard one 5 or 10, and other levels 1 or 2.
        doubleTimes = IsDoubleTime ? 2 * factor : factor;
        addCoin.Text.Text = $"+{coins}";
        times.Text.Text = $"×{doubleTimes}";
        Picture = $"ui/ribbon_{(IsDoubleTime ? "gold" : color)}";
        // The wide ribbon is needed only when coins, multiplier and timer are all visible;
        // otherwise at least one of them is hidden.
        Size = new(coins > 0 && IsDoubleTime ? 900 : 690, 124);
        addCoin.IsActive = coins > 0;
        leftTimer.IsActive = IsDoubleTime;
        IsActive = coins > 0 || IsDoubleTime;
        if (IsActive)
            DoShowAnim();
        // The countdown text is written by Tick alone, so without this registration the timer
        // would keep its old text and the expiry would go unnoticed here.
        if (IsDoubleTime)
            MainClock.RegisterCUPS(this);
    }

    public void DoShowAnim()
    {
        // Ends a punch that is still running, so that the new one doesn't start from a tilted
        // angle.
        Stage.Current.Tweens.Complete(this);
        this.PunchRotation(8, 1.5f, 5, 1);
    }

    public void Tick()
    {
        if (SecondsLeft >= 0)
        {
            leftTimer.Text.Text = GetLeftTimeFormat(TimeSpan.FromSeconds(SecondsLeft));
            return;
        }
        // Unregisters before the refresh, because RefreshData registers again if double time is
        // running by then; the reverse order would cancel that.
        MainClock.UnregisterCUPS(this);
        RefreshData();
    }

    protected override void OnHidden() => MainClock.UnregisterCUPS(this);

    /// <summary>
    /// Keeps the two largest useful units: 1 day 3 hours passes 1 and "03", 2 hours 5 minutes
    /// passes 2 and "05", and 5 minutes 9 seconds gives "05:09".
    /// </summary>
    public static string GetLeftTimeFormat(TimeSpan span) =>
        span switch
        {
            { Days: > 0 } => LocalizationUtil.GetTextTableString("Time_DaysHours", span.Days, $"{span.Hours:D2}"),
            { Hours: > 0 } => LocalizationUtil.GetTextTableString("Time_HoursMinutes", span.Hours, $"{span.Minutes:D2}"),
            _ => $"{span.Minutes:D2}:{span.Seconds:D2}",
        };

    /// <summary>Shows a tip with the events that the multiplier applies to.</summary>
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
                targetTipPath = LevelPages.DoubleTip,
            }
        );
}
