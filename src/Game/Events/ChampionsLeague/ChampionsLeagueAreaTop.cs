using Gemvault.Interface;
using Gemvault.Restoration;

namespace Gemvault.Events;

/// <summary>The league's isle at the top of the area list. During a season a click on it starts the next level.</summary>
public sealed class ChampionsLeagueAreaTop : Node
{
    private readonly AreaIsle isle = new() { UniformScale = AreaIsle.ListScale };

    public ChampionsLeagueAreaTop()
    {
        Size = new(Screen.Width, AreaIsle.RowHeight + 100);
        isle.Show("areas/champions_isle");
        isle.Banner.Title.Key = "ChampionsLeagueMainPopup_Title";
        Children.Add(
            new SimpleButton
            {
                Size = new(720, 520),
                X = -105,
                clickEvent = OnClickTopChampionsArea,
                Children = { isle },
            }
        );
    }

    private static EChampionsLeagueState State => ChampionsLeagueDataMgr.Instance.activityState;

    public void UpdateDisplayer()
    {
        bool isLocked = State is EChampionsLeagueState.Normal or EChampionsLeagueState.UnLock;
        isle.SetLocked(isLocked);
        isle.Banner.Hue = isLocked ? Hue.Grey : Hue.Purple;
    }

    protected override void OnShown()
    {
        ChampionsLeagueDataMgr.onChampStateChange += UpdateDisplayer;
        UpdateDisplayer();
    }

    protected override void OnHidden() => ChampionsLeagueDataMgr.onChampStateChange -= UpdateDisplayer;

    private static void OnClickTopChampionsArea()
    {
        if (State == EChampionsLeagueState.InActivity)
            PopupManager.Show("StartPopup");
    }
}
