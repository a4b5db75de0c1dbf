// Stub: most settings of the season pass are missing.

namespace Gemvault.Events;

/// <summary>The settings of the season pass.</summary>
public sealed class BattlePassConfigSO : EventBaseConfig;
