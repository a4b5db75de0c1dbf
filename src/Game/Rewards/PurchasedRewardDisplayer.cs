using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>What was bought in the shop. It flies to the player's things at once; a tap then only goes on.</summary>
public sealed class PurchasedRewardDisplayer : CommonRewardUnitBase
{
    private readonly Celebration light = new() { UniformScale = 0.3f };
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
        rewardGroup = new Node { Fill = Vector2.Zero, Children = { light, gift, title } };
        Children.Add([rewardGroup, tapHint]);
    }

    /// <summary>The home screen can be seen, because the flights start at once.</summary>
    public override float Darkness => 0.6f;

    public override void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction)
    {
        base.SetAllReward(rewardParams, buttonAction);
        light.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        title.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        gift.PlayMotion(Motion.Grow);
        Flow.Run(Give());
    }

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        tapHint.Pop();
        await rewardGroup.FadeTo(0, 0.2f);
    }

    /// <summary>The coins fly first, as one heap.</summary>
    private async Flow Give()
    {
        using var hold = ButtonBase.Hold();
        if (Array.Find(commonRewardParams.rewards, reward => reward.type == RewardType.coin) is { } coins)
            await FlyCoins(coins.value);
        if (IsDestroyed)
            return;
        var others = Array.FindAll(commonRewardParams.rewards, reward => reward.type != RewardType.coin);
        var claimPosSet = RewardLayout.Arch(others.Length, 400);
        claimPosSet.Y = -420;
        Children.Add(claimPosSet);
        foreach (var reward in others)
            AddUnit(claimPosSet, reward);
        await ClaimUnits();
        if (!IsDestroyed)
            tapHint.Come();
    }

    private static async Flow FlyCoins(int coins)
    {
        if (RewardManager.Instance?.rewardCoins is not { } counter)
            return;
        counter.UpdateShowStartCoin(coins);
        await counter.CoinGo(coins);
    }
}
