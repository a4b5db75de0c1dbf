using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Begins the season or its second round as it opens, and leads on to the starting pack.</summary>
public sealed class CardCollectEventStartPopup()
    : CardSeasonPopup("CardCollectEventStartPopup_Title", "Continue_Button", CardCollectDataMgr.Instance.GetLeftTimeStr)
{
    public override void ShowMe()
    {
        CardCollectDataMgr.Instance.StartNewSeason();
        ShowSeason(CardCollectDataMgr.CardUIInfoSO.eventStartText);
        base.ShowMe();
    }

    public override void OnClickCloseBtn()
    {
        if (CardCollectDataMgr.PackQueue.Count > 0)
            PopupManager.Show(CardCollectPages.Pack, jumpTo: true);
        else
            base.OnClickCloseBtn();
    }
}
