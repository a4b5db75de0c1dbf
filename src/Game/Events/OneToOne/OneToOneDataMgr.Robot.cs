using Gemvault.Foundation;

namespace Gemvault.Events;

// The rival: who it is, how strong, and the rounds that it plays in the duel's first hour.
public sealed partial class OneToOneDataMgr
{
    private const int LeastGain = 10;

    /// <summary>How much weaker the rival is for each duel that the player has lost in a row.</summary>
    private const int ReliefPerLoss = 100;

    public int RedLightNum => eventData.robotLightningNum;
    public string RobotName => eventData.robotName;
    public int RobotIcon => eventData.robotIcon;

    private static RandomSource Random => Stage.Current.Random;

    /// <summary>The rounds are spread evenly over an hour. In single precision, present times compare in steps of 128 seconds.</summary>
    private bool IsRoundDue =>
        eventData.robotCurWinNum < eventData.robotTargetWinNum
        && 3600f / eventData.robotTargetWinNum * (eventData.robotCurWinNum + 1) + eventData.startTime < Now;

    /// <summary>Draws the rival from a list of "name_icon" entries, whose numbers count from 1.</summary>
    public void MakeRobotIconAndName()
    {
        if (HasStarted)
            return;
        string[] parts = Random.Pick(Configs.Get<RobotNames>(Configs.Get<RobotInfoConfigSO>().duelRobotNameAsset)).Split('_');
        eventData.robotName = parts[0];
        eventData.robotIcon = Math.Clamp(int.Parse(parts[1]) - 1, 0, OneToOneRecord.LastIcon);
        SaveEventData();
    }

    /// <summary>Plays the rival's rounds that are due.</summary>
    public void TickRefreshData()
    {
        if (!IsEventOnGoing() || !IsRoundDue)
            return;
        while (IsRoundDue)
            RefreshRobotData();
        SaveEventData();
    }

    private void SettleRobotaData()
    {
        if (RedLightNum == eventData.robotLightTargetNum)
            return;
        eventData.robotLightningNum = eventData.robotLightTargetNum;
        SaveEventData();
    }

    private void MakeRobotData()
    {
        eventData.robotLightTargetNum = eventData.eventWinNum <= 3 ? BeginnersTarget() : MatchedTarget();
        eventData.robotTargetWinNum = Random.IntInclusive(15, OneToOneRecord.MaxRounds);
    }

    private int BeginnersTarget() => Math.Max(604, Random.Int(604, 1097) + ReliefPerLoss * Math.Min(eventData.recentWinOrFail, 0));

    /// <summary>About the player's own lightning for each won duel; one rival in twenty is stronger.</summary>
    private int MatchedTarget()
    {
        int average = eventData.totalWinLightningNum / eventData.eventWinNum;
        var (low, high) = Random.Float() >= 0.95f ? (1.075f, 1.15f) : (0.85f, 1.075f);
        int least = (int)(average * low);
        int target = Random.Int(least, Math.Max(least + 1, (int)(average * high)));
        if (eventData.recentWinOrFail <= -3)
            target += ReliefPerLoss * eventData.recentWinOrFail;
        return target > 3022 ? Random.Int(2417, 3022) : Math.Max(target, 701);
    }

    private void RefreshRobotData()
    {
        int average = (eventData.robotLightTargetNum - RedLightNum) / (eventData.robotTargetWinNum - eventData.robotCurWinNum);
        int gain = Math.Max(LeastGain, (int)MathF.Ceiling(Random.Float(0.2f * average, 1.8f * average)));
        Stage.Current.Log.Info($"机器人每轮增加   道具数量 {gain}     轮数 {eventData.robotCurWinNum}");
        eventData.robotLightningNum += gain;
        eventData.robotCurWinNum++;
        if (eventData.robotCurWinNum == eventData.robotTargetWinNum)
            eventData.robotLightningNum = eventData.robotLightTargetNum;
    }
}
