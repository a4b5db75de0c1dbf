using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The running festival's offer. Its first popup gives way to the starter's; each festival day brings it once more.</summary>
public sealed class FestivalBundleEvent : OfferEvent<FestivalBundleEvent.EventData>
{
    private readonly int unlockLevel = Settings.unlockLevel;
    private readonly int curFestivalIndex;
    private int nextShowPopupWinTime = Settings.nextShowPopupWinTime;

    public FestivalBundleEvent()
        : base(EventType.FestivalBundle)
    {
        var festivalConfigs = Configs.Get<FestivalList>();
        curFestivalIndex = festivalConfigs.FindLastIndex(festival => festival.startTime <= Clock.Now && Clock.Now <= festival.endTime);
        festivalConfig = festivalConfigs.ElementAtOrDefault(curFestivalIndex);
    }

    public static FestivalBundleEvent? Instance => EventControlCenter.Get<FestivalBundleEvent>();

    /// <summary>The festival that ran when the player came home, or null.</summary>
    public FestivalConfigSO? festivalConfig { get; }

    public string LogName => festivalConfig?.logName ?? "";

    private static OfferSettings.Pacing Settings => Configs.Get<OfferSettings>().FestivalBundleEvent;

    private bool IsUnlocked => UserDataManager.NextLevelID > unlockLevel;

    private string PopupName => festivalConfig?.popupName ?? ShopPages.Festival;

    /// <summary>Today's bit of <see cref="EventData.showdPopupFestivalDayFlag"/>; 0 on an ordinary day.</summary>
    private int DayBit => IsThanksGivingDay() is >= 0 and var day ? 1 << day : 0;

    private bool IsDayPopupDue => IsUnlocked && (DayBit & ~eventData.showdPopupFestivalDayFlag) != 0;

    public override bool ActiveCheck()
    {
        bool hasRecord = LoadEventData();
        if (festivalConfig is null || !IsUnlocked || Clock.Now >= festivalConfig.endTime || Clock.Now <= festivalConfig.startTime)
            return false;
        int wins = UserDataManager.Instance.curSessionWinTimes;
        if (hasRecord && eventData.festivalIndex == curFestivalIndex)
        {
            if (!eventData.bHasShowedPopup && wins >= nextShowPopupWinTime)
                bNeedShowFirstPopup = StarterBundleEvent.Instance is not { BNeedShowFirstPopup: true };
            return true;
        }
        eventData = new();
        SaveEventData();
        if (StarterBundleEvent.Instance is { BNeedShowFirstPopup: false })
            bNeedShowFirstPopup = true;
        else
            nextShowPopupWinTime = wins + 2;
        return true;
    }

    public override void ShowMe(Node parent)
    {
        AddButton(parent, new FestivalBundleHomeDisplayer(this));
        displayer?.RefreshIcon(!eventData.bHasShowedPopup && IsDayPopupDue);
    }

    public override Flow StartCallback() => ShowIf(IsDayPopupDue || bNeedShowFirstPopup && !eventData.bHasShowedPopup, PopupName);

    public override void SaveEventData()
    {
        eventData.festivalIndex = curFestivalIndex;
        base.SaveEventData();
    }

    /// <summary>True when today is a festival day whose popup has yet to be shown, which is then pending.</summary>
    public bool NeedShowFirstPopupInFestivalDay()
    {
        bool isDue = LoadEventData() && Clock.Now < festivalConfig?.endTime && IsDayPopupDue;
        bNeedShowFirstPopup |= isDue;
        return isDue;
    }

    /// <summary>Today's index among the festival's days, or -1.</summary>
    public int IsThanksGivingDay() =>
        Array.IndexOf(festivalConfig?.festivalDays ?? [], new FestivalDay(Clock.Today.Year, Clock.Today.Month, Clock.Today.Day));

    public void OnClickHomeIcon() => PopupManager.Show(PopupName);

    /// <summary>Notes that its popup has been shown.</summary>
    public void OpenPopup()
    {
        eventData.showdPopupFestivalDayFlag |= DayBit;
        eventData.bHasShowedPopup = true;
        SaveEventData();
        displayer?.RefreshIcon(false);
    }

    public string GetLeftTimeStr() => EventTime.TextUntil(festivalConfig?.endTime ?? 0);

    public EProductKey GetProductKey() => festivalConfig?.productKey ?? EProductKey.ThanksgivingBundle;

    public string GetProductName() => festivalConfig is null ? "" : LocalizationUtil.GetTextTableString(festivalConfig.produceNameKey);

    public string? GetProductShopIcon() => festivalConfig?.shopIcon;

    public string? GetProduceShopBg() => festivalConfig?.shopBg;

    public TextStyle? GetNameFontMat() => festivalConfig?.nameFontMat is { } color ? Theme.Light() with { Fill = Color.Hex(color) } : null;

    /// <summary>The saved record of the festival offer.</summary>
    public sealed class EventData : EventRecord
    {
        public int festivalIndex = -1;
        public bool bHasShowedPopup;

        /// <summary>Part of the saved format, and always false.</summary>
        public bool bHasShowedPopupFestivalDay;

        /// <summary>Bit i is set once the popup was shown on the festival's day i.</summary>
        public int showdPopupFestivalDayFlag;
    }
}
