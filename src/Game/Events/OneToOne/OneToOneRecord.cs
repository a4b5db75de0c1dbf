using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>The saved state of the daily duel. Times are unix seconds.</summary>
public sealed class OneToOneRecord : EventRecord
{
    public const int LastIcon = 12;
    public const int MaxRounds = 24;

    /// <summary>The local year, and the day of that year, of the last daily refresh.</summary>
    public int lastTimeYear;
    public int lastDayTime;

    /// <summary>When the last duel started, on whatever day.</summary>
    public long lastStartDataTime;

    /// <summary>The times of today's duel; 0 before it starts.</summary>
    public long startTime;
    public long endTime;
    public bool bIsSettleFlag;
    public int lightningNum;

    /// <summary>The rules have opened by themselves once.</summary>
    public bool bIsFirstStart;
    public string robotName = "";
    public int robotIcon;

    /// <summary>The rival's lightning and rounds so far.</summary>
    public int robotLightningNum;
    public int robotCurWinNum;

    /// <summary>The rival's lightning and rounds at the end.</summary>
    public int robotLightTargetNum;
    public int robotTargetWinNum;

    /// <summary>The player's lightning in all duels.</summary>
    public int totalWinLightningNum;

    /// <summary>Not used.</summary>
    public int totalFailNum;

    /// <summary>Above 0, duels won in a row; below 0, duels lost in a row.</summary>
    public int recentWinOrFail;

    /// <summary>The daily refreshes.</summary>
    public int openCount;
    public int startCount;

    /// <summary>The player's wins at the first try when the last duel started.</summary>
    public int completeLevels;
    public int eventWinNum;

    /// <summary>The time of the last won level that was credited, so that a restart can't credit it again.</summary>
    public long lastCreditedWinTime;

    /// <summary>How many times the lightning of a level won in the duel counts; 0 once it has been credited.</summary>
    public int winMultiplier;

    /// <summary>The gift for the start has yet to be handed over.</summary>
    public bool bIsStartRewardDue;

    public override void Repair()
    {
        robotName ??= "";
        robotIcon = Math.Clamp(robotIcon, 0, LastIcon);
        robotTargetWinNum = Math.Clamp(robotTargetWinNum, 0, MaxRounds);
        robotCurWinNum = Math.Clamp(robotCurWinNum, 0, robotTargetWinNum);
        endTime = Math.Min(endTime, startTime + Configs.Get<OneToOneEventConfigSO>().eventLastTime * TimeSpan.SecondsPerMinute);
        lastStartDataTime = Math.Clamp(lastStartDataTime, 0, uint.MaxValue);
    }

    /// <summary>Forgets the last duel, and offers that of a new day.</summary>
    public void Refresh(DateTime today)
    {
        lastTimeYear = today.Year;
        lastDayTime = today.DayOfYear;
        openCount++;
        startTime = 0;
        endTime = 0;
        bIsSettleFlag = false;
        lightningNum = 0;
        robotName = "";
        robotIcon = 0;
        robotLightningNum = 0;
        robotCurWinNum = 0;
        robotLightTargetNum = 0;
        robotTargetWinNum = 0;
    }
}
