using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The offer for players who have bought nothing. Its popup comes when it opens, then once a day after two wins.</summary>
public sealed class StarterBundleEvent : OfferEvent<StarterBundleEvent.EventData>
{
    public StarterBundleEvent()
        : base(EventType.StarterBundle) =>
        WhileShown(() => UserDataManager.onBuySuccess += OnRefreshBuySuccess, () => UserDataManager.onBuySuccess -= OnRefreshBuySuccess);

    public static StarterBundleEvent? Instance => EventControlCenter.Get<StarterBundleEvent>();

    public override bool ActiveCheck()
    {
        bool hasRecord = LoadEventData();
        if (UserDataManager.NextLevelID <= Configs.Get<GameConfigSO>().starterBundleUnlockLevel)
            return false;
        if (!hasRecord)
        {
            StartDay();
            bNeedShowFirstPopup = true;
        }
        if (UserDataManager.IsPurchasedAny)
        {
            bNeedShowFirstPopup = false;
            return false;
        }
        if (EventTime.IsBeforeToday(eventData.lastLogTime))
            StartDay();
        if (!eventData.bHasShowedPopup && UserDataManager.WinTimesThisDay > 1)
            bNeedShowFirstPopup = true;
        return true;
    }

    public override void ShowMe(Node parent) => AddButton(parent, new StarterBundleHomeDisplayer());

    /// <summary>An earlier popup of this arrival may have led to a purchase, which ends the offer.</summary>
    public override Flow StartCallback() => ShowIf(bNeedShowFirstPopup && !UserDataManager.IsPurchasedAny, ShopPages.Starter);

    /// <summary>Notes that today's popup has been shown.</summary>
    public void OpenPopup()
    {
        eventData.bHasShowedPopup = true;
        SaveEventData();
    }

    /// <summary>Hides the offer's button and drops its popup, for a home screen with too many buttons.</summary>
    public void DisableHomeBtn()
    {
        if (displayer is null)
            return;
        displayer.IsActive = false;
        bNeedShowFirstPopup = false;
    }

    private void OnRefreshBuySuccess() => displayer?.IsActive = !UserDataManager.IsPurchasedAny;

    private void StartDay()
    {
        eventData = new() { lastLogTime = Clock.Now };
        SaveEventData();
    }

    /// <summary>The saved record of the starter offer.</summary>
    public sealed class EventData : EventRecord
    {
        /// <summary>The first check of the current day, in unix seconds.</summary>
        public long lastLogTime;

        /// <summary>The popup was shown on that day.</summary>
        public bool bHasShowedPopup;
    }
}
