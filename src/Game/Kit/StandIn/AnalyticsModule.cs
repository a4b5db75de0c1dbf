/*
 * Turns logEvent calls into log lines and answers two questions. A call that matches no pattern
 * gives false or null, which DesktopKit turns into an exception.
 */
using Gemvault.Foundation;

namespace Gemvault.Kit;

/// <summary>Writes analytics events to the game's log, and answers the remote configuration from <see cref="RemoteConfig"/>.</summary>
internal sealed class AnalyticsModule(DesktopKit kit) : IKitModule
{
    public bool Run(string method, object[] args)
    {
        // Arguments are matched by type: a null name, or parameters that are not a Bundle, give no
        // entry.
        AnalyticsEvent? entry = (method, args) switch
        {
            ("logEvent", [string name]) => new(name, []),
            ("logEvent", [string name, DesktopKit.Bundle parameters]) => new(name, parameters),
            _ => null,
        };
        if (entry is not null)
            Stage.Current.Log.Info($"{entry}");
        return entry is not null;
    }

    public object? Get(string method, object[] args) =>
        (method, args) switch
        {
            ("getIntRemoteConfig", [string key]) => Configs.Get<RemoteConfig>().GetValueOrDefault(key),
            ("getUserPseudoId", []) => kit.State.pseudoId,
            _ => null,
        };
}
