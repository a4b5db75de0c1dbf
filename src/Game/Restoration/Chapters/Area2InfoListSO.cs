// Stub: has no settings yet.

namespace Gemvault.Restoration;

/// <summary>The settings of one story chapter.</summary>
public sealed class Area2InfoListSO;
