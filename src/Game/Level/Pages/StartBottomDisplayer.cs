using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The strip below the start popup that shows the duel or the race that the level counts for.</summary>
public sealed class StartBottomDisplayer : Node
{
    private readonly OneToOneEventBottomCom oneToOneBottomCom = new() { IsActive = false };
    private readonly KartRaceBottomCom raceBottomCom = new() { IsActive = false };
    private readonly SimpleSlideTweener showTween = new() { fromPos = new(0, -400) };

    public StartBottomDisplayer()
    {
        showTween.Children.Add([oneToOneBottomCom, raceBottomCom]);
        Children.Add(showTween);
    }

    /// <summary>Chooses the event to show: one that can be started before one that is running, and the duel before the race.</summary>
    public void RefreshData()
    {
        var race = KartRaceDataMgr.Instance.ActivityState;
        bool isDuelThere = OneToOneDataMgr.Instance.IsInGame();
        bool isDuelNew = isDuelThere && OneToOneDataMgr.EndTime <= 0;
        bool showsDuel = isDuelNew || isDuelThere && race != EKartRaceActivityState.UnStart;
        bool showsRace = !showsDuel && race is EKartRaceActivityState.UnStart or EKartRaceActivityState.InGaming;
        IsActive = showsDuel || showsRace;
        oneToOneBottomCom.IsActive = showsDuel;
        raceBottomCom.IsActive = showsRace;
        if (showsDuel)
            oneToOneBottomCom.ShowMe();
        if (showsRace)
            raceBottomCom.ShowMe();
        if (IsActive)
            DoShowAnim();
    }

    public void DoShowAnim() => Flow.Run(showTween.TweenIn());
}
