/*
 * Reports rewards to Firebase as "rewards_get" events and translates reward types into the words
 * those events use. The battle pass method numbers its rewards and passes each through
 * LogRewardIfSourced, which drops those without a source; the rest reach LogEventGetReward, which
 * builds the event. The mapping methods depend only on the reward type, while the user's level and
 * type are read when the event is sent.
 */
using Gemvault.Events;
using Gemvault.Kit;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>Logs analytics events for rewards that are granted elsewhere.</summary>
    public static void LogEventBattlePassFinishReward(CommonReward[] rewards, LogEventRewardItemGetSource source)
    {
        // The sequence number sent counts from 1, hence i + 1.
        for (int i = 0; i < rewards.Length; i++)
            LogRewardIfSourced(rewards[i], i + 1, source);
    }

    /// <summary>
    /// Takes the source as text and logs whatever it is given; the check for none is made only in
    /// LogRewardIfSourced. A rocketTime reward of 30 is sent as "rocket", "boosters", count type
    /// "2" and count 30, which means minutes.
    /// </summary>
    public static void LogEventGetReward(CommonReward reward, int index, string source) =>
        FirebaseSdk.LogEvent(
            "rewards_get",
            new()
            {
                ["reward_name"] = LogEventItemName(reward.type),
                ["reward_type"] = LogEventItemType(reward.type),
                ["reward_count_type"] = LogEventItemNumType(reward.type).ToString(),
                ["reward_count"] = reward.value,
                ["reward_get_source"] = source,
                ["reward_get_seq"] = index,
                ["user_level"] = NextLevelID,
                ["user_type"] = LogEventUserType(),
            }
        );

    /// <summary>
    /// Counted and timed forms share a name, and LogEventItemNumType tells them apart. Bundles and
    /// card packs give empty text.
    /// </summary>
    public static string LogEventItemName(RewardType type) =>
        type switch
        {
            RewardType.coin => "coin",
            RewardType.life or RewardType.lifeTime => "life",
            RewardType.rocket or RewardType.rocketTime => "rocket",
            RewardType.bomb or RewardType.bombTime => "tnt",
            RewardType.lightball or RewardType.lightballTime => "discoball",
            RewardType.hammer => "hammer",
            RewardType.gun => "speedjavelin",
            RewardType.cannon => "cannon",
            RewardType.dice => "dice",
            RewardType.doubleTokenTime => "double",
            _ => "",
        };

    /// <summary>
    /// The ranges follow the declaration order of RewardType, so a member inserted between rocket
    /// and lightballTime becomes a booster.
    /// </summary>
    public static string LogEventItemType(RewardType type) =>
        type switch
        {
            RewardType.coin => "coins",
            RewardType.life or RewardType.lifeTime => "lives",
            >= RewardType.rocket and <= RewardType.lightballTime => "boosters",
            >= RewardType.hammer and <= RewardType.dice => "props",
            RewardType.doubleTokenTime => "double",
            _ => "",
        };

    /// <summary>1 for things that are counted, 2 for time and everything else.</summary>
    public static int LogEventItemNumType(RewardType type) =>
        type switch
        {
            RewardType.coin or RewardType.life or RewardType.rocket or RewardType.bomb or RewardType.lightball => 1,
            >= RewardType.hammer and <= RewardType.dice => 1,
            _ => 2,
        };

    private static void LogRewardIfSourced(CommonReward reward, int index, LogEventRewardItemGetSource source)
    {
        // The enum gives levelreward the same value as none, 0, so it logs nothing either.
        if (source != LogEventRewardItemGetSource.none)
            LogEventGetReward(reward, index, source.ToString());
    }

    /// <summary>
    /// "JC" also covers the states Reward and Finished, not just a running activity.
    /// </summary>
    public static string LogEventUserType() =>
        ChampionsLeagueDataMgr.Instance.activityState
            is EChampionsLeagueState.InActivity
                or EChampionsLeagueState.Reward
                or EChampionsLeagueState.Finished
            ? "JC"
            : "normal";
}
