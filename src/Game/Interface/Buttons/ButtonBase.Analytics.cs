using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Interface;

// The analytics events and the sound of a click.
public partial class ButtonBase
{
    /// <summary>Logs the analytics event for a click on an element of the screen.</summary>
    public static void ScreenModuleLog(string name) =>
        FirebaseSdk.LogEvent(
            "screen_module_click",
            new()
            {
                ["screen_name"] = UserDataManager.LevelLog.Screen_name,
                ["level"] = UserDataManager.LevelLog.InGame ? $"{UserDataManager.LevelFileID}" : "none",
                ["screen_module_name"] = name,
                ["user_type"] = UserDataManager.LogEventUserType(),
            }
        );

    /// <summary>Logs the analytics event for a click on an element of a popup.</summary>
    public static void PopupModuleLog(string name) =>
        FirebaseSdk.LogEvent(
            "popup_module_click",
            new()
            {
                ["popup_name"] = UserDataManager.LevelLog.Popup_name,
                ["screen_name"] = UserDataManager.LevelLog.Screen_name,
                ["popup_module_name"] = name,
            }
        );

    protected static void PlayClick()
    {
        AudioManager.PlayAudio("c_button_click");
        Vibration.SimpleVibrate(false);
    }
}
