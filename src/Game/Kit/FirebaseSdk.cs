// Stub: events are only logged locally, and the remote configuration is a local file.

using Gemvault.Foundation;

namespace Gemvault.Kit;

/// <summary>Analytics and remote configuration.</summary>
public static class FirebaseSdk
{
    public static void LogEvent(string eventName) => Analytics.Log.Add(new(eventName, []));

    /// <summary>Logs an analytics event. Parameters that are not a string, int, double or bool are dropped.</summary>
    public static void LogEvent(string eventName, Dictionary<string, object?> parameters)
    {
        List<KeyValuePair<string, object>> supported = new(parameters.Count);
        foreach (var (key, value) in parameters)
            if (value is string or int or double or bool)
                supported.Add(new(key, value));
        Analytics.Log.Add(new(eventName, supported));
    }

    /// <summary>A remote configuration value; 0 for an unknown key.</summary>
    public static int GetIntRemoteConfig(string key) => Configs.Get<RemoteConfig>().GetValueOrDefault(key);

    public static string GetUserPseudoId() => "";
}
