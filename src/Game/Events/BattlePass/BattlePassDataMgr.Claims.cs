using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;
using static Gemvault.Events.EBattlePassActivityState;
using static Gemvault.Player.CardPackReward;
using Source = Gemvault.Player.LogEventRewardItemGetSource;

namespace Gemvault.Events;

// Claiming tiers and the bank, and the settlement at the end of a season.
public sealed partial class BattlePassDataMgr
{
    public event Action? claimRewardEvent;

    public bool HasClaimedBonusReward => eventData.hasClaimedBonusRewards;

    /// <summary>The coins that the bank has gathered.</summary>
    public int BankCoins => eventConfig.bonusBankRewardCfg.CoinsAfter(CurrentStage.bonusBankCompleteIndex);

    private bool IsAllClaimed => eventData.hasClaimAll && HasClaimedBonusReward;

    public bool IsClaimReward(int index, bool isAdvance) => eventData.hasClaimAll || ClaimedOf(isAdvance).Contains(index);

    /// <summary>The rewards that are reached but not claimed, on both tracks.</summary>
    public int GetCanClaimRewardNum() => UnclaimedTiers(false).Count() + UnclaimedTiers(true).Count();

    public CommonReward[] GetBonusBankCanClaimRewards() => [new(RewardType.coin, BankCoins)];

    /// <summary>Grants a tier's reward on one track. Returns false if it is not waiting.</summary>
    public bool ClaimReward(int index, bool isAdvance)
    {
        var rewards = GetBattlePassRewardByIndex(index).RewardsOf(isAdvance);
        if (!Claim(ActiveCheck() && CanClaim(index, isAdvance), rewards, isAdvance ? Source.bp_advance : Source.bp_free, MarkClaimed))
            return false;
        HomeSceneUIManager.UpdateCoinCount();
        claimRewardEvent?.Invoke();
        BattlePassAnalytics.LogEventClaimReward(index, isAdvance);
        EndIfAllClaimed();
        return true;

        void MarkClaimed()
        {
            ClaimedOf(isAdvance).Add(index);
            eventData.hasClaimAll = ClaimedOf(false).Count >= TierCount && ClaimedOf(true).Count >= TierCount;
        }
    }

    /// <summary>Grants the bank's coins to an owner of the paid track. Returns false if there is nothing to pay.</summary>
    public bool ClaimBonusBankReward()
    {
        bool hasCoins = CurrentStage is { isBonusBankAllComplete: true } or { bonusBankCompleteIndex: > 0 };
        bool isDue = ActiveCheck() && IsAdvanced && hasCoins && !HasClaimedBonusReward;
        if (!Claim(isDue, GetBonusBankCanClaimRewards(), Source.bp_bonusbank, () => eventData.hasClaimedBonusRewards = true))
            return false;
        BattlePassAnalytics.BankClaimed();
        EndIfAllClaimed();
        return true;
    }

    /// <summary>One step of the settlement: the bank, then all unclaimed tiers, then the end. Each reward popup calls the next.</summary>
    public void BattlePassEventEndSettle()
    {
        if (PopupManager.IsBusy)
            return;
        var unclaimed = GetNormalCanClaimRewards();
        if (activityState is not (Settle or Over))
            Flow.Run(PopupManager.CloseCurrentPageAsync());
        else if (ClaimBonusBankReward())
            ShowSettled(RewardUIType.BattlePassAdvance, GetBonusBankCanClaimRewards());
        else if (ClaimAllNormalReward())
            ShowSettled(RewardUIType.Custom, unclaimed);
        else
            CloseSeason();
    }

    /// <summary>All unclaimed rewards of both tracks, summed by type.</summary>
    public CommonReward[] GetNormalCanClaimRewards()
    {
        var packSource = IsAdvanced ? CardPackSource.bp_finished_advance : CardPackSource.bp_finished_free;
        var rewards = Enumerable.Range(0, TierCount).SelectMany(tier => Unclaimed(tier, false).Concat(Unclaimed(tier, true)));
        return
        [
            .. Totals(rewards)
                .Select(sum => new CardPackReward
                {
                    type = sum.type,
                    value = sum.value,
                    source = sum.IsCardPack ? packSource : CardPackSource.empty,
                }),
        ];
    }

    /// <summary>Unlike <see cref="CommonReward.SumByType"/> it merges packs too, so that a whole season fits into one popup.</summary>
    private static CommonReward[] Totals(IEnumerable<CommonReward> rewards) =>
        [.. rewards.GroupBy(reward => reward.type, (type, same) => new CommonReward(type, same.Sum(reward => reward.value)))];

    /// <summary>A granted entry opens one pack whatever its value, so a sum of packs is split again.</summary>
    private static IEnumerable<CommonReward> SinglePacks(CommonReward sum) =>
        sum is CardPackReward { IsCardPack: true } packs
            ? Enumerable.Repeat<CommonReward>(
                new CardPackReward
                {
                    type = packs.type,
                    value = 1,
                    source = packs.source,
                },
                packs.value
            )
            : [sum];

    private List<int> ClaimedOf(bool isAdvance) => isAdvance ? eventData.claimedAdvanceIndexs : eventData.claimedFreeIndexs;

    private bool CanClaim(int index, bool isAdvance) =>
        (IsAdvanced || !isAdvance) && index >= 0 && index < CurrentStage.curIndex && !IsClaimReward(index, isAdvance);

    private IEnumerable<int> UnclaimedTiers(bool isAdvance) => Enumerable.Range(0, TierCount).Where(tier => CanClaim(tier, isAdvance));

    private CommonReward[] Unclaimed(int index, bool isAdvance) =>
        CanClaim(index, isAdvance) ? GetBattlePassRewardByIndex(index).RewardsOf(isAdvance) : [];

    private CommonReward[] GetNormalFreeRewards() => Totals(UnclaimedTiers(false).SelectMany(tier => Unclaimed(tier, false)));

    private CommonReward[] GetNormalAdvanceRewards() => Totals(UnclaimedTiers(true).SelectMany(tier => Unclaimed(tier, true)));

    private bool ClaimAllNormalReward()
    {
        var free = GetNormalFreeRewards();
        var advanced = GetNormalAdvanceRewards();
        CommonReward[] rewards = [.. GetNormalCanClaimRewards().SelectMany(SinglePacks)];
        if (!Claim(GetCanClaimRewardNum() > 0, rewards, Source.bp_finished_free, () => eventData.hasClaimAll = true))
            return false;
        UserDataManager.LogEventBattlePassFinishReward(free, Source.bp_finished_free);
        UserDataManager.LogEventBattlePassFinishReward(advanced, Source.bp_finished_advance);
        claimRewardEvent?.Invoke();
        BattlePassAnalytics.BatchClaimed();
        return true;
    }

    /// <summary>A settlement counts every tier as claimed, but without the pass it has paid only the free ones.</summary>
    private void ReopenPaidTiers()
    {
        eventData.hasClaimAll = false;
        eventData.claimedFreeIndexs = [.. Enumerable.Range(0, TierCount)];
    }

    private void EndIfAllClaimed()
    {
        if (!IsAllClaimed)
            return;
        activityState = Over;
        SaveEventData();
    }

    private void ShowSettled(RewardUIType template, CommonReward[] rewards) =>
        PopupManager.ShowCommonRewardPopup(
            new()
            {
                type = template,
                rewards = rewards,
                claimAction = BattlePassEventEndSettle,
            },
            jumpTo: true
        );

    private void CloseSeason()
    {
        activityState = CheckCurrMonthFisished() ? TimeError : PreStart;
        SaveEventData();
        onActivityStateRefresh?.Invoke();
        if (CardCollectDataMgr.PackQueue.Count > 0)
            PopupManager.Show(CardCollectPages.Pack, jumpTo: true);
        else
            Flow.Run(PopupManager.CloseCurrentPageAsync());
    }
}
