using System.Text.Json;

namespace Gemvault.Kit;

/// <summary>The numbers that a phone asks a service for; here they come with the game.</summary>
public sealed class RemoteConfig
{
    public Dictionary<string, int> Values { get; } =
        JsonSerializer.Deserialize<Dictionary<string, int>>(Stage.Current.Platform.Assets.ReadText("config/RemoteConfig.json") ?? "{}") ?? [];
}
