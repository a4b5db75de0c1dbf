/*
 * Builds the scrolling page of areas and its two shortcut buttons. InitScrollView hands the list
 * its item count and OnGetItemByIndex, which supplies an AreaDisplayer for each area and the
 * champions league item at the last index. Step watches for drags: a drag shows the shortcuts that
 * make sense at the present offset, and they vanish a short while after the last one. Subclasses
 * can replace the background, title, scroll direction and items.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The page on which all areas float in the sky, from the first at the bottom to the champions league at the top.</summary>
public class AreaListManager : Node, IStep
{
    private const float JumpMargin = 450;
    private const float EndTolerance = 5;
    private const float ShortcutSeconds = 2;
    private const float HeaderHeight = 130;
    private const float TabsHeight = 200;

    /// <summary>Shown once the list has left its first item, and leads back there.</summary>
    private readonly IconButton topButton;

    /// <summary>Shown until the list has reached its last item, and leads there.</summary>
    private readonly IconButton bottomButton;
    /// <summary>
    /// The clock time until which the shortcuts stay visible; each frame of dragging moves it
    /// ahead.
    /// </summary>
    private double hideTime;

    public AreaListManager()
        : this(new AreaSky(), "AreaPage_Title", ScrollDirection.Up) { }

    /// <summary>
    /// The direction decides which arrow leads to the start: a list that grows upwards starts at
    /// the bottom, so its way back is the down arrow.
    /// </summary>
    protected AreaListManager(Node background, string title, ScrollDirection direction)
    {
        var down = Shortcut("ui/arrow_down", new(1, 0), 300);
        var up = Shortcut("ui/arrow_up", new(1, 1), -240);
        (topButton, bottomButton) = direction == ScrollDirection.Up ? (down, up) : (up, down);
        mLoopListView.Direction = direction;
        ClipsChildren = true;
        topButton.clickEvent = GoBottom;
        bottomButton.clickEvent = GoTop;
        var header = new PageHeader(title, new SimpleButton { IsActive = false });
        areaArea.Children.Add(new Sprite("ui/header_bar") { Fill = Vector2.Zero });
        Children.Add([background, mLoopListView, areaArea, header, topButton, bottomButton]);
    }

    /// <summary>Continues the header beyond the top of the page.</summary>
    public TopBannerResizer areaArea { get; } =
        new()
        {
            Anchor = new(0.5f, 1),
            Pivot = new(0.5f, 1),
            Size = new(Screen.Width, 100),
        };

    protected ListView mLoopListView { get; } = new() { EstimatedItemLength = AreaIsle.RowHeight, ClipsChildren = false };

    /// <summary>
    /// One more than the number of areas, for the champions league. With 40 areas, indices 0 to 39
    /// are areas 1 to 40 and index 40 is the league.
    /// </summary>
    public virtual void InitScrollView() =>
        mLoopListView.Init(UserDataManager.SceneCount + 1, index => OnGetItemByIndex(mLoopListView, index));

    public void UpdateCurrent() => mLoopListView.Refresh();

    public void GoTop() => JumpTo(mLoopListView.Count);

    public void GoBottom() => JumpTo(0);

    public void GoToCurrent() => JumpTo(UserDataManager.CurrentSceneID - 1);

    public void Step()
    {
        // Runs before the time check, so that a frame with a drag renews the deadline and does not
        // hide the buttons.
        if (mLoopListView.IsDragged)
            OnDrag();
        if (hideTime >= Stage!.Clock.Time)
            return;
        topButton.IsActive = false;
        bottomButton.IsActive = false;
    }

    protected virtual Node? OnGetItemByIndex(ListView listView, int index)
    {
        if (index < 0 || index >= listView.Count)
            return null;
        // Tested before the areas, because index + 1 would here be a number beyond the last area.
        if (index == listView.Count - 1)
        {
            var top = listView.GetOrCreateItem("Area_Champions", () => new ChampionsLeagueAreaTop());
            top.UpdateDisplayer();
            return top;
        }
        var item = listView.GetOrCreateItem("Area", () => new AreaDisplayer());
        item.UpdateDisplay(index + 1);
        return item;
    }

    /// <summary>The list ends at the header and the tabs; items reach behind both.</summary>
    protected override void OnResized()
    {
        mLoopListView.Size = new(Width, Height - HeaderHeight - TabsHeight);
        // Moves the list up by half the difference between tabs and header, (200 - 130) / 2 = 35,
        // which centres it in the space between them.
        mLoopListView.Y = (TabsHeight - HeaderHeight) / 2;
    }

    private static IconButton Shortcut(string arrow, Vector2 corner, float y) =>
        new(arrow)
        {
            Anchor = corner,
            Position = new(-100, y),
            IsActive = false,
        };

    protected void JumpTo(int index) => mLoopListView.JumpToItem(index, mLoopListView.Height / 2 - JumpMargin);

    private void OnDrag()
    {
        // Both buttons show in the middle of the list. Within 5 units of an end, the button
        // leading to that end stays hidden.
        topButton.IsActive = mLoopListView.Offset > EndTolerance;
        bottomButton.IsActive = mLoopListView.Offset < mLoopListView.MaxOffset - EndTolerance;
        hideTime = Stage!.Clock.Time + ShortcutSeconds;
    }
}
