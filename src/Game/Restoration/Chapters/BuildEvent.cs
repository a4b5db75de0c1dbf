using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>The story chapters on the home screen: their button, the flight of a won token, and the news of a chapter.</summary>
public sealed class BuildEvent : EventBase
{
    private readonly BuildEventDataMgr model = BuildEventDataMgr.Instance;
    private BuildEventHomeDisplayer? displayer;

    public override bool ActiveCheck()
    {
        bNeedShowFirstPopup = model.AnnouncedChapter is not null;
        return model.EventActive;
    }

    public override void ShowMe(Node parent)
    {
        displayer = new BuildEventHomeDisplayer();
        parent.Children.Add(displayer);
        displayer.InitIcon();
    }

    public override async Flow OnSceneStart(CancellationToken cancellation)
    {
        using var touchLock = TouchLock.UnlessInUse();
        if (displayer is null || !model.bNeedShowIconJump)
            return;
        await displayer.CollectFlashTween(cancellation);
        model.ResetIconJump();
    }

    public override Flow StartCallback() =>
        model.AnnouncedChapter is { } chapter ? PopupManager.ShowInTurn(() => BuildEventNewChapterPopup.Open(chapter)) : Flow.Done;

    /// <summary>The model saves itself after each change.</summary>
    public override void SaveEventData() { }
}
