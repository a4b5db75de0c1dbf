/*
 * Keeps the player's coins, start boosters and props, and changes them when rewards are granted,
 * items are bought or props are used. Boosters and props are played from startItems and gameItems,
 * while allGameItems holds a second record by ItemID. ObtainReward passes each reward to Grant,
 * which updates the playable store first and then that record, and saves once at the end.
 * Purchases and added booster time change only the playable store.
 */
using System.Runtime.InteropServices;
using Gemvault.Events;
using Gemvault.Level;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    public static int Coin => Instance.userData.coins;

    public static int StartItemCount(int i) => Instance.userData.startItems[i].value;

    public static bool InfiniteStartItem(int i) => Instance.userData.startItems[i].isInRange;

    public static long InfiniteStartItemTime(int i) => Instance.userData.startItems[i].endTime;

    /// <summary>
    /// The index starts at 0, one below the matching GameManager.CurrentProp value.
    /// </summary>
    public static int PropCount(int i) => Instance.userData.gameItems[i];

    /// <summary>Reads <see cref="UserData.allGameItems"/>, exact only for double tokens: other entries miss what was spent.</summary>
    public static int GetItemCount(RewardType rewardType) => Item(rewardType).value;

    public static bool InfiniteItem(RewardType rewardType) => Item(rewardType).isInRange;

    public static long InfiniteItemEndTime(RewardType rewardType) => Item(rewardType).endTime;

    /// <summary>
    /// Timed and counted rewards of one kind share an ID, so both end up in one entry. Types not
    /// listed, such as card packs, fall back to coin.
    /// </summary>
    public static ItemID RewardTypeToItemId(RewardType rewardType) =>
        rewardType switch
        {
            RewardType.life or RewardType.lifeTime => ItemID.life,
            RewardType.rocket or RewardType.rocketTime => ItemID.rocket,
            RewardType.bomb or RewardType.bombTime => ItemID.bomb,
            RewardType.lightball or RewardType.lightballTime => ItemID.lightball,
            RewardType.hammer => ItemID.hammer,
            RewardType.gun => ItemID.gun,
            RewardType.cannon => ItemID.cannon,
            RewardType.dice => ItemID.dice,
            RewardType.bundle => ItemID.bundle,
            RewardType.doubleTokenTime => ItemID.doubleTokenTime,
            _ => ItemID.coin,
        };

    /// <summary>Grants rewards. Popups only show what was granted here.</summary>
    public void ObtainReward(CommonReward[] rewards, LogEventRewardItemGetSource source)
    {
        for (int i = 0; i < rewards.Length; i++)
        {
            Grant(rewards[i]);
            LogRewardIfSourced(rewards[i], i + 1, source);
        }
        // One save covers the whole array, after the last grant.
        SaveMe();
        MainGameUIManager.UpdatePropButtonDisplay();
    }

    /// <summary>Spends the prop that is being used on the board.</summary>
    public static void ConsumeProp()
    {
        // CurrentProp counts from 1, so prop 2 lowers gameItems[1] and the entry of ItemID.hammer
        // + 1. This needs the prop IDs to be consecutive and in the order of gameItems; a value of
        // 0 would give index -1 and throw.
        int prop = (int)GameManager.CurrentProp;
        Instance.userData.gameItems[prop - 1]--;
        Instance.ConsumeAllGameItem(ItemID.hammer + (prop - 1));
        Instance.SaveMe();
    }

    /// <summary>
    /// Lowers only the allGameItems entry and does not save; ConsumeProp lowers the playable count
    /// and saves both.
    /// </summary>
    public void ConsumeAllGameItem(ItemID itemId) => Item(itemId).value--;

    /// <summary>Buys start boosters (0 to 2) or props (3 to 6). The caller checks that the player has the coins.</summary>
    public static void BuyItemByCoin(int itemID, int count, int price)
    {
        var data = Instance.userData;
        data.coins -= price;
        // With three start boosters, itemID 4 is not below 3 and so adds to gameItems[1].
        if (itemID < data.startItems.Length)
            data.startItems[itemID].AddCount(count);
        else
            data.gameItems[itemID - data.startItems.Length] += count;
        Instance.SaveMe();
        InvokeSafely(Instance.coinRefresh);
    }

    /// <summary>
    /// Does not compare the price with the balance, and unlike BuyItemByCoin does not invoke
    /// coinRefresh.
    /// </summary>
    public static void ReviveByCoin(int price)
    {
        Instance.userData.coins -= price;
        Instance.SaveMe();
    }

    /// <summary>
    /// Pass false for instantSave when a later save will write the change.
    /// </summary>
    public static void AddStartItemTime(int itemID, int minute, bool instantSave)
    {
        Instance.userData.startItems[itemID].AddTime(minute);
        if (instantSave)
            Instance.SaveMe();
    }

    /// <summary>
    /// For reading only: a missing entry gives the default value and is not added to the
    /// dictionary.
    /// </summary>
    private static ResourceWithTimestamp Item(RewardType rewardType) =>
        Instance.userData.allGameItems.GetValueOrDefault(RewardTypeToItemId(rewardType));

    /// <summary>
    /// Adds a missing entry and returns a reference into the dictionary, so assignments change the
    /// stored struct. Use it at once, because adding entries to the dictionary can invalidate it.
    /// </summary>
    private ref ResourceWithTimestamp Item(ItemID item) =>
        ref CollectionsMarshal.GetValueRefOrAddDefault(userData.allGameItems, item, out _);

    /// <summary>
    /// Does not save; ObtainReward does. A type without a case changes nothing.
    /// </summary>
    private void Grant(CommonReward reward)
    {
        var item = RewardTypeToItemId(reward.type);
        switch (reward.type)
        {
            case RewardType.coin:
                userData.coins += reward.value;
                // Adds just the granted amount, whereas the life, booster and prop cases overwrite
                // their entry with the current playable state.
                Item(item).value += reward.value;
                break;
            case RewardType.life:
                AddLife(reward.value, false, true);
                Item(item) = userData.life;
                break;
            case RewardType.lifeTime:
                AddLifeTime(reward.value, true);
                Item(item) = userData.life;
                break;
            case RewardType.rocket or RewardType.bomb or RewardType.lightball:
                // The ref is needed to change the array element and not a copy. The subtraction
                // turns rocket into index 0, and relies on the booster IDs following each other in
                // the order of startItems.
                ref var booster = ref userData.startItems[item - ItemID.rocket];
                booster.AddCount(reward.value);
                Item(item) = booster;
                break;
            case RewardType.rocketTime or RewardType.bombTime or RewardType.lightballTime:
                ref var timed = ref userData.startItems[item - ItemID.rocket];
                timed.AddTime(reward.value);
                Item(item) = timed;
                break;
            case RewardType.hammer or RewardType.gun or RewardType.cannon or RewardType.dice:
                ref int props = ref userData.gameItems[item - ItemID.hammer];
                props += reward.value;
                Item(item).value = props;
                break;
            case RewardType.doubleTokenTime:
                // This time has no playable store besides allGameItems; RefreshAllLevelData reads
                // it there through InfiniteItem.
                Item(item).AddTime(reward.value);
                InvokeSafely(doubleTimeChange, listener => listener());
                break;
            case >= RewardType.cardPack_1star and <= RewardType.cardPack_5star:
                // A reward of this type that is not a CardPackReward is drawn with the empty
                // source.
                var source = (reward as CardPackReward)?.source ?? CardPackReward.CardPackSource.empty;
                CardCollectDataMgr.DrawCardTest(reward.type - RewardType.cardPack_1star, source);
                break;
        }
    }
}
