using Gemvault.Events;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

/// <summary>The home screen's horizontal pager. A drag moves to the neighbouring page, the tab bar to any page.</summary>
public sealed class PageManager : Node
{
    public const int AreaPage = 0;
    public const int StoryPage = 1;
    public const int HomePage = 2;
    public const int RankingPage = 3;
    public const int AlbumPage = 4;

    private const float ScrollSeconds = 0.8f;
    private const float DragThreshold = 0.2f;
    private const float SelectorDragFactor = 0.2f;
    private const float OverscrollFactor = 0.35f;

    private readonly Node content = new();
    private readonly Node[] pages;
    private readonly BottomBannerDisplayer displayer;
    private readonly BuildEventPageManager buildEventPageManager;
    private readonly CardCollectPageManager cardCollectPageManager;
    private Tween? scrollTween;
    private int lastPage = HomePage;

    /// <summary>The page that <see cref="PageSwitch"/> shows in place of <see cref="CurrentPage"/>.</summary>
    private int? switchedPage;
    private float dragged;
    private bool isHeld;

    public PageManager(
        BottomBannerDisplayer displayer,
        Node areas,
        BuildEventPageManager stories,
        Node home,
        Node rankings,
        CardCollectPageManager album
    )
    {
        this.displayer = displayer;
        buildEventPageManager = stories;
        cardCollectPageManager = album;
        pages = [areas, stories, home, rankings, album];
        displayer.pageManager = this;
        Fill = Vector2.Zero;
        ClipsChildren = true;
        IsTouchable = true;
        IsDraggable = true;
        content.Children.Add(pages);
        Children.Add(content);
        ShowOnly(HomePage);
    }

    /// <summary>Raised when the pager starts to scroll to the rankings page.</summary>
    public static event UserDataManager.NoneParamVoidCallback? onChangeToLeaderboard
    {
        add => Stage.Current.Get<SharedState>().ToLeaderboard += value;
        remove => Stage.Current.Get<SharedState>().ToLeaderboard -= value;
    }

    /// <summary>Raised when the pager starts to scroll to the album page.</summary>
    public static event UserDataManager.NoneParamVoidCallback? onChangeToCardCollect
    {
        add => Stage.Current.Get<SharedState>().ToCardCollect += value;
        remove => Stage.Current.Get<SharedState>().ToCardCollect -= value;
    }

    /// <summary>The size of a page. On a wide screen it is no wider than the game.</summary>
    public static float ScreenWidth => Stage.Current.Get<SharedState>().PageSize.X;
    public static float ScreenHeight => Stage.Current.Get<SharedState>().PageSize.Y;

    /// <summary>The page that is shown or being scrolled to.</summary>
    public int CurrentPage { get; private set; } = HomePage;

    /// <summary>True during a drag, or during a scroll that a tab started.</summary>
    public bool IsDraging { get; private set; }

    /// <summary>True when the pager rests on the home page.</summary>
    public bool IsAtHome => CurrentPage == HomePage && !IsDraging;

    private static float ContentXOf(int page) => (HomePage - page) * ScreenWidth;

    /// <summary>Gives every page the size of the screen.</summary>
    public void Resize()
    {
        var size = new Vector2(Math.Min(Width, Height * Screen.Width / Screen.ReferenceHeight), Height);
        Stage.Current.Get<SharedState>().PageSize = size;
        for (int i = 0; i < pages.Length; i++)
        {
            pages[i].Size = size;
            pages[i].Position = new(-ContentXOf(i), 0);
        }
        if (scrollTween is null or { IsDone: true })
            content.X = ContentXOf(switchedPage ?? CurrentPage);
        displayer.SetStyle();
        buildEventPageManager.ResizeMask(size.X, size.Y);
    }

    /// <summary>Scrolls to a page. When scrolls interrupt each other, <see cref="OnScrollEnded"/> runs only for the last.</summary>
    public void PageTween(int page)
    {
        var previous = scrollTween;
        scrollTween = null;
        if (IsDraging)
            previous?.Complete();
        else
            previous?.Kill();
        ShowAll();
        CurrentPage = page;
        switchedPage = null;
        var shared = Stage!.Get<SharedState>();
        if (page == RankingPage)
            shared.ToLeaderboard?.Invoke();
        if (page == AlbumPage)
            shared.ToCardCollect?.Invoke();
        IsDraging = true;
        var tween = content.MoveXTo(ContentXOf(page), ScrollSeconds).Ease(Ease.OutQuart);
        scrollTween = tween;
        tween.OnEnd(() =>
        {
            if (scrollTween == tween)
                OnScrollEnded();
        });
    }

    /// <summary>
    /// Shows a page at once and disables the pager, without changing <see cref="CurrentPage"/>. Used to review a finished area.
    /// </summary>
    public void PageSwitch(int page)
    {
        scrollTween?.Complete();
        IsDraging = false;
        DisableMe();
        switchedPage = page;
        content.X = ContentXOf(page);
        ShowOnly(page);
    }

    public void EnableMe()
    {
        IsDraggable = true;
        displayer.LockFlag = false;
    }

    /// <summary>Locks the pager on the current page and cancels a drag in progress.</summary>
    public void DisableMe()
    {
        IsDraggable = false;
        displayer.LockFlag = true;
        if (isHeld)
            EndDrag(CurrentPage);
    }

    public void EnablePageM() => pages[HomePage].IsActive = true;

    protected override bool AcceptsDrag(Vector2 movement) => IsDraggable && MathF.Abs(movement.X) >= MathF.Abs(movement.Y);

    protected override void OnDragBegin(Pointer pointer)
    {
        scrollTween?.Complete();
        // The page just reached may have locked the pager, or begun a tutorial step whose target must stay in reach.
        if (!IsDraggable || GuideManager.IsPointing)
            return;
        isHeld = true;
        IsDraging = true;
        dragged = content.X;
        ShowAll();
        displayer.CompleteSelectorTween();
    }

    protected override void OnDrag(Pointer pointer)
    {
        if (!isHeld)
            return;
        dragged += pointer.Delta.X;
        float edge = Math.Clamp(dragged, ContentXOf(pages.Length - 1), ContentXOf(0));
        content.X = edge + (dragged - edge) * OverscrollFactor;
        displayer.MoveSelector(-pointer.Delta.X * SelectorDragFactor);
    }

    protected override void OnDragEnd(Pointer pointer)
    {
        if (isHeld)
            EndDrag(PageCheck());
    }

    protected override void OnResized()
    {
        if (displayer is not null)
            Resize();
    }

    private void EndDrag(int page)
    {
        isHeld = false;
        displayer.SetPage(page, false);
        IsDraging = false;
    }

    /// <summary>The page that a drag ends on: a neighbour if it was dragged far enough, otherwise the current page.</summary>
    private int PageCheck()
    {
        float moved = content.X - ContentXOf(CurrentPage);
        float threshold = DragThreshold * ScreenWidth;
        if (moved > threshold && CurrentPage > 0)
            return CurrentPage - 1;
        if (-moved > threshold && CurrentPage < pages.Length - 1)
            return CurrentPage + 1;
        return CurrentPage;
    }

    private void OnScrollEnded()
    {
        IsDraging = isHeld;
        ShowOnly(CurrentPage);
        int left = lastPage;
        int arrived = CurrentPage;
        lastPage = arrived;
        if (arrived == AlbumPage)
            cardCollectPageManager.EnterPage();
        // The album's tutorial is over if the player has turned elsewhere. That of the build view locks the pager.
        if (IsDraggable && !GuideManager.IsPointing)
            GuideManager.Instance?.StopGuiding();
        if (left == StoryPage && arrived != StoryPage)
            buildEventPageManager.LeavePage();
        if (arrived == StoryPage && left != StoryPage)
            buildEventPageManager.EnterPage();
        if (arrived == HomePage)
            HomeSceneUIManager.DeckCompleteCheck();
    }

    private void ShowAll()
    {
        foreach (var page in pages)
            page.IsActive = true;
    }

    private void ShowOnly(int shown)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].IsActive = i == shown;
    }

    /// <summary>Backs the static members. It lives on the stage, so it outlasts the home scene.</summary>
    private sealed class SharedState
    {
        public UserDataManager.NoneParamVoidCallback? ToLeaderboard;
        public UserDataManager.NoneParamVoidCallback? ToCardCollect;
        public Vector2 PageSize = new(Screen.Width, Screen.ReferenceHeight);
    }
}
