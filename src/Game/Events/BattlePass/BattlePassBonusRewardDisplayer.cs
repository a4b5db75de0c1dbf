/*
 * Shows the bank's payout as a reward popup in two phases. SetAllReward reads the coin total from
 * BattlePassDataMgr, puts it on the counter and starts the chest's entrance; ClaimReward later
 * fades that scene and sends the same number of coins flying. The coins are already granted by
 * ClaimBonusBankReward before the settlement shows this template, so nothing here changes the
 * balance.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The reward template of the season pass's bank: its chest with the coins that it has gathered.</summary>
public sealed class BattlePassBonusRewardDisplayer : CommonRewardUnitBase
{
    private readonly RewardCoinsDisplayer rewardCoins = new();
    private readonly Counter rewardBonusCoinNum = new("ui/coin") { Position = FromTopLeft.OfScreen(540, 1400), Size = new(420, 130) };
    private readonly RewardChest chest = new("chests/chest_bank") { Position = FromTopLeft.OfScreen(540, 1250), UniformScale = 2.07f };
    private readonly TapHint tapTip = new();
    private readonly Node rootGroup;
    private int coinNum;

    public BattlePassBonusRewardDisplayer()
    {
        rootGroup = new Node
        {
            Fill = Vector2.Zero,
            Children =
            {
                new Celebration(),
                new Ribbon(Hue.Yellow, "BattlePass_Bank_Title") { Size = new(900, 174), Position = FromTopLeft.OfScreen(540, 400) },
                chest,
                rewardBonusCoinNum,
                tapTip,
            },
        };
        // The flying coins are a sibling of rootGroup, not a child, so they stay visible when
        // ClaimReward fades the group to zero.
        Children.Add([rootGroup, rewardCoins]);
    }

    public override void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction)
    {
        base.SetAllReward(rewardParams, buttonAction);
        coinNum = BattlePassDataMgr.Instance.BankCoins;
        rewardBonusCoinNum.Value = coinNum;
        Flow.Run(chest.Enter());
        tapTip.PopIn(delay: RewardChest.BurstTime);
    }

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        rewardCoins.UpdateShowStartCoin(coinNum);
        _ = chest.Queue("ani_finish", loop: true);
        var start = RewardManager.CalCoinStartPos(this);
        await rootGroup.FadeTo(0, 0.3f);
        // The popup can be destroyed while the fade is awaited, and then no coins fly.
        if (!IsDestroyed)
            await rewardCoins.CoinGo(coinNum, start);
    }
}
