using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The reward template of the daily bonus: the day's rewards jump from their card to the middle, all at once.</summary>
public sealed class CommonDailyBonusRewardDisplayer : CommonRewardDisplayer
{
    private const float JumpSeconds = 0.4f;

    public CommonDailyBonusRewardDisplayer() => protoRewardUnit = () => new RewardUnitDailyBonus();

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        _ = rewardGroup.FadeTo(0, 0.2f);
        await ClaimUnits(unit => unit.Animation_DailyClaim());
    }

    protected override async Flow ShowAll()
    {
        celebration.Alpha = 1;
        rewardGroup.Alpha = 0;
        _ = new Sequence(this).Append(rewardGroup.FadeTo(1, 0.2f)).Append(rewardTitle.ScaleTo(1, 0.4f).Ease(Ease.OutBack));
        tapToClaim.PopIn(0.4f, delay: 0.6f);
        var layout = AddLayout();
        await Flow.Frame();
        if (IsDestroyed)
            return;
        var day = commonRewardParams.dailyBonusParams ?? new();
        foreach (var (index, reward) in commonRewardParams.rewards.Index())
        {
            var unit = (RewardUnitDailyBonus)AddUnit(layout, reward);
            if (day.coinIcon is not null)
                unit.RefreshCoinImage(day.coinIcon);
            JumpToSlot(unit, day.allStartPos.ElementAtOrDefault(index));
        }
        await Flow.Delay(0.5f);
    }

    private static void JumpToSlot(RewardUnit unit, Vector2 from)
    {
        var view = unit.rewardItem!;
        unit.WorldPosition = from;
        unit.UniformScale = 0.65f;
        new Sequence(unit)
            .Append(unit.JumpTo(Vector2.Zero, 300, 1, JumpSeconds))
            .Join(unit.ScaleTo(1, JumpSeconds))
            .Append(view.ScaleTo(new Vector2(1, 0.9f), 0.1f))
            .Append(view.ScaleTo(1, 0.1f));
    }
}
