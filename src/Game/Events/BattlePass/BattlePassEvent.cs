/*
 * Connects the season pass model to the home screen. ActiveCheck copies the model's pending flags,
 * ShowMe builds the button, OnSceneStart plays the flight of won keys, and StartCallback opens the
 * popup for a season's end or start. A pending settlement takes precedence over both the flight
 * and the start popup. While shown, the button is also refreshed whenever the model raises
 * onActivityStateRefresh.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The season pass on the home screen: its button, the flight of won keys, and the popups of a season's start and end.</summary>
public sealed class BattlePassEvent : EventBase
{
    private readonly BattlePassDataMgr model = BattlePassDataMgr.Instance;
    private BattlePassHomeDisplayer? displayer;
    private bool bIsNeedSettle;

    public BattlePassEvent() =>
        WhileShown(() => model.onActivityStateRefresh += RefreshDisplayer, () => model.onActivityStateRefresh -= RefreshDisplayer);

    public override bool ActiveCheck()
    {
        if (!model.ActiveCheck())
            return false;
        // A copy, so that StartCallback can clear it and show the end popup once, while the model
        // stays in Settle until the settlement is through.
        bIsNeedSettle = model.BNeedShowSettlePopup;
        bNeedShowFirstPopup = model.BNeedShowFirstGuide;
        return true;
    }

    public override void ShowMe(Node parent)
    {
        displayer = new BattlePassHomeDisplayer();
        parent.Children.Add(displayer);
        RefreshDisplayer();
    }

    public override async Flow OnSceneStart(CancellationToken cancellation)
    {
        if (displayer is null || bIsNeedSettle || !model.bNeedShowIconJump)
            return;
        // Cleared before the flight is awaited, so a cancelled flight is not replayed and a later
        // InitUI shows the current keys.
        model.bNeedShowIconJump = false;
        await displayer.ShowCollectKey(cancellation);
        if (cancellation.IsCancellationRequested)
            return;
        // The ring fills without being awaited; the scene start waits only 0.2 seconds for it.
        Flow.Run(displayer.TweenIconSlider(cancellation));
        await Flow.Delay(0.2f);
    }

    public override async Flow StartCallback()
    {
        if (displayer is null)
            return;
        if (bIsNeedSettle)
        {
            bIsNeedSettle = false;
            await PopupManager.ShowInTurn(BattlePassPages.SeasonEnd);
        }
        else if (model.BNeedShowActivePopup)
        {
            bNeedShowFirstPopup = false;
            RefreshDisplayer();
            SaveEventData();
            await PopupManager.ShowInTurn(BattlePassPages.SeasonStart);
        }
    }

    public override bool ShowIconGuide()
    {
        if (displayer is not { IsActive: true } || GuideManager.Instance?.ShowGuide(GuideModelKey.BattlePassGuide1, 0, displayer) != true)
            return false;
        model.ShowIconGuide();
        HomeSceneUIManager.LogTutorial("tutorial_begin", "event_BP");
        return true;
    }

    public override void SaveEventData() => model.SaveEventData();

    /// <summary>Ends the running season, and opens its settlement at once.</summary>
    public void ForceSettle()
    {
        if (!model.ActiveCheck())
            return;
        // StartCallback looks at the copied flag and not at the state, so both have to be set
        // here.
        model.activityState = EBattlePassActivityState.Settle;
        bIsNeedSettle = true;
        Flow.Run(StartCallback());
    }

    protected override void OnHidden() => SaveEventData();

    private void RefreshDisplayer()
    {
        if (displayer is null)
            return;
        displayer.IsActive = model.ActiveCheck();
        if (displayer.IsActive)
            displayer.InitUI();
    }
}
