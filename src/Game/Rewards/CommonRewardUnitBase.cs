using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>
/// The base of the reward popup's templates: lays the rewards out, and flies them away when the player claims them.
/// The buttons are locked during both. Register a template in <see cref="RewardTemplates"/>.
/// </summary>
public abstract class CommonRewardUnitBase : Node
{
    private const float Interval = 0.1f;

    protected CommonRewardUnitBase() => Fill = Vector2.Zero;

    /// <summary>The <see cref="PopupPage.Shade"/> of the popup while this template is shown.</summary>
    public virtual float Shade => 0.88f;

    /// <summary>Creates the unit for each reward.</summary>
    protected Func<RewardUnit> protoRewardUnit { get; init; } = () => new RewardUnit();

    protected CommonRewardParams commonRewardParams { get; private set; } = new();

    /// <summary>The rewards that are laid out, in their order.</summary>
    protected List<RewardUnit> rewardUnits { get; } = [];

    /// <summary>
    /// Starts to show the rewards and returns at once. Call <paramref name="buttonAction"/> when the player taps to claim.
    /// </summary>
    public virtual void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction) => commonRewardParams = rewardParams;

    /// <summary>Flies the rewards away. The template is destroyed when this completes.</summary>
    public virtual Flow ClaimReward() => Flow.Done;

    /// <summary>Animates the rewards from a world position to the slots of a layout, one after the other.</summary>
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

    /// <summary>Flies the <see cref="rewardUnits"/> away, one after the other.</summary>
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

    /// <summary>Adds a reward to the next slot of a layout, still invisible.</summary>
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
