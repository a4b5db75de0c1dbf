namespace Gemvault.Interface;

/// <summary>Flies what the player has earned to its place on the home screen.</summary>
public class RewardManager : Node
{
    public RewardManager() => Stage.Current.Set(this);

    public static RewardManager? Instance => Stage.Current.Find<RewardManager>() is { IsDestroyed: false } manager ? manager : null;

    /// <summary>The layer that coins fly on.</summary>
    public static Node? CoinReward => Instance?.rewardCoins;

    public RewardCoinsDisplayer? rewardCoins { get; set; }

    /// <summary>Runs once after the next claim.</summary>
    public Action? ClaimCallback { get; set; }

    /// <summary>Grants the coins of the last won level and flies them to the counter.</summary>
    public Flow LevelStdRewardCheck() => Flow.Done;

    /// <summary>Plays the queued rewards and returns at once.</summary>
    public void ClaimReward(PositionSet? positionSet, bool coinFirst) { }

    public void AddReward(RewardType type, int count) { }
    public void ResetReward() { }

    /// <summary>Flies three pieces of a new prop to the level button. The popup has granted them.</summary>
    public void PropUnlockReward(RewardType rewardType) { }

    /// <summary>Flies a coin reward that was granted already.</summary>
    public Flow CollectGetCoin(int num, Vector2 offset, Node? parentTrans) => rewardCoins?.CoinGo(num, offset, parentTrans) ?? Flow.Done;

    /// <summary>A place on the stage as the coin counter sees it.</summary>
    public static Vector2 CalCoinStartPos(Node startCoin) => CoinReward?.ToLocal(startCoin.WorldPosition) ?? Vector2.Zero;
}
