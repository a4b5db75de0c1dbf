/*
 * Lays out five tabs side by side, one wide and four narrow, and keeps them in step with the
 * pages. A tap goes through SetPageButton to SetPage, which logs the page view, has Arrange move
 * tabs, separators and highlights, and then scrolls the pager. A tab's index in the table serves
 * as its page ID, so the table must keep the order of the PageManager constants. Dots and the
 * ranking tab's highlight are read from WeeklyLeaderDataMgr, whose events are followed only while
 * the bar is shown.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The home screen's tab bar. The selected tab is wider and shows its name.</summary>
public sealed class BottomBannerDisplayer : Node
{
    private const float longWidth = 272;
    private const float highpos = 43;
    private const float lowpos = 3;
    private const float BarHeight = 211;
    private const float BarHeightWithMargin = 249;
    private const float TurnSeconds = 0.8f;
    private const float HopSeconds = 0.2f;
    private const float UnselectedScale = 0.85f;

    private static readonly (string Icon, string Key)[] tabs =
    [
        ("ui/icon_areas", "Home_Areas_Tab"),
        ("ui/icon_chapters", "Home_Story_Tab"),
        ("ui/icon_home_page", "Home_Home_Tab"),
        ("ui/icon_ranking", "Home_Ranking_Tab"),
        ("ui/icon_album", "Home_Cards_Tab"),
    ];

    /// <summary>
    /// Hangs from the bar's top edge, so the 38 units that SetStyle adds (249 instead of 211)
    /// appear below the tabs and don't shift them.
    /// </summary>
    private readonly Node buttonParent = new() { Anchor = new(0.5f, 1), Y = -BarHeight / 2 };
    private readonly Sprite highLight = new("ui/tab_light") { Size = new(255, 182), Y = -5 };
    private readonly Sprite weeklyLeaderHighlight = new("ui/button_yellow")
    {
        Size = new(200, 160),
        Y = -5,
        IsActive = false,
    };
    private readonly Sprite weeklyLeaderRedDot = new("ui/badge_red")
    {
        Size = new(40, 40),
        Position = new(58, 66),
        IsActive = false,
    };
    private readonly Sprite weeklyLeaderGreenDot = new("ui/badge_green")
    {
        Size = new(40, 40),
        Position = new(58, 66),
        IsActive = false,
    };
    private readonly SimpleButton[] areas;
    private readonly Sprite[] icons;
    /// <summary>
    /// One fewer than the tabs: lines[i] stands on the border between tabs i and i + 1.
    /// </summary>
    private readonly Sprite[] lines;
    private readonly Label[] texts;
    /// <summary>
    /// The page last passed to LogPageView, which compares against it so that selecting the same
    /// page again logs nothing. The constructor's layout doesn't change it.
    /// </summary>
    private int currentpageID = 1;

    public BottomBannerDisplayer()
    {
        Anchor = new(0.5f, 0);
        Pivot = new(0.5f, 0);
        Size = new(Screen.Width, BarHeight);
        icons = [.. tabs.Select(tab => new Sprite(tab.Icon).FitInto(146))];
        texts =
        [
            .. tabs.Select(tab => new LightText(40, tab.Key)
            {
                Y = -56,
                MaxWidth = 236,
                IsActive = false,
            }),
        ];
        areas =
        [
            .. tabs.Select(
                (tab, i) =>
                    new SimpleButton
                    {
                        Name = tab.Key,
                        SimpleZoomIn = false,
                        clickEvent = () => SetPageButton(i),
                        screen_module_name = $"tab_{i}",
                        Children = { icons[i], texts[i] },
                    }
            ),
        ];
        lines =
        [
            .. tabs.Skip(1)
                .Select(_ => new Sprite("")
                {
                    Size = new(4, 100),
                    Tint = Theme.Navy.WithAlpha(0.3f),
                    Y = -8,
                }),
        ];
        areas[PageManager.RankingPage].Children.Add([weeklyLeaderRedDot, weeklyLeaderGreenDot]);
        // The separators and both highlights come before the tabs, so that icons and names are
        // drawn over them.
        buttonParent.Children.Add([.. lines, weeklyLeaderHighlight, highLight, .. areas]);
        Children.Add([new Sprite("ui/footer_bar") { Fill = Vector2.Zero, IsTouchable = true }, buttonParent]);
        // Needs the Width set above and the finished arrays. Zero seconds puts everything in place
        // at once, without logging a view or scrolling.
        Arrange(PageManager.HomePage, 0);
    }

    public PageManager? pageManager { get; set; }

    /// <summary>The album's tab, which its tutorial points at.</summary>
    public Node CardTab => areas[PageManager.AlbumPage];

    /// <summary>While true, taps on the tabs are ignored.</summary>
    public bool LockFlag { get; set; }

    /// <summary>Handles a tap on a tab.</summary>
    public void SetPageButton(int pageID)
    {
        if (LockFlag)
            return;
        // Passing false ends only the current step. The tutorial keeps running, so its next step
        // can be shown on the page that this tap opens.
        if (GuideManager.IsGuiding)
            GuideManager.Instance?.OverGuide(false);
        SetPage(pageID, false);
    }

    /// <summary>Selects a page's tab and scrolls to the page.</summary>
    public void SetPage(int pageID, bool quickFlag)
    {
        LogPageView(pageID);
        Arrange(pageID, quickFlag ? HopSeconds : TurnSeconds);
        pageManager?.PageTween(pageID);
        // The ranking page also reports the visit to its manager, and the dots are read again
        // afterwards to show the state that follows it.
        if (pageID != PageManager.RankingPage)
            return;
        WeeklyLeaderDataMgr.Instance.ClickBottomBtn();
        RefreshWeeklyLeaderDotState();
    }

    /// <summary>Makes the bar taller when the screen has a bottom margin.</summary>
    public void SetStyle() => Height = UserDataManager.BottomMargin ? BarHeightWithMargin : BarHeight;

    public void RefreshWeeklyLeaderDotState()
    {
        weeklyLeaderRedDot.IsActive = WeeklyLeaderDataMgr.Instance.IsShowRedDot();
        weeklyLeaderGreenDot.IsActive = WeeklyLeaderDataMgr.Instance.IsShowGreenDot();
        weeklyLeaderHighlight.IsActive = WeeklyLeaderDataMgr.Instance.IsShowBottomHighLight();
    }

    /// <summary>Moves the selected tab's highlight while the pages are dragged.</summary>
    internal void MoveSelector(float by) => highLight.X += by;

    internal void CompleteSelectorTween() => Stage!.Tweens.Complete(highLight);

    protected override void OnShown()
    {
        WeeklyLeaderDataMgr.Instance.onRefreshRedDotEvent += RefreshWeeklyLeaderDotState;
        WeeklyLeaderDataMgr.Instance.onActicityStateChange += RefreshWeeklyLeaderDotState;
        // Catches up with changes made while the bar was hidden and not subscribed.
        RefreshWeeklyLeaderDotState();
    }

    protected override void OnHidden()
    {
        WeeklyLeaderDataMgr.Instance.onRefreshRedDotEvent -= RefreshWeeklyLeaderDotState;
        WeeklyLeaderDataMgr.Instance.onActicityStateChange -= RefreshWeeklyLeaderDotState;
    }

    private void LogPageView(int pageID)
    {
        if (pageID == currentpageID)
            return;
        currentpageID = pageID;
        HomeSceneUIManager.ScreenViewLog(
            pageID switch
            {
                PageManager.AreaPage => "screen_areas",
                PageManager.HomePage => "screen_homePage",
                PageManager.RankingPage => "screen_LeaderBoard",
                _ => "",
            }
        );
    }

    /// <summary>
    /// Walks the tabs from left to right, with x measured from the bar's centre. For a width of
    /// 1080 the narrow tabs get (1080 - 272) / 4 = 202 each; with tab 2 selected the middles are
    /// -439, -237, 0, 237 and 439.
    /// </summary>
    private void Arrange(int current, float seconds)
    {
        float narrow = (Width - longWidth) / (tabs.Length - 1);
        float left = -Width / 2;
        for (int i = 0; i < tabs.Length; i++)
        {
            float width = i == current ? longWidth : narrow;
            float middle = left + width / 2;
            left += width;
            Move(areas[i], middle, width, seconds);
            // By now left has advanced to this tab's right edge, which is where its separator
            // belongs.
            if (i < lines.Length)
                Move(lines[i], left, lines[i].Width, seconds);
            if (i == current)
                Move(highLight, middle, highLight.Width, seconds);
            // The ranking highlight follows its own tab, selected or not, and is 17 narrower: 272
            // - 17 = 255, the same width as the selection highlight.
            if (i == PageManager.RankingPage)
                Move(weeklyLeaderHighlight, middle, width - 17, seconds);
            // Hide the separators next to the highlight, which they would overlap.
            if (i < lines.Length)
                lines[i].IsActive = i != current && i + 1 != current;
            SetTabSelected(i, i == current, seconds > 0);
        }
    }

    private static void Move(Node node, float x, float width, float seconds)
    {
        // A tween left from an earlier selection would go on pulling the node towards its old
        // place.
        Stage.Current.Tweens.Kill(node);
        // Tabs take the full bar height, because they are created without a size; other nodes keep
        // their own height.
        var size = new Vector2(width, node is SimpleButton ? BarHeight : node.Height);
        if (seconds == 0)
        {
            node.X = x;
            node.Size = size;
            return;
        }
        node.MoveXTo(x, seconds).Ease(Ease.OutQuart);
        // A resize cut short by the Kill above leaves the size off its goal, so it is started
        // again here.
        if (node.Size != size)
            node.ResizeTo(size, seconds).Ease(Ease.OutQuart);
    }

    /// <summary>Raises and enlarges the selected tab's icon and shows its name, or resets an unselected tab.</summary>
    private void SetTabSelected(int tab, bool isCurrent, bool animate)
    {
        var icon = icons[tab];
        float y = isCurrent ? highpos : lowpos;
        float scale = isCurrent ? 1 : UnselectedScale;
        if (!animate)
        {
            icon.Y = y;
            icon.UniformScale = scale;
        }
        else if (texts[tab].IsActive != isCurrent)
        {
            // The name's visibility still tells whether the tab was selected before this call.
            // Only a tab whose state changes hops; the others keep any hop in progress.
            Stage.Current.Tweens.Kill(icon);
            icon.MoveYTo(y, HopSeconds).Ease(isCurrent ? Ease.OutBack : Ease.OutQuad);
            icon.ScaleTo(scale, HopSeconds).Ease(isCurrent ? Ease.OutBack : Ease.OutQuad);
        }
        // Must come last, because the check above reads the old value.
        texts[tab].IsActive = isCurrent;
    }
}
