// Stub: most settings of the kart race are missing.

namespace Gemvault.Events;

/// <summary>The settings of the race.</summary>
public sealed class KartRaceEventConfigSO : EventBaseConfig
{
    /// <summary>The chests of the first three places.</summary>
    public string[] boxDataAssets = [];
}
