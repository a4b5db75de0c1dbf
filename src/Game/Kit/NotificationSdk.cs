/*
 * Forwards reminder requests to the notification class of the phone kit through DeviceBridge, and
 * keeps no state of its own. The overload without parameters fills in the game's schedule and
 * calls the full one; the other methods pass their arguments straight on. Reminders are named by
 * their request code, which a later cancel has to repeat.
 */
namespace Gemvault.Kit;

/// <summary>Schedules the local reminders.</summary>
public static class NotificationSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.notification.local.NotificationSdk";

    public static void InitNotificationSdk() => DeviceBridge.Init(androidClassPath, "init");

    /// <summary>Asks for the game's reminders: every morning and evening for 30 days.</summary>
    public static void SendAlarmRemind() =>
        SendAlarmRemind(
            hours: [9, 19],
            beginAfterDays: 0,
            cancelAfterDays: 30,
            style: 1,
            requestCode: 1,
            actionName: "Activity.ENTER",
            nameSpace: "com.plenwick.vuveraderid"
        );

    /// <summary>
    /// The arguments travel by position, so their order must be the one the kit's method expects;
    /// two swapped ints would still compile.
    /// </summary>
    public static void SendAlarmRemind(
        int[] hours,
        int beginAfterDays,
        int cancelAfterDays,
        int style,
        int requestCode,
        string actionName,
        string nameSpace
    ) =>
        DeviceBridge.Call(
            androidClassPath,
            "sendAlarmRemind",
            hours,
            beginAfterDays,
            cancelAfterDays,
            style,
            requestCode,
            actionName,
            nameSpace
        );

    /// <summary>
    /// Here the request code comes fourth, where the plain reminder has its style.
    /// </summary>
    public static void SendCustomAlarmRemind(
        int[] hours,
        int beginAfterDays,
        int cancelAfterDays,
        int requestCode,
        int layoutResId,
        int[] notifyBgResIdsArray,
        int[] notifyTitleResIdsArray,
        int[] notifyDescResIdsArray,
        string actionName,
        string nameSpace
    ) =>
        DeviceBridge.Call(
            androidClassPath,
            "sendCustomAlarmRemind",
            hours,
            beginAfterDays,
            cancelAfterDays,
            requestCode,
            layoutResId,
            notifyBgResIdsArray,
            notifyTitleResIdsArray,
            notifyDescResIdsArray,
            actionName,
            nameSpace
        );

    /// <summary>
    /// The overload without parameters uses request code 1, so CancelAlarmRemind(1) is the call
    /// that names its reminders.
    /// </summary>
    public static void CancelAlarmRemind(int requestCode) => DeviceBridge.Call(androidClassPath, "cancelAlarmRemind", requestCode);
}
