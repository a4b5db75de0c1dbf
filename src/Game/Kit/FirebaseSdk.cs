// Stub: events are only logged locally, and the remote configuration is a local file.

using Gemvault.Foundation;

namespace Gemvault.Kit;

/// <summary>The game's statistics and the few numbers that can be changed from afar.</summary>
public static class FirebaseSdk
{
    public static void LogEvent(string eventName) => Analytics.Log.Add(new(eventName, []));

    /// <summary>Reports an event. Only texts, whole numbers of 32 bits, doubles and truths are carried; anything else is left out.</summary>
    public static void LogEvent(string eventName, Dictionary<string, object?> parameters)
    {
        List<KeyValuePair<string, object>> carried = new(parameters.Count);
        foreach (var (key, value) in parameters)
            if (value is string or int or double or bool)
                carried.Add(new(key, value));
        Analytics.Log.Add(new(eventName, carried));
    }

    /// <summary>A number of the remote configuration; 0 where it has none of that name.</summary>
    public static int GetIntRemoteConfig(string key) => Configs.Get<Dictionary<string, int>>("RemoteConfig").GetValueOrDefault(key);

    public static string GetUserPseudoId() => "";
}
