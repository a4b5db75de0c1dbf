namespace Gemvault.Events;

/// <summary>An opponent in the kart race. It wins its levels on a timetable of three stages, whose lengths are in minutes.</summary>
public sealed class KartRaceRobotInfo : Robot
{
    /// <summary>From so many first places on, the two fast robots follow the player's own pace.</summary>
    private const int ExperiencedWins = 3;

    /// <summary>Its lane among the robots.</summary>
    public int index;
    public int targetTotalTime;
    public int targetTimeStage1;
    public int targetTimeStage2;
    public int targetTimeStage3;

    /// <summary>From 1, the fastest, to 4.</summary>
    public int strategyIndex;
    public int curWinLevelCount;

    /// <summary>Its wins as last shown on the track.</summary>
    public int lastShowWinLevelCount;

    /// <summary>Its final place, which never changes; 0 until it has crossed the line.</summary>
    public int finishRank;

    public override int Score => curWinLevelCount;
    public bool HasFinished => curWinLevelCount >= KartRaceDataMgr.MaxLevels;

    private static RandomSource Random => Stage.Current.Random;

    /// <summary>Draws its timetable.</summary>
    public void Enter(KartRaceRecord history, int lane, int strategy)
    {
        index = lane;
        strategyIndex = strategy;
        targetTotalTime = DrawTotalTime(history);
        targetTimeStage1 = DrawStageTime();
        targetTimeStage2 = DrawStageTime();
        targetTimeStage3 = targetTotalTime - targetTimeStage1 - targetTimeStage2;
    }

    /// <summary>Takes every win that is due by now and before the race's end. Returns whether there was one.</summary>
    public bool RefreshRobotStrategy(KartRaceRecord race)
    {
        int winsBefore = curWinLevelCount;
        long limit = Math.Min(race.endTime, Stage.Current.Clock.Now);
        while (!HasFinished && CalRobotLevelEndTime(race.startTime) < limit)
            curWinLevelCount++;
        return curWinLevelCount != winsBefore;
    }

    /// <summary>The time of its next win, in unix seconds.</summary>
    public long CalRobotLevelEndTime(long startTime)
    {
        int win = curWinLevelCount + 1;
        return startTime
            + win switch
            {
                <= 5 => (long)(targetTimeStage1 * win * 0.25f * 60),
                <= 9 => 60L * targetTimeStage1 + (long)(targetTimeStage2 * (win - 4) * 0.25f * 60),
                _ => 60L * (targetTimeStage1 + targetTimeStage2) + (long)(targetTimeStage3 * (win - 8) / 7f * 60),
            };
    }

    /// <summary>Equal robots go by their lanes, and behind the line by their times.</summary>
    public bool IsAheadOf(KartRaceRobotInfo other)
    {
        if (Score != other.Score)
            return Score > other.Score;
        return HasFinished ? targetTotalTime < other.targetTotalTime : index < other.index;
    }

    /// <summary>The fast robots slow down after three or more races in a row that the player has not won.</summary>
    private int DrawTotalTime(KartRaceRecord history)
    {
        bool isExperienced = history.totalWinCount >= ExperiencedWins;
        int average = isExperienced ? history.totalWinTimeCount / history.totalWinCount : 0;
        int losses = history.winStreak <= -3 ? -history.winStreak : 0;
        int trailingTime = average + 480 + 60 * losses;
        return strategyIndex switch
        {
            1 when isExperienced => Math.Clamp(Random.Int(average - 5, average + 15) + 5 * losses, 30, 180),
            1 => Random.Int(150, 210),
            2 when isExperienced && trailingTime <= 960 => trailingTime,
            2 => Random.Int(960, 1920),
            3 => 3600,
            _ => 4320,
        };
    }

    private int DrawStageTime() =>
        strategyIndex switch
        {
            3 => Random.Int(910, 960),
            4 => Random.Int(1090, 1140),
            _ => Math.Clamp(targetTotalTime / 4 + Random.Int(-2, 2), 8, targetTotalTime),
        };
}
