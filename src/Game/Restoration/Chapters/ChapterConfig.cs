using Gemvault.Foundation;
using Gemvault.Rewards;

namespace Gemvault.Restoration;

/// <summary>The order of the chapters, and the reward for each of them.</summary>
[ConfigFile("BuildScene2")]
public sealed class ChapterConfig
{
    /// <summary>The names of the chapters' files.</summary>
    public string[] buildEventConfigList = [];
    public DynamicRewards defaultRewards_Dynamic;

    public Area2InfoListSO[] LoadChapters() => [.. buildEventConfigList.Select(name => Configs.Get<Area2InfoListSO>(name))];
}
