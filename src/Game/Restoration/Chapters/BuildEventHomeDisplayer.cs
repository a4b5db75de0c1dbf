using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;

namespace Gemvault.Restoration;

/// <summary>The home button that leads to the story page. Its red dot shows while a dialogue or a payable stage waits.</summary>
public sealed class BuildEventHomeDisplayer : EventButton
{
    /// <summary>Left of and below the button, which stands in the screen's upper right.</summary>
    private static readonly Vector2 TokenStart = new(-200, -600);

    private readonly BuildEventDataMgr model = BuildEventDataMgr.Instance;

    public BuildEventHomeDisplayer()
        : base("events/event_story")
    {
        PlateText.Key = "Home_Story_Tab";
        clickEvent = () => HomeSceneUIManager.Instance?.Tabs.SetPageButton(PageManager.StoryPage);
    }

    public void InitIcon()
    {
        model.UpdateIcon = OnRefreshState;
        OnRefreshState();
    }

    public void OnRefreshState()
    {
        bool owesDialog = model.EventData.activeDialog != BuildScene2SaveData.None;
        RedDot.IsActive = !model.BuildEventComplete && (owesDialog || model.ShowRedDot);
        Stage.Current.Log.Info("RefreshState------------------------");
    }

    public async Flow CollectFlashTween(CancellationToken cancellation)
    {
        AudioManager.PlayAudio("e_prop_appear");
        _ = this.PunchScale(0.1f, 1, 8).Delay(1);
        var flight = FlyToken(ChapterPages.Token, TokenStart + 50 * Stage!.VisualRandom.InCircle(), 0, cancellation);
        await Flow.Delay(0.2f);
        if (cancellation.IsCancellationRequested)
            return;
        await flight;
        OnRefreshState();
    }

    public void DebugReset() => model.ReInitialize_Test();

    protected override void OnDestroyed()
    {
        if (model.UpdateIcon == OnRefreshState)
            model.UpdateIcon = null;
    }
}
