/*
 * Lays out one day's rewards in a centred row and redraws them from the shared model. The
 * constructor fixes the number and places of the reward items and check marks; SetDate then fills
 * them by index, so the day's reward list must not grow afterwards. SetDate can run again whenever
 * the current day may have changed, while DoCompleteAni only animates the marks and leaves the
 * claim itself to its caller.
 */
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>One day's card of the daily bonus: its rewards, ticked off once they are claimed.</summary>
public sealed class DailyBonusDayItem : Node
{
    private const float RewardY = -34;
    private const float ClaimedAlpha = 0.5f;

    private readonly DailyBonusDataMgr model = DailyBonusDataMgr.Instance;
    private readonly int index;
    private readonly Sprite card = new();
    private readonly LightText title = new(40) { Y = 87, MaxWidth = 230 };
    private readonly Node curDayTag = new()
    {
        Fill = Vector2.Zero,
        Children =
        {
            new Particles("twinkle") { Anchor = new(0, 0.1f) },
            new Particles("twinkle") { Anchor = new(1, 0.95f) },
        },
    };
    /// <summary>
    /// Runs parallel to completeImage: entry i of both belongs to reward i of the day.
    /// </summary>
    private readonly CommonRewardDailyBonusCom[] rewardsItems;
    private readonly Sprite[] completeImage;

    /// <param name="index">The day, from 1.</param>
    public DailyBonusDayItem(int index)
    {
        this.index = index;
        // Set before the spacing below, which reads Width.
        Size = new(IsLast ? 888 : 288, 284);
        card.Size = Size;
        title.SetKey("DailyBonusPopup_Day_Label", index);
        int count = model.GetDayRewards(index).Length;
        // The row shrinks its spacing to stay within the card less 36. On a 288 wide card two
        // rewards stand 126 apart, three only 84. Max keeps a day without rewards from dividing by
        // zero.
        float distance = Math.Min(IsLast ? 204 : 126, (Width - 36) / Math.Max(1, count));
        // Centres the row on the card: three rewards 84 apart stand at -84, 0 and 84, two at -63
        // and 63.
        Vector2[] places = [.. Enumerable.Range(0, count).Select(i => new Vector2((i - (count - 1) / 2f) * distance, RewardY))];
        rewardsItems =
        [
            .. places.Select(place => new CommonRewardDailyBonusCom { Position = place, UniformScale = IsLast ? 0.56f : 0.45f }),
        ];
        completeImage = [.. places.Select(place => new Sprite("ui/check") { Position = place + new Vector2(0, 10) }.FitInto(88))];
        Children.Add([card, curDayTag, title, .. rewardsItems, .. completeImage]);
    }

    /// <summary>The picture of this day's coins.</summary>
    public string CoinImage =>
        index switch
        {
            1 => "ui/coin_pile_1",
            3 or 7 => "ui/coin_pile_3",
            _ => "ui/coin_pile_2",
        };

    private bool IsLast => index == DailyBonusDataMgr.Days;

    /// <summary>Shows the day as claimed, current or still to come.</summary>
    public void SetDate()
    {
        // Both numbers count from 1. With day 3 current, days 1 and 2 are claimed and day 4 is
        // still to come.
        bool isClaimed = index < model.CurDayIndex;
        bool isToday = index == model.CurDayIndex;
        // Today is tested first, so the last day also turns green when its turn comes.
        var (picture, hue) =
            isToday ? ("ui/day_card_today", Hue.Green)
            : IsLast ? ("ui/day_card_big", Hue.Purple)
            : ("ui/day_card", Hue.Blue);
        card.Picture = picture;
        title.Style = Theme.Light(hue);
        curDayTag.IsActive = isToday;
        foreach (var (i, reward) in model.GetDayRewards(index).Index())
        {
            rewardsItems[i].SetRewardData(reward);
            rewardsItems[i].RefreshDayTag(isToday);
            rewardsItems[i].Alpha = isClaimed ? ClaimedAlpha : 1;
            if (reward.type == RewardType.coin)
                rewardsItems[i].SetCoinImage(CoinImage);
            completeImage[i].IsActive = isClaimed;
        }
        // An earlier call may have left the card pulsing. That tween must end before the scale is
        // reset, or it would go on changing it. The card has to be on a stage by now.
        Stage!.Tweens.Kill(this);
        UniformScale = 1;
        if (isToday)
            StandOut();
    }

    /// <summary>Stamps a check mark on each reward.</summary>
    public Flow DoCompleteAni()
    {
        foreach (var check in completeImage)
        {
            check.IsActive = true;
            check.UniformScale = 2;
            check.Alpha = 0;
            check.FadeTo(1, 0.3f);
            check.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        }
        // Lasts as long as the slowest tween, the 0.5 s scaling, because the marks all start
        // together.
        return Flow.Delay(0.5f);
    }

    public Vector2[] GetAllRewardPos() => [.. rewardsItems.Select(item => item.WorldPosition)];

    private void StandOut()
    {
        // The enlarged card overlaps its neighbours, so it has to be drawn above them.
        BringToFront();
        UniformScale = IsLast ? 1 : 1.04f;
        this.Pulsing(IsLast ? 1.02f : 1.04f);
    }
}
