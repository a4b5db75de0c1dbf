using Gemvault.Interface;
using Gemvault.Restoration;

namespace Gemvault.Events;

/// <summary>The league's isle at the top of the area list. During a season a click on it starts the next level.</summary>
public sealed class ChampionsLeagueAreaTop : Node
{
    private readonly ChampionsLeagueDataMgr model = ChampionsLeagueDataMgr.Instance;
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
        WhileShown(() => model.onChampStateChange += UpdateDisplayer, () => model.onChampStateChange -= UpdateDisplayer);
    }

    public void UpdateDisplayer()
    {
        bool isLocked = !model.BIsInChampionState();
        isle.SetLocked(isLocked);
        isle.Banner.Hue = isLocked ? Hue.Grey : Hue.Purple;
    }

    protected override void OnShown() => UpdateDisplayer();

    private void OnClickTopChampionsArea()
    {
        if (model.IsRunning)
            PopupManager.Show("StartPopup");
    }
}
