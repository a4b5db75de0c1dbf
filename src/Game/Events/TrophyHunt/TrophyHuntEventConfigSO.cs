// Stub: most settings of the trophy hunt are missing.

namespace Gemvault.Events;

/// <summary>The settings of the trophy hunt.</summary>
public sealed class TrophyHuntEventConfigSO : EventBaseConfig;
