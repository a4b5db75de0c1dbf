using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>Flies rewards to their targets on the home screen. Only the coins of a won level are granted here.</summary>
public sealed class RewardManager : Node
{
    /// <summary>The draw order of flights in the popup layer: over the pages and below the tips.</summary>
    internal const int FlightOrder = 3;

    private const float Interval = 0.1f;
    private const float AboveButton = 190;

    private readonly List<RewardUnit> rewardUnits = [];
    private readonly List<CommonReward> rewards = [];

    public RewardManager()
    {
        Layer = Engine.Layer.PopupUICanvas;
        Order = FlightOrder;
        Children.Add([rewardCoins, propUnlock]);
        Stage.Current.Set(this);
    }

    public static RewardManager? Instance => Stage.Current.Find<RewardManager>();

    /// <summary>The default start of flying coins.</summary>
    public static Node? CoinReward => Instance?.rewardCoins;

    public RewardCoinsDisplayer rewardCoins { get; } = new();

    /// <summary>Creates one flying reward.</summary>
    public Func<RewardUnit> protoRewardUnit { get; set; } = () => new RewardUnit();

    /// <summary>The start positions of a newly unlocked prop's icons.</summary>
    public PositionSet propUnlock { get; } = RewardLayout.Row(3, 250);

    /// <summary>Runs once after the next claim.</summary>
    public Action? ClaimCallback { get; set; }

    /// <summary>Grants the coins of the last won level and flies them from the level button to the counter.</summary>
    public async Flow LevelStdRewardCheck()
    {
        if (!UserDataManager.WinFlag)
            return;
        int coins = UserDataManager.NewCoinToAdd;
        rewardCoins.UpdateStartCoin();
        UserDataManager.AddNewCoins();
        HomeSceneUIManager.ShakeLevelBtn();
        await rewardCoins.CoinGo(coins, new(0, AboveButton), HomeSceneUIManager.LevelBtn);
    }

    /// <summary>Flies coins that the caller has granted. Pending coins of a won level are granted too.</summary>
    public async Flow CollectGetCoin(int num, Vector2 offset = default, Node? parentTrans = null)
    {
        rewardCoins.UpdateShowStartCoin(num);
        UserDataManager.AddNewCoins();
        await rewardCoins.CoinGo(num, offset, parentTrans);
    }

    public void AddReward(RewardType type, int count) => rewards.Add(new(type, count));

    public void ResetReward()
    {
        rewards.Clear();
        foreach (var unit in rewardUnits)
            unit.Destroy();
        rewardUnits.Clear();
    }

    /// <summary>Flies three icons of a new prop to the level button. The popup has granted them.</summary>
    public void PropUnlockReward(RewardType rewardType)
    {
        ResetReward();
        for (int i = 0; i < 3; i++)
            AddReward(rewardType, 1);
        ClaimReward(propUnlock, false);
    }

    /// <summary>Flies the queued rewards from the slots of a layout, and returns at once. All coins fly together, first or last.</summary>
    public void ClaimReward(PositionSet? positionSet, bool coinFirst) => Flow.Run(Claim(positionSet, coinFirst));

    /// <summary>Flies a copy of <paramref name="prototype"/> to a node along a curve.</summary>
    public async Flow SimpleFlyingObject(TempFlyingObject prototype, Node targetPos)
    {
        var copy = prototype.Copy();
        Children.Add(copy);
        copy.SetTargetPosition(targetPos.WorldPosition, null);
        copy.StartBezierMoveToRewardDisplay();
        await Flow.Until(() => copy.IsDestroyed);
    }

    /// <summary>A node's position relative to <see cref="CoinReward"/>.</summary>
    public static Vector2 CalCoinStartPos(Node startCoin) => CoinReward?.ToLocal(startCoin.WorldPosition) ?? Vector2.Zero;

    private async Flow Claim(PositionSet? positionSet, bool coinFirst)
    {
        var items = rewards.Where(reward => reward.type != RewardType.coin).ToArray();
        int coins = rewards.Sum(reward => reward.type == RewardType.coin ? reward.value : 0);
        rewards.Clear();
        using (ButtonBase.Hold())
        {
            if (coinFirst)
                await rewardCoins.CoinGo(coins);
            await FlyItems(items, positionSet);
            if (!coinFirst)
                await rewardCoins.CoinGo(coins);
        }
        Stage!.Log.Info("Here");
        var callback = ClaimCallback;
        ClaimCallback = null;
        callback?.Invoke();
    }

    private async Flow FlyItems(CommonReward[] items, PositionSet? positionSet)
    {
        var flights = new List<Flow>();
        foreach (var item in items)
        {
            var unit = protoRewardUnit();
            (positionSet?.PosTransform(flights.Count) ?? this).Children.Add(unit);
            rewardUnits.Add(unit);
            unit.HideMe();
            unit.SetDelayTime(flights.Count * Interval);
            unit.SetProp(item);
            flights.Add(unit.Animation_Claim());
        }
        await Flow.All(flights);
        rewardUnits.RemoveAll(unit => unit.IsDestroyed);
    }
}
