/*
 * Sends milestones and events to the kit's attribution module. A milestone is a bare token, also
 * kept in Analytics; an event carries values, which are first copied into a Java map through the
 * kit.
 */
namespace Gemvault.Kit;

/// <summary>The install attribution module, which tracks the player's milestones.</summary>
public static class AttrSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.attribution.AttrSdk";

    public static void InitAttrSDK(string sdkKey, string sdkSecret) => DeviceBridge.Init(androidClassPath, "initialize", sdkKey, sdkSecret);

    public static void TrackEvent(string eventToken)
    {
        // Recorded before the kit is called, so that the milestone can be read without a kit too.
        // Repeated tokens are kept.
        Analytics.Log.Milestones.Add(eventToken);
        DeviceBridge.Call(androidClassPath, "trackEvent", eventToken);
    }

    /// <summary>Tracks an event with string, int, double or bool values. It logs its failures itself.</summary>
    public static void TrackEvent(string eventName, Dictionary<string, object> parameterValues)
    {
        if (DeviceBridge.Kit is not { } kit)
            return;
        try
        {
            object map = kit.New("java.util.HashMap", []);
            // The event is sent only after the whole map is filled, so one unsupported value drops
            // the entire event.
            foreach (var (key, value) in parameterValues)
                kit.CallOn(map, "put", [key, kit.New(BoxClass(value), [value])], typeof(object));
            DeviceBridge.Call(androidClassPath, "trackEvent", eventName, map);
        }
        catch (ArgumentException error)
        {
            Stage.Current.Log.Error($"Error: {error.Message}");
        }
        catch (KitException error)
        {
            Stage.Current.Log.Error($"Unexpected error: {error.Message}");
        }
    }

    /// <summary>
    /// Java maps hold objects, so each value needs its wrapper class: 3 becomes an Integer, 3.5 a
    /// Double. A float, a long or null throws, and TrackEvent logs the error.
    /// </summary>
    private static string BoxClass(object? value) =>
        value switch
        {
            string => "java.lang.String",
            int => "java.lang.Integer",
            double => "java.lang.Double",
            bool => "java.lang.Boolean",
            _ => throw new ArgumentException($"Unsupported type: {value?.GetType()}"),
        };
}
