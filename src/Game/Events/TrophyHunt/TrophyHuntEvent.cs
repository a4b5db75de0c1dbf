/*
 * Ties the cup event to the home scene: its button, the flight of cups when the scene starts, its
 * popups, and a tick to the data manager every second. ShowMe has to come before OnSceneStart,
 * which does nothing without a displayer. ActiveCheck also decides whether StartCallback will open
 * anything, so it has to come before that too.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The cup event at home: its button, the flight of won cups, and its popups. The robots play while it exists.</summary>
public sealed class TrophyHuntEvent : EventBase
{
    private readonly TrophyHuntDataMgr model = TrophyHuntDataMgr.Instance;
    private TrophyHuntHomeDisplayer? displayer;

    public TrophyHuntEvent() => this.EverySecond(model.TickRefreshData);

    public override bool ActiveCheck()
    {
        // Latched here and spent in StartCallback, so one check opens the popups once at most.
        bNeedShowFirstPopup = model.IsAvailable && model.BNeedShowFirstPopup;
        return model.IsAvailable;
    }

    public override void ShowMe(Node parent)
    {
        displayer = new TrophyHuntHomeDisplayer();
        parent.Children.Add(displayer);
        displayer.InitIcon();
    }

    public override async Flow OnSceneStart(CancellationToken cancellation)
    {
        if (displayer is null)
            return;
        using var touchLock = TouchLock.UnlessInUse();
        await displayer.CollectFlashTween(cancellation);
        // Reset after the flight, because CollectFlashTween still reads the flag to decide whether
        // cups fly.
        model.ResetIconJump();
    }

    public override async Flow StartCallback()
    {
        if (!bNeedShowFirstPopup)
            return;
        bNeedShowFirstPopup = false;
        await PopupManager.ShowInTurn(TrophyHuntPages.Current);
        if (!model.RestartPopupFlag)
            return;
        // Cleared before the wait, so a second call meanwhile does not open the invitation again.
        model.RestartPopupFlag = false;
        await PopupManager.ShowInTurn(TrophyHuntPages.Invitation);
    }

    public override void SaveEventData() => model.SaveEventData();
}
