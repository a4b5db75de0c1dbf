using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Lets the league's robots play while the home scene exists. The league's button belongs to the home screen.</summary>
public sealed class ChampionsLeagueEvent : EventBase
{
    private readonly ChampionsLeagueDataMgr model = ChampionsLeagueDataMgr.Instance;

    public ChampionsLeagueEvent() => this.EverySecond(Tick);

    public override bool ActiveCheck() => true;

    public override void ShowMe(Node parent) { }

    public override void SaveEventData() { }

    private void Tick()
    {
        model.TickRefreshData();
        // The round that it offers has ended with the season.
        if (model.IsSettled && PopupManager.CurrentPage?.Name == "StartPopup" && ButtonBase.CanClick())
            Flow.Run(PopupManager.BackToHome());
    }
}
