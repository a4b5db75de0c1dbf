using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The tabs at the lower edge of the home screen. The current one is wider, and says its name.</summary>
public sealed class BottomBannerDisplayer : Node
{
    private const float longWidth = 272,
        highpos = 43,
        lowpos = 3,
        BarHeight = 211,
        BarHeightWithMargin = 249;
    private const float TurnSeconds = 0.8f,
        HopSeconds = 0.2f,
        RestingSize = 0.75f;

    private static readonly (string Icon, string Key)[] tabs =
    [
        ("ui/icon_areas", "Home_Areas_Tab"),
        ("ui/icon_chapters", "Home_Story_Tab"),
        ("ui/icon_home_page", "Home_Home_Tab"),
        ("ui/icon_ranking", "Home_Ranking_Tab"),
        ("ui/icon_album", "Home_Cards_Tab"),
    ];

    private readonly Node buttonParent = new() { Anchor = new(0.5f, 1), Y = -BarHeight / 2 };
    private readonly Sprite highLight = new("ui/tab_light") { Size = new(255, 182), Y = -5 };
    private readonly Sprite weeklyLeaderHighlight = new("ui/tab_light")
    {
        Size = new(200, 182),
        Y = -5,
        Tint = Theme.Glow,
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
    private readonly Sprite[] icons,
        lines;
    private readonly Label[] texts;
    private int currentpageID = 1;

    public BottomBannerDisplayer()
    {
        (Anchor, Pivot, Size) = (new(0.5f, 0), new(0.5f, 0), new(Screen.Width, BarHeight));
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
                    Tint = Theme.Navy.Fade(0.3f),
                    Y = -8,
                }),
        ];
        areas[PageManager.RankingPage].Children.Add([weeklyLeaderRedDot, weeklyLeaderGreenDot]);
        buttonParent.Children.Add([.. lines, weeklyLeaderHighlight, highLight, .. areas]);
        Children.Add([new Sprite("ui/footer_bar") { Fill = Vector2.Zero, IsTouchable = true }, buttonParent]);
        Arrange(PageManager.HomePage, 0);
    }

    public PageManager? pageManager { get; set; }

    /// <summary>The tab of the album, for the lesson about it.</summary>
    public Node CardTab => areas[PageManager.AlbumPage];

    /// <summary>The tabs do nothing; the pages stand still too.</summary>
    public bool LockFlag { get; set; }

    /// <summary>What a tap on a tab does.</summary>
    public void SetPageButton(int pageID)
    {
        if (LockFlag)
            return;
        if (GuideManager.IsGuiding)
            GuideManager.Instance?.OverGuide(false);
        SetPage(pageID, false);
    }

    /// <summary>Marks a page as the current one, and turns to it.</summary>
    public void SetPage(int pageID, bool quickFlag)
    {
        Report(pageID);
        Arrange(pageID, quickFlag ? HopSeconds : TurnSeconds);
        pageManager?.PageTween(pageID);
        if (pageID != PageManager.RankingPage)
            return;
        WeeklyLeaderDataMgr.Instance.ClickBottomBtn();
        RefreshWeeklyLeaderDotState();
        weeklyLeaderHighlight.IsActive = false;
    }

    /// <summary>Keeps away from a lower edge that is covered.</summary>
    public void SetStyle() => Height = UserDataManager.BottomMargin ? BarHeightWithMargin : BarHeight;

    public void RefreshWeeklyLeaderDotState()
    {
        weeklyLeaderRedDot.IsActive = WeeklyLeaderDataMgr.Instance.IsShowRedDot();
        weeklyLeaderGreenDot.IsActive = WeeklyLeaderDataMgr.Instance.IsShowGreenDot();
    }

    /// <summary>The light under the current tab leans to where a finger pulls the pages.</summary>
    internal void MoveSelector(float by) => highLight.X += by;

    internal void Halt() => Stage!.Tweens.Complete(highLight);

    protected override void OnShown()
    {
        WeeklyLeaderDataMgr.onRefreshRedDotEvent += RefreshWeeklyLeaderDotState;
        WeeklyLeaderDataMgr.onActicityStateChange += RefreshWeeklyLeaderDotState;
        weeklyLeaderHighlight.IsActive = WeeklyLeaderDataMgr.Instance.IsShowBottomHighLight();
        RefreshWeeklyLeaderDotState();
    }

    protected override void OnHidden()
    {
        WeeklyLeaderDataMgr.onRefreshRedDotEvent -= RefreshWeeklyLeaderDotState;
        WeeklyLeaderDataMgr.onActicityStateChange -= RefreshWeeklyLeaderDotState;
    }

    private void Report(int pageID)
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

    private void Arrange(int current, float seconds)
    {
        float narrow = (Width - longWidth) / (tabs.Length - 1),
            left = -Width / 2;
        for (int i = 0; i < tabs.Length; i++)
        {
            float width = i == current ? longWidth : narrow,
                middle = left + width / 2;
            left += width;
            Move(areas[i], middle, width, seconds);
            if (i < lines.Length)
                Move(lines[i], left, lines[i].Width, seconds);
            if (i == current)
                Move(highLight, middle, highLight.Width, seconds);
            if (i == PageManager.RankingPage && weeklyLeaderHighlight.IsActive)
                Move(weeklyLeaderHighlight, middle, width - 17, seconds);
            // Lines on both sides of the light would cut it.
            if (i < lines.Length)
                lines[i].IsActive = i != current && i + 1 != current;
            Mark(i, i == current, seconds > 0);
        }
    }

    private static void Move(Node node, float x, float width, float seconds)
    {
        Stage.Current.Tweens.Kill(node);
        var size = new Vector2(width, node is SimpleButton ? BarHeight : node.Height);
        if (seconds == 0)
        {
            (node.X, node.Size) = (x, size);
            return;
        }
        node.MoveXTo(x, seconds).Ease(Ease.OutQuart);
        if (node.Size != size)
            node.ResizeTo(size, seconds).Ease(Ease.OutQuart);
    }

    /// <summary>The current tab's picture leaps up and grows, and its name appears below it.</summary>
    private void Mark(int tab, bool isCurrent, bool isSeen)
    {
        var icon = icons[tab];
        float y = isCurrent ? highpos : lowpos,
            zoom = isCurrent ? 1 : RestingSize;
        if (!isSeen)
            (icon.Y, icon.UniformScale) = (y, zoom);
        else if (texts[tab].IsActive != isCurrent)
        {
            Stage.Current.Tweens.Kill(icon);
            icon.MoveYTo(y, HopSeconds).Ease(isCurrent ? Ease.OutBack : Ease.OutQuad);
            icon.ScaleTo(zoom, HopSeconds).Ease(isCurrent ? Ease.OutBack : Ease.OutQuad);
        }
        texts[tab].IsActive = isCurrent;
    }
}
