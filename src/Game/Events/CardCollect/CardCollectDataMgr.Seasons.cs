using System.Globalization;
using Gemvault.Player;
using static Gemvault.Events.ECardCollectEventState;

namespace Gemvault.Events;

// How seasons are announced, begin and end.
public sealed partial class CardCollectDataMgr
{
    private const int CardSeasonType = 0;
    private const int StartingPackLevel = 2;
    private const int DebugStars = 900;

    private long arrivalTime;

    /// <summary>
    /// False also from the first arrival at home after the season's end: its album is about to close, and packs would be worth a few coins.
    /// </summary>
    public static bool TakesPacks => EventActive && !Instance.IsOverAt(Instance.arrivalTime);

    private bool IsSecondRoundDue => eventData.state == Round1 && eventData.finishedDeck[0] && !isSetMissing;

    /// <summary>The running season was begun while the clock was ahead: an earlier one has been announced since.</summary>
    private bool WasBegunTooEarly => eventData.nextSeasonID > 0 && eventData.nextSeasonID < eventData.seasonID;

    private bool HasNextSeason => eventData.state == WaitForNext && eventConfig.FindSet(eventData.nextSeasonID) is not null;

    /// <summary>Lets the season's end change no prize until the next arrival, so that each is paid as it was shown.</summary>
    public void EnterHome() => arrivalTime = Now;

    /// <summary>Notes the seasons of a status list. The state changes only at the next arrival at home.</summary>
    public void OnGetRemoteEventData(string remoteData)
    {
        foreach (var season in ChampionsRemoteData.ReadList(remoteData).Where(item => item.eventType == CardSeasonType))
        {
            if (!int.TryParse(season.Value("SeasonId"), CultureInfo.InvariantCulture, out int id))
                Stage.Current.Log.Warning("A card season has no number.");
            else if (season.isEnable && id > 0 && !IsBeforeRunningSeason(id) && !CheckSeasonFinished(id))
                NoteSeason(id, season);
        }
    }

    public bool CheckSeasonFinished(int id) => eventData.finishedSeasonsID.Split('|').Contains($"{id}");

    public void SetSeasonIDFinished(int id)
    {
        if (CheckSeasonFinished(id))
            return;
        eventData.finishedSeasonsID += eventData.finishedSeasonsID.Length > 0 ? $"|{id}" : $"{id}";
        SaveEventData();
    }

    public void EventUnlockCheck()
    {
        // The announced season has ended while the game was open. The next one can begin at the next arrival.
        if (!eventData.IsRunning && eventData.nextEventEndTime <= Now)
            RequestSeasons();
        if (eventData.state is not (ECardCollectEventState.Lock or NoWifi) || UserDataManager.NextLevelID < eventConfig.unlockLevel)
            return;
        var state = eventData.nextSeasonID >= 0 ? WaitForNext : NoWifi;
        if (state == eventData.state)
            return;
        eventData.state = state;
        OnEventStateChange?.Invoke();
    }

    /// <summary>True when the announced season or the second round can begin.</summary>
    public bool EventStartPopupCheck()
    {
        Stage.Current.Log.Info("StartPopupCheck");
        return IsSecondRoundDue && !IsOverAt(Now)
            || eventData.nextEventStartTime < Now && Now < eventData.nextEventEndTime && HasNextSeason;
    }

    /// <summary>Begins the announced season or the second round, if one is due, with an empty album and a starting pack.</summary>
    public void StartNewSeason()
    {
        bool isNewSeason = HasNextSeason;
        if (!isNewSeason && !IsSecondRoundDue)
            return;
        Stage.Current.Log.Info($"NewSeasonStart{eventData.state}");
        if (isNewSeason)
            EnterNextSeason();
        if (UserDataManager.DebugMode)
            eventData.ownedStars = DebugStars;
        eventData.ClearRound();
        eventData.state = isNewSeason ? Round1 : Round2;
        CardPoolInit();
        DrawCardTest(StartingPackLevel, CardPackReward.CardPackSource.collection_start);
        DrawCardPopup.Mode = DrawCardPopup.DisplayMode.FirstPack;
        CardCollectAnalytics.RoundStarted(eventData);

        // The counts leave the starting pack out.
        Array.Clear(eventData.season_pack_open);
        Array.Clear(eventData.season_card_get);
        eventData.season_totlevel = 0;
        if (isNewSeason)
            eventData.season_star_get = 0;
        SaveEventData();
        OnEventStateChange?.Invoke();
    }

    /// <summary>True when the running season is over. It then asks for the next season.</summary>
    public bool EventEndPopupCheck()
    {
        if (!eventData.IsRunning || !IsOverAt(Now))
            return false;
        RequestSeasons();
        return true;
    }

    /// <summary>Pays a coin for each star and ends the season. Returns the coins, or null if no season was running.</summary>
    public CommonReward[]? ClaimStarsAndEnd()
    {
        CommonReward[] coins = [new(RewardType.coin, eventData.ownedStars)];
        return Claim(eventData.IsRunning, coins, LogEventRewardItemGetSource.none, EndCurrentEvent) ? coins : null;
    }

    public void EndCurrentEvent()
    {
        CardCollectAnalytics.SeasonEnded(eventData.ownedStars);
        CloseSeason();
        OnEventStateChange?.Invoke();
    }

    public string GetLeftTimeStr()
    {
        if (eventData.state is ECardCollectEventState.Lock or NoWifi)
            return "";
        return eventData.IsRunning ? EventTime.TextUntil(eventData.eventEndTime) : EventTime.FinishedText;
    }

    /// <summary>A clock that lies before the running season's start must not end it.</summary>
    private bool IsOverAt(long time) => time > eventData.eventEndTime || WasBegunTooEarly;

    /// <summary>False if the running season was begun while the clock was ahead.</summary>
    private bool IsBeforeRunningSeason(int id) => id < eventData.seasonID && !EventTime.IsSurelyFromWrongClock(eventData.eventStartTime);

    private void NoteSeason(int id, ChampionsRemoteData season)
    {
        long start = season.effectiveStartTime / TimeSpan.MillisecondsPerSecond;
        long end = season.effectiveEndTime / TimeSpan.MillisecondsPerSecond;
        if (id == eventData.seasonID)
        {
            eventData.eventStartTime = start;
            eventData.eventEndTime = end;
        }
        else
        {
            eventData.nextEventRate = season.Value("rates") ?? "";
            eventData.nextSeasonID = id;
            eventData.nextEventStartTime = start;
            eventData.nextEventEndTime = end;
        }
        SaveEventData();
    }

    private void EnterNextSeason()
    {
        eventData.seasonID = eventData.nextSeasonID;
        eventData.eventStartTime = eventData.nextEventStartTime;
        eventData.eventEndTime = eventData.nextEventEndTime;
        eventData.nextSeasonID = -1;
        eventData.playerEnterTime = Now;
        eventData.ownedStars = 0;
    }

    private void CloseSeason()
    {
        eventData.state = WaitForNext;
        // Its true time may be yet to come.
        if (!WasBegunTooEarly)
            SetSeasonIDFinished(eventData.seasonID);
        eventData.seasonID = -1;
        SaveEventData();
    }
}
