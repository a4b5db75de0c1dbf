/*
 * Shows a thank-you screen after a purchase and sends the rewards off without waiting for a tap.
 * SetAllReward starts the entry animations and launches FlyRewards, which flies the coins first,
 * then puts the other rewards into slots and claims them. The tap hint appears after both steps,
 * and ClaimReward is left with only fading the group out.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>The reward template for a purchase. The rewards fly at once; a tap then only continues.</summary>
public sealed class PurchasedRewardDisplayer : CommonRewardUnitBase
{
    private readonly Celebration celebration = new() { UniformScale = 0.3f };
    private readonly Ribbon title = new(Hue.Yellow, "Common_Thanks_Title")
    {
        Size = new(900, 174),
        Y = 420,
        UniformScale = 0,
    };
    private readonly Sprite gift = new Sprite("rewards/reward_bundle").FitInto(460);
    private readonly TapHint tapHint = new("TapToContinue") { Position = new(0, -380) };
    private readonly Node rewardGroup;

    public PurchasedRewardDisplayer()
    {
        rewardGroup = new Node { Fill = Vector2.Zero, Children = { celebration, gift, title } };
        Children.Add([rewardGroup, tapHint]);
    }

    /// <summary>Lighter than usual, so that the flights to the home screen can be seen.</summary>
    public override float Shade => 0.6f;

    public override void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction)
    {
        // This class does not set commonRewardParams itself, so the base call must stay ahead of
        // FlyRewards, which reads it at once.
        base.SetAllReward(rewardParams, buttonAction);
        celebration.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        title.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        gift.PlayMotion(Motion.Grow);
        Flow.Run(FlyRewards());
    }

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        tapHint.PopOut();
        await rewardGroup.FadeTo(0, 0.2f);
    }

    /// <summary>Flies the coins, then the other rewards.</summary>
    private async Flow FlyRewards()
    {
        // The hold lasts until this method ends, early returns included, so it spans both flights.
        using var hold = ButtonBase.Hold();
        if (Array.Find(commonRewardParams.rewards, reward => reward.type == RewardType.coin) is { } coins)
            await FlyCoins(coins.value);
        if (IsDestroyed)
            return;
        var others = Array.FindAll(commonRewardParams.rewards, reward => reward.type != RewardType.coin);
        // Five other rewards, for example, give a row of two above a row of three, at a scale of
        // about 0.57.
        var claimPosSet = RewardLayout.Arch(others.Length, 400);
        claimPosSet.Y = -420;
        Children.Add(claimPosSet);
        foreach (var reward in others)
            AddUnit(claimPosSet, reward);
        await ClaimUnits();
        if (!IsDestroyed)
            tapHint.PopIn();
    }

    private static async Flow FlyCoins(int coins)
    {
        // Without a counter the coin flight is skipped, and FlyRewards goes on with the other
        // rewards.
        if (RewardManager.Instance?.rewardCoins is not { } counter)
            return;
        counter.UpdateShowStartCoin(coins);
        await counter.CoinGo(coins);
    }
}
