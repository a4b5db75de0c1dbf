// Stub: shows a placeholder page.

using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The page with the list of all areas.</summary>
public sealed class AreaListManager : Node
{
    /// <summary>
    /// The flag is true for indices below CurrentSceneID: with 3, entries 0 to 2 get true and entry
    /// 3 gets false. Select is lazy, so the ID is read when the entries are enumerated.
    /// </summary>
    public AreaListManager() =>
        Children.Add(
            new PlaceholderPage(
                "AreaPage_Title",
                Configs
                    .Get<AreaInfoListSO>()
                    .areaInfos.Select((area, i) => (area.completeSprite, area.nameText, i < UserDataManager.CurrentSceneID))
            )
        );

    public void UpdateCurrent() { }

    public void InitScrollView() { }

    public void GoTop() { }

    public void GoToCurrent() { }
}
