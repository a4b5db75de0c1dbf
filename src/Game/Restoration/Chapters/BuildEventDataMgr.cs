// Stub: no chapter ever unlocks.

namespace Gemvault.Restoration;

/// <summary>The story chapters and the tokens that restore them.</summary>
public sealed class BuildEventDataMgr
{
    public static BuildEventDataMgr Instance => Stage.Current.Get<BuildEventDataMgr>();

    /// <summary>The number of finished chapters.</summary>
    public int CompletedChapters => 0;

    public void Initialize(Area2InfoListSO[] buildEventConfigList) { }
}
