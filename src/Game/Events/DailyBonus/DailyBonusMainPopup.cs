/*
 * Builds the page of day cards once and brings it up to date at each showing. ShowMe reports the
 * opening to the model, redraws the cards and arms the claim button. A click stamps the current
 * card, has the model sign the day in, and only on success opens the reward popup over this page,
 * which then fades out beneath it.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The seven days of the daily bonus, and the button that claims the current one.</summary>
public sealed class DailyBonusMainPopup : PopupPage
{
    /// <summary>The board keeps to the bottom of a tall screen, with the backdrop's path.</summary>
    private const float BoardY = Screen.ReferenceHeight / 2;

    private readonly DailyBonusDataMgr model = DailyBonusDataMgr.Instance;
    /// <summary>
    /// Entry 0 holds day 1.
    /// </summary>
    private readonly DailyBonusDayItem[] dayItems = [.. Enumerable.Range(1, DailyBonusDataMgr.Days).Select(DayCard)];
    private readonly Node rootCanvas = new() { Fill = Vector2.Zero };
    private readonly Sprite glow = new("fx/glow") { Tint = Theme.GlowGold, Blend = Blend.Screen };
    /// <summary>
    /// Allows one claim per showing: ShowMe sets it and the first click clears it, so further
    /// clicks do nothing.
    /// </summary>
    private bool canClaimed;

    public DailyBonusMainPopup()
    {
        var board = new Node
        {
            Anchor = new(0.5f, 0),
            Y = BoardY,
            Children =
            {
                new Sprite("daily/board") { Position = FromTopLeft.OfScreen(540, 1170) },
                new Sprite("character/helper_gift") { Position = FromTopLeft.OfScreen(250, 478) }
                    .FitInto(420)
                    .Breathing(new(170, 332)),
                Bubble(),
                glow,
                new Node { Children = { dayItems } },
                new Sprite("daily/gifts") { Position = FromTopLeft.OfScreen(950, 1800) }.FitInto(220),
                new TextButton(Hue.Green, "Common_Claim_Button")
                {
                    Position = FromTopLeft.OfScreen(540, 1775),
                    Size = TextButton.MainSize,
                    clickEvent = () => Flow.Run(OnClickClaimBtn()),
                },
            },
        };
        rootCanvas.Children.Add([new Backdrop("daily/morning_back"), board, new EventPageHeader(Hue.Yellow, "DailyBonusPopup_Title")]);
        Children.Add(rootCanvas);
    }

    /// <summary>
    /// Looked up anew at each use, so it follows the model. CurDayIndex must lie between 1 and
    /// Days, or the lookup throws.
    /// </summary>
    private DailyBonusDayItem Today => dayItems[model.CurDayIndex - 1];

    public override void ShowMe()
    {
        model.OpenPopup();
        // A claim leaves the page faded to 0, and the same page may be shown again.
        rootCanvas.Alpha = 1;
        base.ShowMe();
        RefreshAllItems();
        canClaimed = true;
    }

    /// <summary>
    /// Days 1 to 6 fill two rows of three, and the last day stands alone below them. Day 5 gets
    /// column 1 and row 1, thus x 540 and y 1152.
    /// </summary>
    private static DailyBonusDayItem DayCard(int day) =>
        new(day)
        {
            Position =
                day == DailyBonusDataMgr.Days
                    ? FromTopLeft.OfScreen(540, 1442)
                    : FromTopLeft.OfScreen(240 + (day - 1) % 3 * 300, 862 + (day - 1) / 3 * 290),
        };

    private static Sprite Bubble() =>
        new("ui/bubble")
        {
            Position = FromTopLeft.OfScreen(730, 335),
            Size = new(580, 170),
            Children =
            {
                new Sprite("ui/bubble_tail") { Position = new(-220, -85 + 13.5f), Pivot = new(0.5f, 1) },
                new DarkText(36, "DailyBonusPopup_Text")
                {
                    Wraps = true,
                    MaxWidth = 510,
                    MaxHeight = 130,
                },
            },
        };

    private void RefreshAllItems()
    {
        foreach (var day in dayItems)
            day.SetDate();
        // The glow reaches 170 beyond the card on every side, so it must be sized again when a
        // differently sized card is current.
        glow.Position = Today.Position;
        glow.Size = Today.Size + new Vector2(340);
    }

    private async Flow OnClickClaimBtn()
    {
        if (!canClaimed)
            return;
        canClaimed = false;
        // Gathered before SignInDay, since the rewards, start positions and coin picture all
        // depend on the current day, which signing in may change.
        var request = new CommonRewardParams
        {
            type = RewardUIType.DailyBonusReward,
            rewards = model.GetDayRewards(model.CurDayIndex),
            dailyBonusParams = new() { allStartPos = Today.GetAllRewardPos(), coinIcon = Today.CoinImage },
            claimAction = () => Flow.Run(PopupManager.BackToHome()),
        };
        using (ButtonBase.Hold())
            await Today.DoCompleteAni();
        // When the model refuses, the page closes without showing a reward, although the check
        // marks have already been stamped.
        if (!model.SignInDay())
        {
            OnClickCloseBtn();
            return;
        }
        PopupManager.ShowCommonRewardPopup(request, overlap: true);
        await Flow.Delay(0.1f);
        // Not awaited: the click's flow ends while the page is still fading. Leaving for home is
        // up to the request's claimAction.
        _ = rootCanvas.FadeTo(0, 0.3f);
    }
}
