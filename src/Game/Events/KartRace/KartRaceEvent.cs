/*
 * Puts the race on the home scene. ActiveCheck copies the model's popup flags, ShowMe builds the
 * button, OnSceneStart plays the flight of a won flag, and StartCallback shows the popups that are
 * due. All race state stays in the model, and creating an instance starts its robot tick.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The kart race at home: its button, the flight of a won flag, and its popups. The robots drive while it exists.</summary>
public sealed class KartRaceEvent : EventBase
{
    private readonly KartRaceDataMgr model = KartRaceDataMgr.Instance;
    private KartRaceHomeDisplayer? displayer;

    public KartRaceEvent() => this.EverySecond(model.TickRefreshData);

    public override bool ActiveCheck()
    {
        if (model.ActivityState == EKartRaceActivityState.Locked)
            return false;
        bNeedShowSettle = model.BNeedPopupAutoSettle;
        bNeedShowFirstPopup = model.BNeedShowFirstPopup;
        return true;
    }

    public override void ShowMe(Node parent)
    {
        displayer = new KartRaceHomeDisplayer();
        parent.Children.Add(displayer);
        displayer.InitIcon();
    }

    public override async Flow OnSceneStart(CancellationToken cancellation)
    {
        if (displayer is null || !model.bNeedShowIconJump)
            return;
        using var touchLock = TouchLock.UnlessInUse();
        await displayer.CollectFlashTween(cancellation);
        // Cleared after the flight, because TickRefreshData does not sort the places again while
        // this flag is set.
        model.bNeedShowIconJump = false;
    }

    public override async Flow StartCallback()
    {
        bNeedShowFirstPopup = false;
        bNeedShowSettle = false;
        if (model.BNeedShowFirstPopup)
        {
            await PopupManager.ShowInTurn(KartRacePages.Invitation);
        }
        else if (model.BNeedPopupAutoSettle)
        {
            await PopupManager.ShowInTurn(KartRacePages.Track);
            // Claiming or settling on the track closes the race, which sets IsInvitationDue; the
            // invitation follows only then.
            if (model.IsInvitationDue)
                await PopupManager.ShowInTurn(KartRacePages.Invitation);
        }
    }

    public override void SaveEventData() => model.SaveEventData();
}
