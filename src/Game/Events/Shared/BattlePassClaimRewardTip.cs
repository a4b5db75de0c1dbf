using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Lets claimed rewards rise from where they were claimed. Add it there, await it, and destroy it.</summary>
public sealed class BattlePassClaimRewardTip : Node
{
    private const int IntervalMilliseconds = 150;

    /// <summary>The direction in which the rewards leave.</summary>
    public Vector2 Direction { get; init; } = Vector2.UnitY;

    /// <summary>Shows <see cref="CommonTipParams.rewards"/> one after the other, and completes when the last has faded.</summary>
    public Flow ShowRewardTip(CommonTipParams tipParams, bool isPlayAudio)
    {
        var last = Flow.Done;
        foreach (var (index, reward) in (tipParams.rewards ?? []).Index())
        {
            var item = new BattlePassFlyRewardCom(Direction);
            Children.Add(item);
            item.SetRewardData(reward);
            last = item.DoAnim(index * IntervalMilliseconds, isPlayAudio);
        }
        return last;
    }
}
