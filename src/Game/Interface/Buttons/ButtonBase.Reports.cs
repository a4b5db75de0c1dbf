namespace Gemvault.Interface;

// What a click reports.
public partial class ButtonBase
{
    /// <summary>Reports a click on an element of the screen.</summary>
    public static void ScreenModuleLog(string name) => Stage.Current.Log.Info($"screen_module_click {name}");

    /// <summary>Reports a click on an element of the popup.</summary>
    public static void PopupModuleLog(string name) => Stage.Current.Log.Info($"popup_module_click {name}");
}
