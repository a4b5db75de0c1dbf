namespace Gemvault.Player;

/// <summary>The source of a reward for analytics. <see cref="none"/> logs no event.</summary>
public enum LogEventRewardItemGetSource
{
    none = 0,
    levelreward = 0,
    collectevent,
    bp_activate,
    bp_bonusbank,
    bp_free,
    bp_advance,
    bp_finished_free,
    bp_finished_advance,
    area_reward,
    pve_startreward,
    pve_reward,
    reward_get_with_ad,
    endless_reward,
    lava_reward,
    race_reward,
    cup_startreward,
    cup_reward,
    dailybouns,
    JC_reward,
    daily_lives,
    level_thousand,
    WQ_reward,
    SAVE_reward,
}
