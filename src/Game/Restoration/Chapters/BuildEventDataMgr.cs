// Stub: no chapter ever unlocks.

namespace Gemvault.Restoration;

/// <summary>The story chapters and the tokens that restore them.</summary>
public sealed class BuildEventDataMgr
{
    private Area2InfoListSO[] chapters = [];

    public static BuildEventDataMgr Instance => Stage.Current.Get<BuildEventDataMgr>();

    public static bool BuildEventComplete => Instance.CompletedChapters >= Instance.chapters.Length;

    /// <summary>The current chapter.</summary>
    public static Area2InfoListSO AreaInfo => Instance.chapters[Instance.CompletedChapters];

    /// <summary>The number of finished chapters.</summary>
    public int CompletedChapters => 0;

    /// <summary>The index of the current chapter, which the card album reports with its packs.</summary>
    public int sceneID => CompletedChapters;

    public void Initialize(Area2InfoListSO[] buildEventConfigList) => chapters = buildEventConfigList;
}
