namespace Gemvault.Kit;

/// <summary>The local values of the remote configuration, by key.</summary>
public sealed class RemoteConfig : Dictionary<string, int>;
