/*
 * Holds the values for analytics events as one mutable struct, which other code fills in field by
 * field. Init prepares it for first use, LevelStartInit resets the counters of a level when it
 * starts, and ReviveLogInit clears the record of revive attempts. The read-only properties turn
 * the raw fields into text or a flag. Init or LevelStartInit must run before PropUseString is
 * read, because a default struct has no array.
 */
namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>The values that analytics events send about the current level and screen.</summary>
    public record struct Game_Log
    {
        public bool firstGameFlag;
        public int days_from_first_open;
        public string? screen_name;
        public string? popup_name;
        public string? level_type;
        public string? start_type;
        public string? level_booster;
        public string? level_booster_ad;
        public string? level_start_bagoftricks;
        public string? tutorial_name;
        public int level_extra_weights;
        /// <summary>
        /// In unix seconds, taken from the stage clock.
        /// </summary>
        public long level_start_time;
        public int level_goal_steps_used;
        public int level_relive_times;
        public string? purchase1;
        public string? purchase2;

        /// <summary>Uses of hammer, gun, cannon and dice.</summary>
        public int[] level_props_use;
        public int level_powerups_counts;
        public bool level_strategy_log_flag;
        public int level_strategy1_effect_counts;
        public int level_strategy21_effect_counts;
        public int level_strategy22_effect_counts;
        /// <summary>
        /// Read together with tryADRevive by Revive_Fail_Reason; ReviveLogInit clears both.
        /// </summary>
        public bool tryCoinRevive;
        public bool tryADRevive;
        public string? purchaseID;
        public string? area_build;
        public int area_hammernum;
        public string? shop_scene_name;
        public string? purchase_scene;
        public bool reviveLogFlag;
        public bool buyItemLogFlag;
        public string? shop_bundle1_name;
        public string? shop_bundle2_name;
        public string? buy_lifes_scene;
        public string? lives_get_scene;

        /// <summary>
        /// Null becomes empty text, so a caller needs no null check before a screen is set.
        /// </summary>
        public readonly string Screen_name => screen_name ?? "";
        public readonly string Popup_name => popup_name ?? "";
        public readonly bool InGame => screen_name == "screen_playPage";
        /// <summary>
        /// Joins the four counts in their fixed order: two hammers and one cannon give "2_0_1_0".
        /// </summary>
        public readonly string PropUseString => string.Join('_', level_props_use);

        public readonly string Revive_Fail_Reason =>
            (tryCoinRevive, tryADRevive) switch
            {
                (true, true) => "both",
                (true, false) => "not_enough_coins",
                (false, true) => "no_ad",
                _ => "",
            };

        public void Init()
        {
            level_props_use = new int[4];
            level_booster_ad = "";
        }

        /// <summary>
        /// Leaves the screen, booster and revive fields as they are.
        /// </summary>
        public void LevelStartInit()
        {
            level_extra_weights = RecentlyWeight;
            level_start_time = Stage.Current.Clock.Now;
            level_goal_steps_used = level_relive_times = level_powerups_counts = 0;
            purchase1 = purchase2 = "none";
            // A new array, not a cleared one: copies of this struct share the array, and a copy
            // taken earlier keeps its counts.
            level_props_use = new int[4];
            level_strategy_log_flag = false;
            level_strategy1_effect_counts = level_strategy21_effect_counts = level_strategy22_effect_counts = 0;
        }

        public void ReviveLogInit()
        {
            reviveLogFlag = true;
            tryCoinRevive = tryADRevive = false;
        }
    }
}
