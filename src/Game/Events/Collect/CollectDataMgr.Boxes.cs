using Gemvault.Player;

namespace Gemvault.Events;

// The position on the trail, and paying its boxes.
public sealed partial class CollectDataMgr
{
    private CommonReward[] unshownRewards = [];

    public static int BoxCount => EventConfigSO.rewardBundles.Length;

    /// <summary>The box that the screens show as the current one; <see cref="BoxCount"/> once the last has been passed.</summary>
    public int NextRewardIndex { get; private set; }

    /// <summary>The pieces within the current box.</summary>
    public int DisplayProgress => Math.Max(0, Progress - Enumerable.Range(0, NextRewardIndex).Sum(Threshold));

    /// <summary>The pieces that the current box needs.</summary>
    public int NextTargetNum => Threshold(Math.Min(NextRewardIndex, BoxCount - 1));

    /// <summary>The last box has been passed.</summary>
    public bool FinishFlag => NextRewardIndex >= BoxCount;
    public bool HasReachedBox => !FinishFlag && DisplayProgress >= NextTargetNum;

    /// <summary>Two reached boxes or more are paid together, unless they are the last two.</summary>
    public bool HasReachedBatch => NextRewardIndex < BoxCount - 2 && DisplayProgress >= NextTargetNum + Threshold(NextRewardIndex + 1);

    private bool IsComplete => eventData.paidBoxes >= BoxCount;

    /// <summary>An empty box for an index past the trail's end.</summary>
    public static CollectEventReward GetCollectEventRewardByIndex(int index) =>
        EventConfigSO.rewardBundles.ElementAtOrDefault(index) ?? new();

    /// <summary>Makes the first unpaid box the current one, so that boxes are presented again if the game was closed over them.</summary>
    public void GoToFirstUnpaidBox() => NextRewardIndex = Math.Min(eventData.paidBoxes, BoxCount);

    /// <summary>Moves past the current box, which is then due to <see cref="ClaimPassedBoxes"/>.</summary>
    public void PassBox()
    {
        if (HasReachedBox)
            NextRewardIndex++;
    }

    /// <summary>Grants the boxes that were passed but not paid, and returns their rewards summed by type.</summary>
    public CommonReward[] ClaimPassedBoxes()
    {
        var boxes = EventConfigSO.rewardBundles.Take(NextRewardIndex).Skip(eventData.paidBoxes);
        var rewards = CommonReward.SumByType(boxes.SelectMany(box => box.Rewards));
        Claim(
            eventData.paidBoxes < NextRewardIndex,
            rewards,
            LogEventRewardItemGetSource.collectevent,
            () => eventData.paidBoxes = NextRewardIndex
        );
        return rewards;
    }

    /// <summary>Returns, once, what was paid for the reached boxes of a run that ended before they could be presented.</summary>
    public CommonReward[] TakeUnshownRewards()
    {
        var rewards = unshownRewards;
        unshownRewards = [];
        return rewards;
    }

    private int Threshold(int box) => EventConfigSO.rewardBundles[box].targetNum[eventData.curTargetIdIndex];

    private void PayOwedBoxes()
    {
        GoToFirstUnpaidBox();
        while (HasReachedBox)
        {
            CollectAnalytics.BoxReached(eventData, NextRewardIndex);
            PassBox();
        }
        unshownRewards = ClaimPassedBoxes();
    }
}
