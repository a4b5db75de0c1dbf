using static Gemvault.Events.CaveVentureRecord;

namespace Gemvault.Events;

// The robots, and how each step thins them out.
public sealed partial class CaveVentureDataMgr
{
    private const int Icons = 12;
    private const int Frames = 6;

    private static RandomSource Random => Stage.Current.Random;

    public List<RobotIcon> GetRobotIcons() => eventData.robotIcons;

    /// <summary>Drops a robot that the track shows falling.</summary>
    public void RemoveRobot(int index)
    {
        if (index < 0 || index >= eventData.robotIcons.Count)
            return;
        eventData.robotIcons.RemoveAt(index);
        SaveEventData();
    }

    /// <summary>Notes that the track has shown the last step, and draws the robots that made it.</summary>
    public void ShowFinished()
    {
        eventData.bIsLevelSettle = false;
        eventData.curShowLevel = CurLevel;
        var robots = eventData.robotIcons;
        int staying = DrawStaying();
        if (staying > robots.Count)
            Stage.Current.Log.Info("越界");
        else if (staying < robots.Count)
            robots.RemoveRange(staying - 1, robots.Count - staying);
        SaveEventData();
    }

    /// <summary>After a restart no track opens for the last win, and until it counts as shown, the next would not count.</summary>
    public void SkipUnshownWin()
    {
        if (CurShowLevel < CurLevel && !HasCrossed)
            ShowFinished();
    }

    private void MakeRobotInfo() =>
        eventData.robotIcons = [
            .. Enumerable.Range(0, Players - 1).Select(_ => new RobotIcon { icon = Random.Int(Icons), frame = Random.Int(Frames) }),
        ];

    private int DrawStaying() =>
        CurShowLevel switch
        {
            1 => Random.IntInclusive(65, 84),
            2 => Random.IntInclusive(46, 58),
            3 => Random.IntInclusive(31, 42),
            4 => Random.IntInclusive(21, 28),
            5 => Random.IntInclusive(15, 18),
            6 => Random.IntInclusive(11, 14),
            Steps => DrawSurvivors(),
            _ => eventData.robotIcons.Count,
        };

    /// <summary>The first two runs pay well, and later at least every fifth.</summary>
    private int DrawSurvivors()
    {
        if (OpenCount <= 2)
            return Random.IntInclusive(2, 6);
        float luck = Random.Float();
        if (luck <= 0.1f || eventData.leftRobotNo2_6Time >= 4)
        {
            eventData.leftRobotNo2_6Time = 0;
            return Random.IntInclusive(2, 5);
        }
        eventData.leftRobotNo2_6Time++;
        return luck <= 0.45f ? Random.IntInclusive(6, 9) : Random.IntInclusive(11, 12);
    }
}
