// Stub: most settings of the weekly league are missing.

namespace Gemvault.Events;

/// <summary>The settings of the weekly league.</summary>
public sealed class WeeklyLeaderConfigSO : EventBaseConfig;
