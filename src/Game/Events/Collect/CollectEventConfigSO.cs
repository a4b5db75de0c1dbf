// Stub: most settings of the collect event are missing.

using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The settings of the collect event.</summary>
public sealed class CollectEventConfigSO : EventBaseConfig
{
    /// <summary>The pieces that a run may count.</summary>
    public int[] collectTargetId = [];

    public Dictionary<RewardType, CollectPropIcon> propIcons = [];

    public string? FindHomeSpriteByID(RewardType id) => propIcons.GetValueOrDefault(id).homeIcon;

    public record struct CollectPropIcon(string? homeIcon);
}
