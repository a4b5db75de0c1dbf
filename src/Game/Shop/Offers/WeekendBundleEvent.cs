using System.Globalization;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The offer sold once from Friday 06:00 to Monday 02:00. Its popup gives way to the starter's and the festival's.</summary>
public sealed class WeekendBundleEvent : OfferEvent<WeekendBundleEvent.EventData>
{
    private readonly int unlockLevel = Settings.unlockLevel;
    private readonly long startTime;
    private readonly long endTime;

    /// <summary>Week 1 lasts from 1 January to the first Sunday.</summary>
    private readonly int curWeekIndex;
    private int nextShowPopupWinTime = Settings.nextShowPopupWinTime;

    public WeekendBundleEvent()
        : base(EventType.WeekendBundle)
    {
        var now = Clock.LocalNow;
        // Until 02:00, a Monday belongs to the weekend before it.
        (startTime, endTime) = OfferWeek.GetSecondPhase(now.AddHours(-2));
        curWeekIndex = CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(now, CalendarWeekRule.FirstDay, DayOfWeek.Monday);
    }

    public static WeekendBundleEvent? Instance => EventControlCenter.Get<WeekendBundleEvent>();

    private static OfferSettings.Pacing Settings => Configs.Get<OfferSettings>().WeekendBundleEvent;

    private static bool IsItsTurn =>
        StarterBundleEvent.Instance is { BNeedShowFirstPopup: false } && FestivalBundleEvent.Instance is { BNeedShowFirstPopup: false };

    private bool IsOpen => UserDataManager.NextLevelID > unlockLevel && startTime < Clock.Now && Clock.Now < endTime;

    public override bool ActiveCheck()
    {
        bool hasRecord = LoadEventData();
        if (!IsOpen)
            return false;
        int wins = UserDataManager.Instance.curSessionWinTimes;
        if (!hasRecord || eventData.weekIndex != curWeekIndex)
        {
            eventData = new();
            SaveEventData();
            if (IsItsTurn)
                bNeedShowFirstPopup = true;
            else
                nextShowPopupWinTime = wins + 2;
            return true;
        }
        if (eventData.bIsPurchased)
            return false;
        bool isWaiting = !eventData.bHasShowedPopup && wins >= nextShowPopupWinTime;
        bNeedShowFirstPopup |= isWaiting ? IsItsTurn : NeedShowFirstPopupInFestivalDay();
        return true;
    }

    public override void ShowMe(Node parent)
    {
        AddButton(parent, new WeekendBundleHomeDisplayer(this));
        RefreshRedDot();
    }

    public override Flow StartCallback() =>
        ShowIf(bNeedShowFirstPopup && !eventData.bHasShowedPopup && !eventData.bIsPurchased, ShopPages.Weekend);

    public override void SaveEventData()
    {
        eventData.weekIndex = curWeekIndex;
        base.SaveEventData();
    }

    /// <summary>True when its popup has yet to be shown today.</summary>
    public bool NeedShowFirstPopupInFestivalDay() =>
        LoadEventData()
        && IsOpen
        && eventData.weekIndex == curWeekIndex
        && !eventData.bIsPurchased
        && DateOf(eventData.lastPopupData) != Clock.Today;

    public void OnClickHomeIcon() => PopupManager.Show(ShopPages.Weekend);

    /// <summary>Notes that its popup has been shown.</summary>
    public void OpenPopup()
    {
        eventData.bHasShowedPopup = true;
        eventData.lastPopupData = Clock.Now;
        SaveEventData();
        RefreshRedDot();
    }

    /// <summary>Ends the offer for this week.</summary>
    public void BuySuccess()
    {
        eventData.bIsPurchased = true;
        SaveEventData();
        displayer?.IsActive = false;
    }

    public string GetLeftTimeStr() => EventTime.TextUntil(endTime);

    private void RefreshRedDot() => displayer?.RefreshIcon(!eventData.bHasShowedPopup || NeedShowFirstPopupInFestivalDay());

    /// <summary>The saved record of the weekend offer.</summary>
    public sealed class EventData : EventRecord
    {
        public int weekIndex = -1;
        public bool bHasShowedPopup;

        /// <summary>Part of the saved format, and always false.</summary>
        public bool bHasShowedPopupFestivalDay;
        public bool bIsPurchased;

        /// <summary>When the popup was last shown, in unix seconds.</summary>
        public long lastPopupData;
    }
}
