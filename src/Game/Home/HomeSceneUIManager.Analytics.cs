/*
 * Builds the parameters of analytics events and passes them on. Screen views, tutorials and lives
 * go straight to FirebaseSdk, while coin spending goes through LevelAnalytics with an explicit
 * list of parameter names. The two arrays at the end feed both that list and the default values,
 * so a name added to either reaches both.
 */
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Home;

// The home screen's analytics events.
public partial class HomeSceneUIManager
{
    /// <summary>Logs that the player now sees another screen.</summary>
    public static void ScreenViewLog(string screenName)
    {
        // Comes before the event is built, so the level and user type below are read after the
        // screen change.
        UserDataManager.OnScreenChange(screenName);
        FirebaseSdk.LogEvent(
            "screen_view",
            new()
            {
                ["screen_name"] = screenName,
                ["level"] = UserDataManager.LevelLog.InGame ? $"{UserDataManager.LevelFileID}" : "none",
                ["user_type"] = UserDataManager.LogEventUserType(),
            }
        );
    }

    /// <summary>Logs the beginning or the end of a tutorial outside a level.</summary>
    public static void LogTutorial(string eventName, string tutorial) =>
        FirebaseSdk.LogEvent(
            eventName,
            new()
            {
                ["level"] = $"{UserDataManager.NextLevelID}",
                ["level_name"] = $"{UserDataManager.LevelFileID}",
                ["tutorial_name"] = tutorial,
            }
        );

    /// <summary>Logs coins spent outside a level. The event's level parameters are left empty.</summary>
    public static void LogCoinUse(string use_scene, string item_name, int item_count, int coins_count) =>
        LevelAnalytics.LogEvent(
            "coins_use",
            [
                "coins_use_scene",
                "item_name",
                "item_count",
                "coins_count",
                "level",
                "level_name",
                .. emptyTextParameters,
                .. zeroParameters,
                "user_type",
            ],
            new(
                emptyTextParameters
                    .Select(key => KeyValuePair.Create<string, object?>(key, ""))
                    .Concat(zeroParameters.Select(key => KeyValuePair.Create<string, object?>(key, 0)))
            )
            {
                // These four are set on top of the defaults. The names level, level_name and
                // user_type are listed above but get no value here.
                ["coins_use_scene"] = use_scene,
                ["item_name"] = item_name,
                ["item_count"] = item_count,
                ["coins_count"] = coins_count,
            }
        );

    /// <summary>
    /// The lives_num value is the count at the time of the call, so it includes num only if the
    /// caller has granted the lives first.
    /// </summary>
    public static void LogLivesGet(string source, int num, string? scene) =>
        FirebaseSdk.LogEvent(
            "lives_get",
            new()
            {
                ["level"] = $"{UserDataManager.LevelFileID}",
                ["lives_num"] = UserDataManager.Life,
                ["lives_get_source"] = source,
                ["lives_get_num"] = num,
                ["lives_get_scene"] = scene,
            }
        );

    private static readonly string[] emptyTextParameters =
    [
        "level_type",
        "start_type",
        "level_booster",
        "level_booster_ad",
        "level_start_bagoftricks",
    ];
    /// <summary>
    /// Goals is spread in once, when the class is initialized. A name belongs in only one of the
    /// two arrays, because both become keys of the same set of values.
    /// </summary>
    private static readonly string[] zeroParameters =
    [
        "level_fail_times",
        "level_extra_weights",
        "level_goal_steps_remain",
        .. LevelAnalytics.Goals,
        "level_relive_times",
    ];
}
