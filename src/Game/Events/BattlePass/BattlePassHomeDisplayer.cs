/*
 * Draws the home button of the pass and animates keys from the last won level into it. InitUI must
 * run first: it stores the stage before and after the win, and shows the earlier one if the flight
 * is still pending. ShowCollectKey then flies the keys, and TweenIconSlider moves the ring from
 * the earlier stage to the current one, first for tiers and then for the bank. Claims made
 * elsewhere redraw the button through claimRewardEvent.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Events;

/// <summary>The season pass's home button: the time left, a ring for the tier in progress, and the number of waiting rewards.</summary>
public sealed class BattlePassHomeDisplayer : EventButton
{
    // The ring is open at the bottom.
    private const float EmptyFill = 0.15f;
    private const float FullFill = 0.85f;

    private readonly BattlePassDataMgr model = BattlePassDataMgr.Instance;
    private readonly Sprite progressFg = new("pass/ring_fill") { Rotation = 180, FillKind = FillKind.Radial };
    private StageInfo lastStageInfo;
    private StageInfo curStageInfo;

    public BattlePassHomeDisplayer()
        : base("events/event_pass")
    {
        Icon.FitInto(112);
        Children.Insert(Icon.Index, new Sprite("pass/ring_track") { Children = { progressFg } });
        IgnoresLock = true;
        clickEvent = OpenTrack;
        WhileShown(() => model.claimRewardEvent += RefreshUI, () => model.claimRewardEvent -= RefreshUI);
        this.EverySecond(() => PlateText.Text = model.GetLeftTimeStr());
    }

    /// <summary>Shows the current state, or the one before the last won level while its keys have yet to fly in.</summary>
    public void InitUI()
    {
        curStageInfo = model.CurrentStage;
        // Subtracting the last win gives the stage before it: with 25 keys in total and 3 just
        // won, the ring starts at the stage for 22.
        lastStageInfo = model.bNeedShowIconJump ? model.GetStageInfoByTotalKey(model.TotalKeyCount - model.LastWinPropNum) : curStageInfo;
        Show(lastStageInfo);
    }

    public Flow ShowCollectKey(CancellationToken cancellation)
    {
        // The punch grows with the keys but is capped at ten: 1 key gives 1.0, 5 give 1.8, and 10
        // or a boosted 100 give 2.8.
        this.PunchScale(0.1f, Math.Clamp(model.LastWinPropNum, 1, 10) * 0.2f + 0.8f, 8).Delay(1);
        return FlyTokens("events/token_key", model.LastWinPropNum, cancellation);
    }

    /// <summary>Fills the ring with the keys of the last won level.</summary>
    public async Flow TweenIconSlider(CancellationToken cancellation)
    {
        // One win can finish the last tier and reach the bank, so both parts may run, in this
        // order.
        if (!lastStageInfo.isCompleteAllNormal)
            await TweenTier(cancellation);
        if (curStageInfo.isCompleteAllNormal)
            await TweenBank(cancellation);
    }

    protected override void OnHidden() => Vibration.Cancel();

    private static void OpenTrack()
    {
        if (TimeCheck())
            PopupManager.Show(BattlePassPages.Track);
    }

    /// <summary>
    /// Maps progress onto the visible arc: 3 of 10 gives 0.15 + 0.7 * 3 / 10 = 0.36. A target of
    /// zero leaves the ring empty instead of dividing by it.
    /// </summary>
    private static float FillOf(StageInfo stage) =>
        EmptyFill + (stage.Target > 0 ? (FullFill - EmptyFill) * stage.leftProgress / stage.Target : 0);

    private async Flow TweenTier(CancellationToken cancellation)
    {
        bool isPassed = lastStageInfo.curIndex < curStageInfo.curIndex;
        // However many tiers the win passed, the ring fills once and stays full until the next
        // redraw.
        await FillTo(isPassed ? FullFill : FillOf(curStageInfo));
        if (!isPassed || cancellation.IsCancellationRequested)
            return;
        AudioManager.PlayAudio("e_pass_homeFinish");
        Vibration.SimpleVibrate(false);
        RefreshRedDot();
        ShowReady(true);
    }

    private async Flow TweenBank(CancellationToken cancellation)
    {
        int steps = model.GetBattlePassBonusBankConfig().Steps;
        // Runs once per bank step touched. From step 1 to step 3 of 5, steps 1 and 2 fill the ring
        // and empty it again, then step 3 stops at the partial fill and returns. A bank without
        // steps skips the loop.
        for (int step = lastStageInfo.bonusBankCompleteIndex; step < steps && !cancellation.IsCancellationRequested; step++)
        {
            bool isInProgress = step >= curStageInfo.bonusBankCompleteIndex;
            await FillTo(isInProgress ? FillOf(curStageInfo) : FullFill);
            if (isInProgress || cancellation.IsCancellationRequested)
                return;
            AudioManager.PlayAudio("e_pass_finish");
            await Flow.Frame(2);
            progressFg.FillAmount = EmptyFill;
        }
    }

    private Tween FillTo(float fill) => progressFg.TweenValue(progressFg.FillAmount, fill, 0.5f, value => progressFg.FillAmount = value);

    private void RefreshUI()
    {
        curStageInfo = model.CurrentStage;
        Show(curStageInfo);
    }

    private void Show(StageInfo stage)
    {
        progressFg.FillAmount = FillOf(stage);
        ShowReady(false);
        RefreshRedDot();
    }

    private void RefreshRedDot() => Badge.Number = model.GetCanClaimRewardNum();
}
