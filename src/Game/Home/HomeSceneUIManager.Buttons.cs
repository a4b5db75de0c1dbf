using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Shop;

namespace Gemvault.Home;

// The large buttons below the picture, and the columns of events beside it.
public sealed partial class HomeSceneUIManager
{
    private const float ColumnX = 106;
    private const float ColumnTop = 170;
    private const float TallScreen = 2;
    private const int MaxUnscaledButtons = 4;
    private const int MaxButtonsWithOffer = 5;

    private readonly HomeButtons buttons = new();
    private readonly Node eventBtnsRoot = new() { Fill = Vector2.Zero };

    /// <summary>The parent for events that have no button in a column. It covers the home page and slides out with the header.</summary>
    public Node EventBarRoot { get; } = new() { Fill = Vector2.Zero };

    /// <summary>The left and right columns of event and offer buttons. See <see cref="EventButton"/>.</summary>
    public Column[] homeBtnsLayoutGroups { get; } = [EventColumn(0, ColumnX), EventColumn(1, -ColumnX)];

    public static void UpdateLevelButton() => LevelBtn?.UpdateDisplay();

    public static void UpdateBuildButton() => Instance?.buttons.Arrange();

    /// <summary>Handles a tap on the new area button.</summary>
    public void LastAreaCheck()
    {
        if (BuildManager.NextSceneID > UserDataManager.SceneCount)
            PopupText(Interface.PopupText.CommonText.ComingSoon);
        else
            PopupManager.Show("NewAreaPopup");
    }

    /// <summary>Scrolls the area list to the current area, and shrinks the event columns to fit.</summary>
    public void InitAreaContentPos()
    {
        if (ChampionsLeagueDataMgr.Instance.BIsInChampionState())
            areaListManager.GoTop();
        else
            areaListManager.GoToCurrent();

        float aspectRatio = Height / Width;
        if (aspectRatio >= TallScreen)
            ScaleColumns(aspectRatio > TallScreen ? 0.9f : 0.85f);
        else if (homeBtnsLayoutGroups.Any(column => column.Children.Count > MaxUnscaledButtons))
            ScaleColumns(0.8f, rise: 20);
        if (homeBtnsLayoutGroups[1].Children.Count > MaxButtonsWithOffer)
            StarterBundleEvent.Instance?.DisableHomeBtn();
    }

    /// <summary>Switches the event columns' automatic layout off or on, so that a button can be animated.</summary>
    public void SetLayoutGroupsEnableState(bool isEnable)
    {
        foreach (var column in homeBtnsLayoutGroups)
            column.IsLayoutEnabled = isEnable;
    }

    private static Column EventColumn(float side, float x) =>
        new()
        {
            Anchor = new(side, 1),
            Pivot = new(0.5f, 1),
            Alignment = new(0.5f, 1),
            Position = new(x, -ColumnTop),
            Spacing = 18,
        };

    private Node WithRail(int side) =>
        new() { Fill = Vector2.Zero, Children = { new EventRail(homeBtnsLayoutGroups[side], side), homeBtnsLayoutGroups[side] } };

    private void ScaleColumns(float scale, float rise = 0)
    {
        foreach (var column in homeBtnsLayoutGroups)
        {
            column.UniformScale = scale;
            column.X *= scale;
            column.Y += rise;
        }
    }
}
