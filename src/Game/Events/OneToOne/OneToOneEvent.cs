using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The daily duel at home: its button, the flight of won lightning, and its popups. The rival plays while it exists.</summary>
public sealed class OneToOneEvent : EventBase
{
    private readonly OneToOneDataMgr model = OneToOneDataMgr.Instance;
    private OneToOneEventHomeDisplayer? homeDisplayer;

    public OneToOneEvent()
    {
        this.EverySecond(model.TickRefreshData);
        WhileShown(() => model.onStarted += ShowButton, () => model.onStarted -= ShowButton);
        WhileShown(() => model.onSettled += RemoveButton, () => model.onSettled -= RemoveButton);
    }

    public override bool ActiveCheck()
    {
        bool isActive = model.ActiveCheck();
        bNeedShowFirstPopup = model.IsNewOffer;
        bNeedShowSettle = model.IsOver;
        return isActive;
    }

    public override void ShowMe(Node parent)
    {
        homeDisplayer = new OneToOneEventHomeDisplayer();
        parent.Children.Add(homeDisplayer);
        // Before the level's payout, after which a restart would no longer know of the win.
        model.CreditLastWin();
    }

    public override async Flow OnSceneStart(CancellationToken cancellation)
    {
        if (homeDisplayer is null || !model.IconJump || model.WinPropNum <= 0)
            return;
        await homeDisplayer.CollectFlashTween(model.WinPropNum, cancellation);
        model.IconJump = false;
    }

    public override async Flow StartCallback()
    {
        if (homeDisplayer is null)
            return;
        // The game was closed before the gift had arrived.
        if (model.eventData.bIsStartRewardDue)
            await PopupManager.ShowInTurn(() => Flow.Run(OneToOnePages.ShowStartReward(overlap: false)));
        if (bNeedShowFirstPopup || bNeedShowSettle && model.IsOver)
            await PopupManager.ShowInTurn(OneToOnePages.Arena);
        bNeedShowFirstPopup = false;
        bNeedShowSettle = false;
    }

    public override void SaveEventData() => model.SaveEventData();

    /// <summary>The offer may have run out, and hidden the button, while its popup was open.</summary>
    private void ShowButton() => homeDisplayer?.IsActive = true;

    private void RemoveButton()
    {
        homeDisplayer?.Destroy();
        homeDisplayer = null;
    }
}
