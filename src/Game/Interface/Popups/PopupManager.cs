namespace Gemvault.Interface;

/// <summary>
/// The popup stack of a scene. A page is created by its id on first use and then reused.
/// During a transition every other request is dropped, not queued, so any request may return null.
/// </summary>
public sealed partial class PopupManager : Node, IStep
{
    private const string RewardPopup = "CommonRewardPopup";
    private const string ConfirmPopup = "CommonConfirmPopup";
    private const string NoPage = "Home";

    private readonly Dictionary<string, PopupPage> popupDic = [];
    private readonly Stack<PopupPage> popupStack = [];
    private bool busyFlag;
    private bool bNeedAwaitClose;

    /// <summary>The page that is closing. Its shade applies until it is hidden.</summary>
    private PopupPage? leaving;

    public PopupManager()
    {
        Name = "Popups";
        Layer = Engine.Layer.PopupUICanvas;
        Fill = Vector2.Zero;
        Children.Add([shade, popupText]);
        // Two managers exist while the home scene loads over a level; the newer one is used.
        Stage.Current.Set(this);
    }

    /// <summary>The manager of the most recently created scene.</summary>
    public static PopupManager? Instance => Stage.Current.Find<PopupManager>();

    /// <summary>
    /// Opens a page by its id. With jumpTo it replaces the current page, with overlap that page stays visible. An unregistered id
    /// logs an error.
    /// </summary>
    public static Flow<PopupPage?> ShowPopPageAsync(string pageName, bool jumpTo = false, bool overlap = false) =>
        Instance?.Open(pageName, jumpTo, overlap) ?? Flow<PopupPage?>.From(null);

    /// <summary>Opens a page that is already in the scene, after the current one is hidden.</summary>
    public static Flow ShowPageAsync(PopupPage newPage, bool jumpTo = false, bool overlap = false) =>
        Instance?.Open(newPage, jumpTo, overlap) ?? Flow.Done;

    /// <summary>Closes the top page and shows the one below again.</summary>
    public static Flow CloseCurrentPageAsync() => Instance?.CloseTop() ?? Flow.Done;

    /// <summary>Closes every page, from the top down.</summary>
    public static Flow BackToHome() => Instance?.CloseAll() ?? Flow.Done;

    /// <summary>Handles the back key by calling <see cref="PopupPage.OnClickCloseBtn"/> on the top page.</summary>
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

    /// <summary>The top page, or null.</summary>
    public static PopupPage? CurrentPage => Instance?.Top is { IsDestroyed: false } page ? page : null;

    public static bool IsOpen => CurrentPage is not null;

    /// <summary>True during a transition, when requests are dropped. Wait for it to end before a request that must not be lost.</summary>
    public static bool IsBusy => Instance is { busyFlag: true };

    /// <summary>To show popups in sequence, call this after opening each and wait until <see cref="IsNeedAwaitClose"/> is false.</summary>
    public static void SetNeedAwaitClose()
    {
        if (Instance is { } manager)
            manager.bNeedAwaitClose = true;
    }

    public static bool IsNeedAwaitClose() => Instance is { bNeedAwaitClose: true };

    public void ResetNeedAwaitClose() => bNeedAwaitClose = false;

    private PopupPage? Top => popupStack.TryPeek(out var page) ? page : null;

    private async Flow<PopupPage?> Open(string id, bool jumpTo, bool overlap)
    {
        if (busyFlag)
            return Reject();
        PopupPage? page;
        PopupPage? old;
        using (new Transition(this))
        {
            page = await GetOrCreate(id);
            old = Top;
            if (page is null || page == old && !page.Name.Contains(RewardPopup))
                return Reject();
            if (jumpTo && old is not null)
                popupStack.Pop();
            popupStack.Push(page);
        }
        bool isShown = Show(page);
        if (old is not null && old != page && (jumpTo || !overlap && isShown))
            Flow.Run(Hide(old));
        else if (old != page && isShown)
            old?.StepBack();
        return isShown ? page : Reject();
    }

    private async Flow Open(PopupPage page, bool jumpTo, bool overlap)
    {
        if (busyFlag || page == Top)
        {
            Reject();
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
        if (Show(page) && overlap)
            popupStack.ElementAtOrDefault(1)?.StepBack();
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
            UpdateShade();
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
        UpdateShade();
        bNeedAwaitClose = false;
    }

    /// <summary>Returns the cached page, or creates it and returns it a step later; null if that fails.</summary>
    private async Flow<PopupPage?> GetOrCreate(string id)
    {
        if (popupDic.TryGetValue(id, out var known))
        {
            known.BringToFront();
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

    /// <summary>Shows the top page. One that throws is removed, or it would block the game invisibly.</summary>
    private bool Show(PopupPage page)
    {
        UpdateShade();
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
            UpdateShade();
            return false;
        }
    }

    /// <summary>Hides a page, even if its <see cref="PopupPage.HideMe"/> throws.</summary>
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
        UpdateShade();
    }

    /// <summary>Rejects a request, and releases callers that wait for its page to close.</summary>
    private PopupPage? Reject()
    {
        Flow.Run(ReleaseWaiters());
        return null;

        async Flow ReleaseWaiters()
        {
            await Flow.Frame();
            if (!busyFlag && popupStack.Count == 0)
                bNeedAwaitClose = false;
        }
    }

    /// <summary>A scope in which a page opens or closes: other requests are dropped and the buttons are locked.</summary>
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
