/*
 * Connects the collect event's model to the home screen. ActiveCheck lets the model start or
 * replace a run, ShowMe builds the bar and then credits the last win, and OnSceneStart animates
 * the difference and walks through the reached boxes. The model holds the position on the trail
 * and does the paying, while this class decides when a box is passed, presented or claimed. A new
 * run swaps the bar through the model's change event.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The collect event on the home screen: its bar, the flight of won pieces, and the boxes that they reach.</summary>
public sealed class CollectEvent : EventBase
{
    private readonly CollectDataMgr model = CollectDataMgr.Instance;
    private CollectEventHomeDisplayer? displayer;

    public CollectEvent()
    {
        model.EnterHome();
        WhileShown(() => model.onCollectEventChange += ReplaceDisplayer, () => model.onCollectEventChange -= ReplaceDisplayer);
    }

    public override bool ActiveCheck()
    {
        bool isActive = model.ActiveCheck();
        // Read after the model's check, because that check may itself start a run and set the
        // flag.
        bNeedShowFirstPopup = model.BNeedShowFirstPopup;
        return isActive;
    }

    /// <summary>The bar shows the state before the credit, until <see cref="OnSceneStart"/> animates the gain.</summary>
    public override void ShowMe(Node parent)
    {
        AddDisplayer(parent);
        // Crediting raises the progress that the bar reads, so it has to follow AddDisplayer, or
        // the bar would open at the final value with no gain left to animate.
        model.CreditWin();
    }

    public override async Flow OnSceneStart(CancellationToken cancellation)
    {
        if (displayer is not { } bar)
            return;
        // The model has already paid these rewards when it closed the ended run, so they are only
        // shown here.
        if (model.TakeUnshownRewards() is { Length: > 0 } owed)
        {
            await ShowRewards(owed);
            await HomeSceneUIManager.ShowWaitingPacks();
        }
        if (model.WinPropNum < 1 && !model.HasReachedBox)
            return;
        using var touchLock = new TouchLock();
        HomeSceneUIManager.DisablePageSlider();
        try
        {
            await WalkTrail(bar);
        }
        finally
        {
            HomeSceneUIManager.EnablePageSlider();
        }
    }

    public override Flow StartCallback()
    {
        if (!model.BNeedShowFirstPopup)
            return Flow.Done;
        model.BNeedShowFirstPopup = false;
        bNeedShowFirstPopup = false;
        return PopupManager.ShowInTurn(CollectPages.Invitation);
    }

    public override void SaveEventData() => model.SaveEventData();

    private static Flow ShowRewards(CommonReward[] rewards) =>
        PopupManager.ShowInTurn(() => PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.Custom, rewards = rewards }));

    /// <summary>Dims the home screen for a moment while the won pieces fly to the bar.</summary>
    private static async Flow CollectHatTween(CollectEventHomeDisplayer bar)
    {
        // The mask lies one order below the lifted bar, which stays bright while the rest is
        // dimmed.
        var maskObj = new Sprite("")
        {
            Fill = Vector2.Zero,
            Layer = Engine.Layer.PopupUICanvas,
            Order = CollectEventHomeDisplayer.LiftedOrder - 1,
            Tint = Theme.DarkNavy.WithAlpha(0.6f),
            Alpha = 0,
        };
        HomeSceneUIManager.Instance!.Children.Add(maskObj);
        // Runs beside the flight for 0.25 + 0.3 + 0.25 = 0.8 seconds, as it is not awaited.
        _ = new Sequence(maskObj).Append(maskObj.FadeTo(1, 0.25f)).Wait(0.3f).Append(maskObj.FadeTo(0, 0.25f));
        await bar.CollectTween(maskObj.WorldPosition);
        maskObj.Destroy();
    }

    private async Flow WalkTrail(CollectEventHomeDisplayer bar)
    {
        bar.IsLifted = true;
        if (model.WinPropNum > 0)
            await CollectHatTween(bar);
        // Decided once, before the loop, because each passed box changes the answer. With boxes of
        // 20, 30, 40 and 50 pieces and 55 collected, 55 reaches 20 + 30 and makes a batch. After
        // the first box 35 are left, short of 30 + 40, yet the second box still belongs to the
        // batch.
        bool isBatch = model.HasReachedBatch;
        while (model.HasReachedBox)
        {
            // Logged before the box is passed, since passing moves the index on.
            CollectAnalytics.BoxReached(model.eventData, model.NextRewardIndex);
            await (isBatch ? PassBoxOfBatch(bar) : PresentBox(bar));
        }
        bar.IsLifted = false;
        if (!model.FinishFlag)
            await bar.ProgressTween(model.DisplayProgress, model.NextTargetNum);
        // The boxes of a batch are passed without payment in the loop and paid here in one claim.
        // If the game closes before that, they are still unpaid and are presented again.
        if (isBatch)
            await ShowRewards(model.ClaimPassedBoxes());
        await HomeSceneUIManager.ShowWaitingPacks();
        // Does nothing until the last box has been paid. Then it starts the next run, whose change
        // event replaces the bar, so nothing after it may use the old one.
        model.CompleteRun();
    }

    private async Flow PassBoxOfBatch(CollectEventHomeDisplayer bar)
    {
        await bar.ProgressTweenOther(model.NextTargetNum, model.NextTargetNum);
        model.PassBox();
        if (!model.FinishFlag)
            await bar.DoChangeTargetReward();
    }

    /// <summary>Input stays locked until the model has moved on, so that the player's click finds the box due.</summary>
    private async Flow PresentBox(CollectEventHomeDisplayer bar)
    {
        await bar.ProgressTween(model.NextTargetNum, model.NextTargetNum);
        model.PassBox();
        await TouchLock.SuspendDuring(bar.WaitForClaim);
    }

    private void AddDisplayer(Node parent)
    {
        // The position has to be set before the bar is filled, because progress and target are
        // both counted from the current box.
        model.GoToFirstUnpaidBox();
        displayer = new CollectEventHomeDisplayer();
        parent.Children.Insert(0, displayer);
        displayer.UpdateDisplay(model.DisplayProgress, model.NextTargetNum);
    }

    private void ReplaceDisplayer(int targetIndex)
    {
        if (displayer is not { Parent: { } parent })
            return;
        displayer.Destroy();
        AddDisplayer(parent);
    }
}
