using Gemvault.Player;

namespace Gemvault.Events;

// The prizes, and closing a settled run.
public sealed partial class TrophyHuntDataMgr
{
    public const int PaidPlaces = 10;

    /// <summary>A claim has started a new run, whose invitation is to follow.</summary>
    public bool RestartPopupFlag { get; set; }

    public bool bNeedShowFirstGetLife => eventData.bNeedShowFirstGetLife;

    public CommonReward GetStartReward() => eventConfig.startReward;

    /// <summary>The prize of a place from 0, by default the player's; null for an unpaid one.</summary>
    public CommonReward[]? GetPlayerSuccessRewards(int rank = -1) =>
        (rank < 0 ? UserRank : rank) switch
        {
            0 => eventConfig.rewardsFirst,
            1 => eventConfig.rewardsSecond,
            2 => eventConfig.rewardsThird,
            < PaidPlaces => eventConfig.rewardsBeforeTenth,
            _ => null,
        };

    /// <summary>The chest of a place from 1; null for an unpaid one.</summary>
    public string? GetBoxSprite(int place) => ChestOf(place, eventConfig.boxSpriteAsset);

    public string? GetBigBoxSprite(int place) => ChestOf(place, eventConfig.bigBoxSpriteAsset);

    public string GetBoxColor() =>
        UserRank switch
        {
            0 => "red",
            1 => "purple",
            2 => "green",
            _ => "blue",
        };

    /// <summary>Grants the gift for the run's first cup, if it is due.</summary>
    public bool ClaimStartReward() =>
        Claim(
            bNeedShowFirstGetLife,
            [GetStartReward()],
            LogEventRewardItemGetSource.cup_startreward,
            () => eventData.bNeedShowFirstGetLife = false
        );

    /// <summary>Grants the waiting prize and starts the next run. Returns false if no prize is waiting.</summary>
    public bool ClaimRewardSettle()
    {
        if (
            !Claim(ActivityState == ETrophyHuntState.Reward, GetPlayerSuccessRewards(), LogEventRewardItemGetSource.cup_reward, MarkClaimed)
        )
            return false;
        StartEvent();
        RestartPopupFlag = true;
        return true;

        void MarkClaimed()
        {
            TrophyHuntAnalytics.PrizeClaimed(eventData);
            CloseRun();
        }
    }

    /// <summary>Closes a run that ended without a prize and starts the next. Returns false if there is no such run.</summary>
    public bool FailSettle()
    {
        if (ActivityState != ETrophyHuntState.Finished)
            return false;
        CloseRun();
        StartEvent();
        return true;
    }

    private static string? ChestOf(int place, string[] chests) =>
        place <= PaidPlaces ? chests.ElementAtOrDefault(Math.Min(place, 4) - 1) : null;

    private void CloseRun()
    {
        if (UserRank == 0)
        {
            eventData.totalWinCount++;
            eventData.totalWinCupCount += PlayerCupCount;
        }
        else
        {
            eventData.totalFailCount++;
        }
        eventData.winStreak = NextStreak(eventData.winStreak, isWon: UserRank == 0);
        eventData.newEventUnlockTime = Now;
        ActivityState = ETrophyHuntState.InGaming;
    }
}
