namespace Gemvault.Events;

/// <summary>Collecting one kind of piece for boxes of rewards.</summary>
public sealed class CollectEvent : EventBase
{
    private readonly CollectEventConfigSO config =
        Json.Read<CollectEventConfigSO>(Stage.Current.Platform.Assets.ReadText("config/CollectEventConfigSO.json") ?? "{}");

    public static CollectEvent Instance => Stage.Current.Get<CollectEvent>();
    public static CollectEventConfigSO EventConfigSO => Instance.config;

    /// <summary>Which of the configured pieces this run counts.</summary>
    public static int CurTargetIdIndex => 0;
}
