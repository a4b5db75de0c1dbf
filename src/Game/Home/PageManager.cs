using Gemvault.Events;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

/// <summary>The pages of the home screen side by side. A drag turns to the next one, the tab bar to any.</summary>
public sealed class PageManager : Node
{
    public const int AreaPage = 0,
        StoryPage = 1,
        HomePage = 2,
        RankingPage = 3,
        AlbumPage = 4;

    private const float TurnSeconds = 0.8f,
        TurningPart = 0.2f,
        SelectorPart = 0.2f,
        GiveAtEnds = 0.35f;

    private readonly Node content = new();
    private readonly Node[] pages;
    private readonly BottomBannerDisplayer displayer;
    private readonly BuildEventPageManager buildEventPageManager;
    private readonly CardCollectPageManager cardCollectPageManager;
    private Tween? turn;
    private int lastPage = HomePage;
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
        (this.displayer, buildEventPageManager, cardCollectPageManager) = (displayer, stories, album);
        pages = [areas, stories, home, rankings, album];
        displayer.pageManager = this;
        Fill = Vector2.Zero;
        Clips = IsTouchable = IsDraggable = true;
        content.Children.Add(pages);
        Children.Add(content);
        ShowOnly(HomePage);
    }

    /// <summary>The player turns to the rankings, or to the album.</summary>
    public static event UserDataManager.NoneParamVoidCallback? onChangeToLeaderboard
    {
        add => Stage.Current.Get<Turns>().ToLeaderboard += value;
        remove => Stage.Current.Get<Turns>().ToLeaderboard -= value;
    }

    /// <inheritdoc cref="onChangeToLeaderboard"/>
    public static event UserDataManager.NoneParamVoidCallback? onChangeToCardCollect
    {
        add => Stage.Current.Get<Turns>().ToCardCollect += value;
        remove => Stage.Current.Get<Turns>().ToCardCollect -= value;
    }

    /// <summary>The size of a page. On a wide screen it is no wider than the game.</summary>
    public static float ScreenWidth => Stage.Current.Get<Turns>().PageSize.X;
    public static float ScreenHeight => Stage.Current.Get<Turns>().PageSize.Y;

    /// <summary>The page that is shown, or that it turns to.</summary>
    public int CurrentPage { get; private set; } = HomePage;

    /// <summary>A finger holds the pages, or a tab has set them moving.</summary>
    public bool IsDraging { get; private set; }

    /// <summary>Home is shown, and nothing moves.</summary>
    public bool IsAtHome => CurrentPage == HomePage && !IsDraging;

    private static float PlaceOf(int page) => (HomePage - page) * ScreenWidth;

    /// <summary>Gives every page the size of the screen.</summary>
    public void Resize()
    {
        var size = new Vector2(Math.Min(Width, Height * Screen.Width / Screen.UsualHeight), Height);
        Stage.Current.Get<Turns>().PageSize = size;
        for (int i = 0; i < pages.Length; i++)
            (pages[i].Size, pages[i].Position) = (size, new(-PlaceOf(i), 0));
        if (turn is null or { IsDone: true })
            content.X = PlaceOf(CurrentPage);
        displayer.SetStyle();
        buildEventPageManager.ResizeMask(size.X, size.Y);
    }

    /// <summary>Turns to a page. Whatever belongs to arriving there happens once, when the last of several turns has ended.</summary>
    public void PageTween(int page)
    {
        var before = turn;
        turn = null;
        if (IsDraging)
            before?.Complete();
        else
            before?.Kill();
        ShowAll();
        CurrentPage = page;
        var turns = Stage!.Get<Turns>();
        if (page == RankingPage)
            turns.ToLeaderboard?.Invoke();
        if (page == AlbumPage)
            turns.ToCardCollect?.Invoke();
        IsDraging = true;
        var now = turn = content.MoveXTo(PlaceOf(page), TurnSeconds).Ease(Ease.OutQuart);
        now.OnEnd(() =>
        {
            if (turn == now)
                Arrive();
        });
    }

    /// <summary>Shows a page at once, and stays on the current one all the same: for a look at a finished area.</summary>
    public void PageSwitch(int page)
    {
        turn?.Complete();
        IsDraging = false;
        DisableMe();
        content.X = PlaceOf(page);
        ShowOnly(page);
    }

    public void EnableMe() => (IsDraggable, displayer.LockFlag) = (true, false);

    /// <summary>Keeps the current page. A finger that holds the pages loses them.</summary>
    public void DisableMe()
    {
        (IsDraggable, displayer.LockFlag) = (false, true);
        if (isHeld)
            LetGo(CurrentPage);
    }

    public void EnablePageM() => pages[HomePage].IsActive = true;

    protected override bool TakesDrag(Vector2 movement) => IsDraggable && MathF.Abs(movement.X) >= MathF.Abs(movement.Y);

    protected override void OnDragBegin(Pointer pointer)
    {
        turn?.Complete();
        (isHeld, IsDraging, dragged) = (true, true, content.X);
        ShowAll();
        displayer.Halt();
    }

    protected override void OnDrag(Pointer pointer)
    {
        if (!isHeld)
            return;
        dragged += pointer.Delta.X;
        float edge = Math.Clamp(dragged, PlaceOf(pages.Length - 1), PlaceOf(0));
        content.X = edge + (dragged - edge) * GiveAtEnds;
        displayer.MoveSelector(-pointer.Delta.X * SelectorPart);
    }

    protected override void OnDragEnd(Pointer pointer)
    {
        if (isHeld)
            LetGo(PageCheck());
    }

    protected override void OnResized()
    {
        if (displayer is not null)
            Resize();
    }

    private void LetGo(int page)
    {
        isHeld = false;
        displayer.SetPage(page, false);
        IsDraging = false;
    }

    /// <summary>The page that the fingers have turned to: the next one, when it came in far enough.</summary>
    private int PageCheck()
    {
        float moved = content.X - PlaceOf(CurrentPage),
            threshold = TurningPart * ScreenWidth;
        if (moved > threshold && CurrentPage > 0)
            return CurrentPage - 1;
        if (-moved > threshold && CurrentPage < pages.Length - 1)
            return CurrentPage + 1;
        return CurrentPage;
    }

    private void Arrive()
    {
        IsDraging = isHeld;
        ShowOnly(CurrentPage);
        var (left, arrived) = (lastPage, CurrentPage);
        lastPage = arrived;
        if (left == StoryPage && arrived != StoryPage)
            buildEventPageManager.LeavePage();
        if (arrived == StoryPage && left != StoryPage)
            buildEventPageManager.EnterPage();
        if (arrived == HomePage)
            HomeSceneUIManager.DeckCompleteCheck();
        if (arrived == AlbumPage)
            cardCollectPageManager.EnterPage();
    }

    private void ShowAll() => Array.ForEach(pages, page => page.IsActive = true);

    private void ShowOnly(int shown)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].IsActive = i == shown;
    }

    /// <summary>What others hear of the pages, whichever home screen stands.</summary>
    private sealed class Turns
    {
        public UserDataManager.NoneParamVoidCallback? ToLeaderboard,
            ToCardCollect;
        public Vector2 PageSize = new(Screen.Width, Screen.UsualHeight);
    }
}
