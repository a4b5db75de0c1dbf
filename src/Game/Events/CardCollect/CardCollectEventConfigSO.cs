// Stub: most settings of the card album are missing.

namespace Gemvault.Events;

/// <summary>The settings of the card album.</summary>
public sealed class CardCollectEventConfigSO : EventBaseConfig;
