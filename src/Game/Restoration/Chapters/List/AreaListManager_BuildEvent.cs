using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>The bookcase of all chapters: an empty shelf, a book for each chapter, and one for the chapter to come.</summary>
public sealed class AreaListManager_BuildEvent : AreaListManager
{
    private const float RevealSeconds = 1.13f;
    private const float ScrollSeconds = 0.5f;
    private const float UnlockSeconds = 1;

    private readonly BuildEventDataMgr model = BuildEventDataMgr.Instance;
    private readonly IChapterPage pageManager;

    /// <summary>False while the completion animation runs.</summary>
    private bool unlockFlag = true;

    public AreaListManager_BuildEvent(IChapterPage pageManager, string title = "BuildEventPopup_Title")
        : base(BareShelves(), title, ScrollDirection.Down)
    {
        this.pageManager = pageManager;
        mLoopListView.EstimatedItemLength = ChapterShelf.RowHeight;
        Fill = Vector2.Zero;
    }

    public Scroll scrollRect => mLoopListView;
    public bool buildCompleteFlag => model.HasEnded;

    public override void InitScrollView() =>
        mLoopListView.Init(model.EventData.maxSceneID + 3, index => OnGetItemByIndex(mLoopListView, index));

    public async Flow PlayWithButtonsLocked()
    {
        using var hold = ButtonBase.Hold();
        await AnimationTest();
    }

    /// <summary>The completion animation: reveals the chapter just finished, and unlocks the next one.</summary>
    public async Flow AnimationTest()
    {
        // The empty shelf is item 0, so this is the item of the chapter before the current one.
        int finished = model.EventData.sceneID;
        if (buildCompleteFlag)
        {
            UpdateCurrent();
            JumpTo(finished + 1);
            return;
        }
        pageManager.SlideLock();
        InputBlockCount++;
        unlockFlag = finished == 0;
        UpdateCurrent();
        JumpTo(finished);
        if (mLoopListView.VisibleItem(finished) is AreaDisplayer_BuildEvent done)
        {
            await done.BuildFinish(RevealSeconds);
            if (mLoopListView.VisibleItem(finished + 1) is AreaDisplayer_BuildEvent next)
            {
                await TweenToIndex(finished + 1);
                await next.Unlock(UnlockSeconds);
            }
        }
        unlockFlag = true;
        InputBlockCount--;
        pageManager.SlideUnlock();
    }

    /// <summary>Scrolls an item that is in view to the middle.</summary>
    public Flow TweenToIndex(int index) =>
        mLoopListView.VisibleItem(index) is { } item ? mLoopListView.ScrollTo(item, ScrollSeconds) : Flow.Done;

    public void Reset_Test() => (pageManager as BuildEventPageManager)?.SwitchToBuildTest();

    protected override Node? OnGetItemByIndex(ListView listView, int index)
    {
        if (index < 0 || index >= listView.Count)
            return null;
        if (index == 0)
            return listView.GetOrCreateItem("Area_BuildEvent_Empty", () => new ChapterShelf { Row = 0 });
        if (index == listView.Count - 1)
        {
            var last = listView.GetOrCreateItem("Area_BuildEvent_TBC", () => new AreaDisplayer_BuildEvent_TBC());
            last.UpdateDisplay(index);
            return last;
        }
        var item = listView.GetOrCreateItem("Area_BuildEvent", () => new AreaDisplayer_BuildEvent());
        item.UpdateDisplay(index, unlockFlag, buildCompleteFlag);
        item.StartButtonAction = pageManager.SwitchToBuild;
        return item;
    }

    /// <summary>What shows when the list is dragged beyond its ends.</summary>
    private static Column BareShelves() =>
        new() { Spacing = 0, Children = { Enumerable.Range(0, 5).Select(row => new ChapterShelf { Row = row }) } };
}
