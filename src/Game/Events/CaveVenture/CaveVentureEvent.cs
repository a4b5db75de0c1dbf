using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The cave challenge on the home screen: its button, the end of a run, and the invitation to the next.</summary>
public sealed class CaveVentureEvent : EventBase
{
    private readonly CaveVentureDataMgr model = CaveVentureDataMgr.Instance;
    private CaveVentureHomeDisplayer? displayer;

    public CaveVentureEvent()
    {
        model.BNeedShowFirstPopup = false;
        model.BNeedShowSettle = false;
    }

    public override bool ActiveCheck() => model.ActiveCheck();

    public override void ShowMe(Node parent)
    {
        model.CheckInvitation();
        displayer = new CaveVentureHomeDisplayer();
        parent.Children.Add(displayer);
        displayer.UpdateDisplayer();
        bNeedShowFirstPopup = model.BNeedShowFirstPopup;
        bNeedShowSettle = model.BNeedShowSettle;
    }

    public override Flow OnSceneStart(CancellationToken cancellation) => model.OnSceneStart(cancellation);

    public override async Flow StartCallback()
    {
        if (displayer is null)
            return;
        if (model.BNeedShowSettle)
            await PopupManager.ShowInTurn(ShowSettlementIfDue);
        if (!model.BNeedShowFirstPopup || model.GetCaveVentureState() is CaveVentureState.Lock or CaveVentureState.InGame)
            return;
        model.BNeedShowFirstPopup = false;
        await PopupManager.ShowInTurn(CaveVenturePages.Invitation);
    }

    public override void SaveEventData() => model.SaveEventData();

    /// <summary>The player may have settled the run through the button while this waited for its turn.</summary>
    private void ShowSettlementIfDue()
    {
        if (model.BNeedShowSettle)
            CaveVenturePages.ShowTrack(model.HasCrossed);
    }
}
