// Stub: most settings of the daily bonus are missing.

namespace Gemvault.Events;

/// <summary>The settings of the daily bonus.</summary>
public sealed class DailyBonusConfigSO : EventBaseConfig;
