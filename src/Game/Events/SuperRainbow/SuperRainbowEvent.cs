/*
 * Connects the super rainbow's model with the home screen. ShowMe makes the button, and without it
 * OnSceneStart and ShowIconGuide return early. OnSceneStart plays the flight of a counted win and
 * then, if it is due, the presentation. What is due is kept in the model's flags, not here.
 */
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The super rainbow on the home screen: its button, the flight of a counted win, and its presentation after the tenth.</summary>
public sealed class SuperRainbowEvent : EventBase
{
    private readonly SuperRainbowDataMgr model = SuperRainbowDataMgr.Instance;
    private SuperRainbowHomeDisplayer? displayer;

    public override bool ActiveCheck()
    {
        bNeedShowFirstPopup = model.needShowIconUnlock;
        return model.activityState != ESuperRainbowState.Locked;
    }

    public override void ShowMe(Node parent)
    {
        displayer = new SuperRainbowHomeDisplayer();
        parent.Children.Add(displayer);
        displayer.RefreshData();
    }

    public override async Flow OnSceneStart(CancellationToken cancellation)
    {
        if (displayer is null || !model.needShowIconJump)
            return;
        using var touchLock = TouchLock.UnlessInUse();
        HomeSceneUIManager.DisablePageSlider();
        try
        {
            await displayer.CollectFlashTween(cancellation);
            if (model.needShowUnlockSuperRainbow && !cancellation.IsCancellationRequested)
                await displayer.ShowUnlockTween();
        }
        finally
        {
            // Stands in a finally so that the page slider also comes back when an animation
            // throws.
            HomeSceneUIManager.EnablePageSlider();
        }
    }

    public override bool ShowIconGuide()
    {
        // Comparing with true treats a missing manager like a refused tutorial: the model's flag
        // stays set, and the tutorial remains due.
        if (displayer is null || GuideManager.Instance?.ShowGuide(GuideModelKey.SuperRainbowIconGuide, 0, displayer) != true)
            return false;
        model.ShowIconGuide();
        return true;
    }

    /// <summary>The model saves itself.</summary>
    public override void SaveEventData() { }
}
