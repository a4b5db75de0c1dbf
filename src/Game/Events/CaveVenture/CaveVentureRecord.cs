using Gemvault.Foundation;

namespace Gemvault.Events;

/// <summary>Whether a run of the cave is going on or can start.</summary>
public enum CaveVentureState
{
    /// <summary>Waiting for the time of the next start.</summary>
    Readying,
    ReadyStart,
    InGame,

    /// <summary>The daily limit of won runs is reached.</summary>
    Lock,
}

/// <summary>The saved state of the cave challenge. Times are unix seconds.</summary>
public sealed class CaveVentureRecord : EventRecord
{
    public long startTime;

    /// <summary>When the run ends. A loss and the settlement move it to their own moment.</summary>
    public long endTime;
    public long nextStartTime;

    /// <summary>The levels won in this run, and those of them that the track has shown.</summary>
    public int curLevel;
    public int curShowLevel;
    public bool bIsFailed;

    /// <summary>Not used.</summary>
    public int curLeftPlayerNum;

    /// <summary>Not used.</summary>
    public bool bCanStart;
    public bool bIsSettle;

    /// <summary>A win was counted that the track has yet to show.</summary>
    public bool bIsLevelSettle;

    /// <summary>Not used.</summary>
    public int lastLeftRobotNum;

    /// <summary>The robots that are still in the run.</summary>
    public List<RobotIcon> robotIcons = [];
    public int startCount;
    public bool bIsFirstStart;
    public bool bLastIsSuccess;
    public int winCount;
    public bool lastWinState;

    /// <summary>The first invitation has yet to be shown, or a level of a run was played since the last one.</summary>
    public bool needPopupStart;

    /// <summary>The runs won on the local day of <see cref="winDateTime"/>.</summary>
    public int winCountCurDay;
    public long winDateTime;

    /// <summary>How many last steps in a row left more than five robots.</summary>
    public int leftRobotNo2_6Time;

    public override void Repair()
    {
        curLevel = Math.Clamp(curLevel, 0, CaveVentureDataMgr.Steps);
        curShowLevel = Math.Clamp(curShowLevel, Math.Max(0, curLevel - 1), curLevel);
        bIsLevelSettle = curShowLevel < curLevel;
        winDateTime = Math.Clamp(winDateTime, 0, uint.MaxValue);
        RepairTimes();
        robotIcons = [.. (robotIcons ?? []).OfType<RobotIcon>()];
    }

    /// <summary>Neither a run nor the wait for the next may last for ever.</summary>
    private void RepairTimes()
    {
        long runSeconds = Configs.Get<CaveVentureEventConfigSO>().eventLastTime * TimeSpan.SecondsPerMinute;
        long now = Stage.Current.Clock.Now;
        // A settled run lies ahead only if one of the clocks was wrong.
        endTime = Math.Min(endTime, bIsSettle ? now : startTime + runSeconds);
        long latestStart = Math.Max(endTime, now) + Math.Max(runSeconds, CaveVentureDataMgr.PauseSeconds);
        if (nextStartTime > latestStart)
            nextStartTime = endTime;
    }

    /// <summary>The avatar and the frame of a robot in the cave.</summary>
    public sealed class RobotIcon
    {
        public int icon;
        public int frame;
    }
}
