using Gemvault.Player;
using static Gemvault.Events.EChampionsLeagueState;

namespace Gemvault.Events;

// The prizes, closing a settled season, and the profile's statistics.
public sealed partial class ChampionsLeagueDataMgr
{
    public const int PaidPlaces = 10;

    public int TotalWinCount => eventData.winCount;
    public int HighestWinCount => eventData.highestWinCount;
    public int TotalStarCount => eventData.totalStar;
    public bool BIsHasJoinedChamps => eventData.isHasJoinedChamps;

    /// <summary>The prize of a place from 1. The caller tests whether it is among the <see cref="PaidPlaces"/>.</summary>
    public CommonReward GetRewardByRank(int place)
    {
        var prizes = eventConfig.rewardsConfig[eventData.startType];
        return place switch
        {
            1 => prizes.rewardsFirst[0],
            2 => prizes.rewardsSecond[0],
            3 => prizes.rewardsThird[0],
            _ => prizes.rewardsBeforeTenth[0],
        };
    }

    public CommonReward[] GetPlayerSuccessRewards() => [GetRewardByRank(UserRank + 1)];

    /// <summary>Grants the waiting prize and closes the season. Returns false if no prize is waiting.</summary>
    public bool ClaimRewardSettle()
    {
        if (!Claim(activityState == Reward, GetPlayerSuccessRewards(), LogEventRewardItemGetSource.JC_reward, MarkClaimed))
            return false;
        onChampStateChange?.Invoke();
        return true;

        void MarkClaimed()
        {
            if (UserRank == 0)
                eventData.winCount++;
            ChampionsLeagueAnalytics.PrizeClaimed(this);
            CloseSeason();
        }
    }

    /// <summary>Closes a season that ended without a prize.</summary>
    public void FailSettle()
    {
        if (activityState != Finished)
            return;
        CloseSeason();
        SaveEventData();
        onChampStateChange?.Invoke();
    }

    private void CloseSeason()
    {
        eventData.totalStar += WinPropCount;
        eventData.highestWinCount = Math.Max(HighestWinCount, WinPropCount);
        eventData.roundCount = 0;
        eventData.champPropCount = 0;
        activityState = Normal;
        // The next season may open new main levels, and a round's level must not be played as one of them.
        UserDataManager.LoadNextLevel();
    }
}
