using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Home;

// The large buttons below the picture, and the columns of events beside it.
public sealed partial class HomeSceneUIManager
{
    private const float ColumnX = 92,
        ColumnTop = 201,
        TallScreen = 2;
    private const int MostInColumn = 4,
        MostBesideOffer = 5;

    private readonly HomeButtons buttons = new();

    /// <summary>The columns of events and offers, on the left and on the right. A button on them is 138 wide, with its time below.</summary>
    public Column[] homeBtnsLayoutGroups { get; } = [EventColumn(0, ColumnX), EventColumn(1, -ColumnX)];

    public static void UpdateLevelButton() => LevelBtn?.UpdateDisplay();

    public static void UpdateBuildButton() => Instance?.buttons.Arrange();

    /// <summary>What the button of a new area does.</summary>
    public void LastAreaCheck()
    {
        if (UserDataManager.CurrentSceneID >= UserDataManager.SceneCount)
            PopupText(Interface.PopupText.CommonText.ComingSoon);
        else
            PopupManager.Show("NewAreaPopup");
    }

    /// <summary>Brings the list of areas to the current one, and makes room for many events.</summary>
    public void InitAreaContentPos()
    {
        if (ChampionsLeagueDataMgr.Instance.BIsInChampionState())
            areaListManager.GoTop();
        else
            areaListManager.GoToCurrent();

        float shape = Height / Width;
        if (shape >= TallScreen)
            ScaleColumns(shape > TallScreen ? 0.9f : 0.85f);
        else if (homeBtnsLayoutGroups.Any(column => column.Children.Count > MostInColumn))
            ScaleColumns(0.8f, rise: 20);
        if (homeBtnsLayoutGroups[1].Children.Count > MostBesideOffer)
            StarterBundleEvent.Instance.DisableHomeBtn();
    }

    /// <summary>While it is off, the events keep their places, so that one of them can move.</summary>
    public void SetLayoutGroupsEnableState(bool isEnable) => Array.ForEach(homeBtnsLayoutGroups, column => column.KeepsOrder = isEnable);

    private static Column EventColumn(float side, float x) =>
        new()
        {
            Anchor = new(side, 1),
            Pivot = new(0.5f, 1),
            Alignment = new(0.5f, 1),
            Position = new(x, -ColumnTop),
            Spacing = 18,
        };

    private void ScaleColumns(float scale, float rise = 0)
    {
        foreach (var column in homeBtnsLayoutGroups)
            (column.UniformScale, column.Y) = (scale, column.Y + rise);
    }
}
