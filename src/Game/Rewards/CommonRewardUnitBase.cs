using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>
/// The base of everything that the reward popup can show: it lays the rewards out, and lets them fly when the player claims them.
/// The buttons are locked while either goes on.
/// </summary>
public abstract class CommonRewardUnitBase : Node
{
    private const float Interval = 0.1f;

    protected CommonRewardUnitBase() => Fill = Vector2.Zero;

    /// <summary>How dark the screen behind it becomes.</summary>
    public virtual float Darkness => 0.88f;

    /// <summary>Makes the unit of each reward.</summary>
    protected Func<RewardUnit> protoRewardUnit { get; init; } = () => new RewardUnit();

    protected CommonRewardParams commonRewardParams { get; private set; } = new();

    /// <summary>The rewards that are laid out, in their order.</summary>
    protected List<RewardUnit> rewardUnits { get; } = [];

    /// <summary>Starts to show the rewards, and returns at once. The action claims them.</summary>
    public virtual void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction) => commonRewardParams = rewardParams;

    /// <summary>Flies the rewards away. When it has ended, nothing here is needed any more.</summary>
    public virtual Flow ClaimReward() => Flow.Done;

    /// <summary>Lets the rewards leap from a place to those of a layout, one after the other.</summary>
    protected async Flow ShowUnits(PositionSet layout, Vector2 source)
    {
        var shows = new List<Flow>();
        foreach (var reward in commonRewardParams.rewards)
        {
            var unit = AddUnit(layout, reward);
            unit.WorldPosition = source;
            unit.SetTargetPos(layout.Pos(rewardUnits.Count - 1));
            shows.Add(unit.Animation_Show());
        }
        await Flow.All(shows);
    }

    /// <summary>Lets the rewards that are laid out fly away, one after the other.</summary>
    protected async Flow ClaimUnits(Func<RewardUnit, Flow>? claim = null)
    {
        var claims = new List<Flow>();
        foreach (var unit in rewardUnits)
        {
            unit.SetDelayTime(claims.Count * Interval);
            claims.Add(claim?.Invoke(unit) ?? unit.Animation_Claim());
        }
        await Flow.All(claims);
    }

    /// <summary>Puts a reward on the next place of a layout, still invisible.</summary>
    protected RewardUnit AddUnit(PositionSet layout, CommonReward reward)
    {
        var unit = protoRewardUnit();
        layout.PosTransform(rewardUnits.Count).Children.Add(unit);
        unit.HideMe();
        unit.SetDelayTime(rewardUnits.Count * Interval);
        unit.SetProp(reward);
        rewardUnits.Add(unit);
        return unit;
    }
}
