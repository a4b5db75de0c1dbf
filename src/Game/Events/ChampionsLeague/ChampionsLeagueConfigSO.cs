// Stub: most settings of the champions league are missing.

namespace Gemvault.Events;

/// <summary>The settings of the champions league.</summary>
public sealed class ChampionsLeagueConfigSO : EventBaseConfig;
