using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Opens the daily bonus at an arrival when it is due. It has no home button.</summary>
public sealed class DailyBonusEvent : EventBase
{
    private readonly DailyBonusDataMgr model = DailyBonusDataMgr.Instance;

    public override bool ActiveCheck()
    {
        bNeedShowFirstPopup = model.BNeedShowFirstPopup;
        return true;
    }

    public override void ShowMe(Node parent) { }

    public override Flow StartCallback()
    {
        if (!model.BNeedShowFirstPopup)
            return Flow.Done;
        bNeedShowFirstPopup = false;
        return PopupManager.ShowInTurn(DailyBonusPages.Main);
    }

    /// <summary>The model saves itself.</summary>
    public override void SaveEventData() { }
}
