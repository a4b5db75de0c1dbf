namespace Gemvault.Interface;

/// <summary>
/// The open popups of a scene, one above the other. Pages come by their id, are made once and stay for the next time.
/// While one comes or goes, every other request is dropped, never queued: asking for a page may always give none.
/// </summary>
public sealed partial class PopupManager : Node, IStep
{
    private const string RewardPopup = "CommonRewardPopup",
        ConfirmPopup = "CommonConfirmPopup",
        NoPage = "Home";

    private readonly Dictionary<string, PopupPage> popupDic = [];
    private readonly Stack<PopupPage> popupStack = [];
    private bool busyFlag,
        bNeedAwaitClose;

    /// <summary>The page that is on its way out; until it has gone it says how dark the screen is.</summary>
    private PopupPage? leaving;

    public PopupManager()
    {
        Name = "Popups";
        Layer = Engine.Layer.PopupUICanvas;
        Fill = Vector2.Zero;
        Children.Add([shade, popupText]);
        // While home loads over a level two of them stand; the new one is in charge.
        Stage.Current.Set(this);
    }

    /// <summary>The popups of the scene that was made last.</summary>
    public static PopupManager? Instance => Stage.Current.Find<PopupManager>();

    /// <summary>Opens a page by its id. With jumpTo it takes the place of the current one, with overlap that one stays visible.</summary>
    public static Flow<PopupPage?> ShowPopPageAsync(string pageName, bool jumpTo = false, bool overlap = false) =>
        Instance?.Open(pageName, jumpTo, overlap) ?? Flow<PopupPage?>.From(null);

    /// <summary>Opens a page that stands in the scene already, after the current one has gone.</summary>
    public static Flow ShowPageAsync(PopupPage newPage, bool jumpTo = false, bool overlap = false) =>
        Instance?.Open(newPage, jumpTo, overlap) ?? Flow.Done;

    /// <summary>Closes the page on top; the one below shows itself again.</summary>
    public static Flow CloseCurrentPageAsync() => Instance?.CloseTop() ?? Flow.Done;

    /// <summary>Closes every page, from the top down.</summary>
    public static Flow BackToHome() => Instance?.CloseAll() ?? Flow.Done;

    /// <summary>The back key: the page on top decides what it does.</summary>
    public static void OnReturnPage()
    {
        if (Instance is not { } manager)
            return;
        manager.bNeedAwaitClose = false;
        if (!manager.busyFlag && manager.Top is { } page)
            page.OnClickCloseBtn();
    }

    /// <summary>The name of the page on top, or "Home". It contains the page's id.</summary>
    public static void GetCurPopPage(out string name) => name = CurrentPage?.Name ?? NoPage;

    /// <summary>The page on top.</summary>
    public static PopupPage? CurrentPage => Instance?.Top is { IsDestroyed: false } page ? page : null;

    /// <summary>A page is open.</summary>
    public static bool IsOpen => CurrentPage is not null;

    /// <summary>A page is coming or going, and no other may: whoever must not lose his request waits for this to end.</summary>
    public static bool IsBusy => Instance is { busyFlag: true };

    /// <summary>Whoever shows popups in a row calls this after each, and waits until <see cref="IsNeedAwaitClose"/> is false.</summary>
    public static void SetNeedAwaitClose()
    {
        if (Instance is { } manager)
            manager.bNeedAwaitClose = true;
    }

    public static bool IsNeedAwaitClose() => Instance is { bNeedAwaitClose: true };

    public void ResetNeedAwaitClose() => bNeedAwaitClose = false;

    /// <summary>Call it right after a page was asked for: ends when that one and all that it has led to are closed; at once when none came.</summary>
    public static async Flow AllClosed()
    {
        SetNeedAwaitClose();
        await Flow.Until(() => !IsNeedAwaitClose() || !IsBusy && !IsOpen);
        Instance?.ResetNeedAwaitClose();
    }

    private PopupPage? Top => popupStack.TryPeek(out var page) ? page : null;

    private async Flow<PopupPage?> Open(string id, bool jumpTo, bool overlap)
    {
        if (busyFlag)
            return Refuse();
        PopupPage? page,
            old;
        using (new Transition(this))
        {
            page = await Find(id);
            old = Top;
            if (page is null || page == old && !page.Name.Contains(RewardPopup))
                return Refuse();
            if (jumpTo && old is not null)
                popupStack.Pop();
            popupStack.Push(page);
        }
        bool isShown = Show(page);
        if (old is not null && old != page && (jumpTo || !overlap && isShown))
            Flow.Run(Hide(old));
        return isShown ? page : Refuse();
    }

    private async Flow Open(PopupPage page, bool jumpTo, bool overlap)
    {
        if (busyFlag || page == Top)
        {
            Refuse();
            return;
        }
        using (new Transition(this))
        {
            if (Top is { } old && (jumpTo || !overlap))
            {
                if (jumpTo)
                    popupStack.Pop();
                await Hide(old);
            }
            popupStack.Push(page);
        }
        Show(page);
    }

    private async Flow CloseTop()
    {
        if (busyFlag || popupStack.Count == 0)
            return;
        leaving = popupStack.Pop();
        using (new Transition(this))
            await Hide(leaving);
        leaving = null;
        if (Top is { } below)
            Show(below);
        else
            MoveShade();
        if (popupStack.Count == 0)
            bNeedAwaitClose = false;
    }

    private async Flow CloseAll()
    {
        if (busyFlag || popupStack.Count == 0)
            return;
        using (new Transition(this, locksButtons: false))
        {
            foreach (var page in popupStack.ToArray())
                await Hide(page);
            popupStack.Clear();
        }
        MoveShade();
        bNeedAwaitClose = false;
    }

    /// <summary>The page of an id: the one that was made before, or a new one a step later.</summary>
    private async Flow<PopupPage?> Find(string id)
    {
        if (popupDic.TryGetValue(id, out var known))
        {
            known.ToFront();
            return known;
        }
        PopupPage? page = null;
        try
        {
            page = PopupPages.Instance.Make(id);
            page.IsActive = false;
            Children.Add(page);
            popupDic[id] = page;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Stage!.Log.Error(error);
        }
        await Flow.Frame();
        return page;
    }

    /// <summary>Shows the page on top. One that fails to show itself is gone at once, or it would hold up the game unseen.</summary>
    private bool Show(PopupPage page)
    {
        MoveShade();
        try
        {
            page.ShowMe();
            return true;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Stage!.Log.Error(error);
            page.IsActive = false;
            if (Top == page)
                popupStack.Pop();
            MoveShade();
            return false;
        }
    }

    /// <summary>A page that fails to hide well is gone all the same.</summary>
    private async Flow Hide(PopupPage page)
    {
        try
        {
            await page.HideMe();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Stage!.Log.Error(error);
            page.IsActive = false;
        }
        MoveShade();
    }

    /// <summary>Answers a request with no page, and sees to it that nobody waits for its end.</summary>
    private PopupPage? Refuse()
    {
        Flow.Run(ForgetWait());
        return null;

        async Flow ForgetWait()
        {
            await Flow.Frame();
            if (!busyFlag && popupStack.Count == 0)
                bNeedAwaitClose = false;
        }
    }

    /// <summary>The time in which a page comes or goes: no other may, and no button works.</summary>
    private readonly struct Transition : IDisposable
    {
        private readonly PopupManager manager;
        private readonly ButtonHold? hold;

        public Transition(PopupManager manager, bool locksButtons = true)
        {
            this.manager = manager;
            manager.busyFlag = true;
            hold = locksButtons ? ButtonBase.Hold() : null;
        }

        public void Dispose()
        {
            manager.busyFlag = false;
            hold?.Dispose();
        }
    }
}
