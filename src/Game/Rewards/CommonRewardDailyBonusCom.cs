using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>A reward of the daily bonus, which glows on the current day.</summary>
public class CommonRewardDailyBonusCom : CommonRewardEndlessSingleCom
{
    private readonly Sprite dayTag = new("fx/glow")
    {
        Size = new(400, 400),
        Tint = Theme.GlowGold,
        Blend = Blend.Screen,
        IsActive = false,
    };

    public CommonRewardDailyBonusCom() => Children.Insert(0, dayTag);

    public void RefreshDayTag(bool isCurDay)
    {
        if (dayTag.IsActive == isCurDay)
            return;
        dayTag.IsActive = isCurDay;
        Stage.Current.Tweens.Kill(dayTag);
        if (isCurDay)
            dayTag.PlayMotion(Motion.Breathe, 4).Loop();
    }

    /// <summary>Replaces the coin icon with the day's own.</summary>
    public void SetCoinImage(string? icon)
    {
        rewardIcon.Picture = icon;
        rewardIcon.FitInto(Width, Height);
    }
}
