/*
 * Shows the track over the lava and plays how the last level changed the run. ShowTrack opens the
 * page and then calls Init, which lays out the track with Arrange and starts PlayerJumpToNext if
 * there is a loss or an unshown win. ShowResult ends the show by letting a tap anywhere close the
 * page. Closing cancels the animation through Cancellation, then either settles the run at home or
 * leads to the retry popup elsewhere. The flag isPlayingSettleAni keeps model.ShowFinished to one
 * call per jump, whether the jump ends or the page is closed at home first.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The track over the lava. It shows the last level as a jump or a fall, and closing it settles a run that is over.</summary>
public sealed partial class CaveVentureMainPopup : PopupPage
{
    private readonly CaveVentureDataMgr model = CaveVentureDataMgr.Instance;
    private readonly CaveVentureTrack track = new();
    private readonly CaveVentureTopPanel panel = new() { Y = -238 };
    private readonly Node TopRectTransform = new() { Anchor = new(0.5f, 1) };
    private readonly TapHint tapToContinue = CaveVentureScenery.Hint("TapToContinue", 66);
    private readonly TapArea continueArea;
    private readonly LightText finishTipTex = new(40, null, Hue.Red)
    {
        Anchor = new(0.5f, 0),
        Y = 138,
        MaxWidth = 780,
    };
    private CancellationTokenSource Cancellation = new();
    /// <summary>
    /// The outcome given to the latest Init. Closing reads it to choose the settlement, and
    /// ShowResult to decide whether there is a text to show.
    /// </summary>
    private bool bIsWin = true;

    /// <summary>A jump has started, and the robots that make it are not drawn yet.</summary>
    private bool isPlayingSettleAni;

    public CaveVentureMainPopup()
    {
        enterType = EnterType.None;
        Fit = FullPageFit;
        continueArea = new TapArea(OnClickCloseBtn);
        // The loop variable is new on each pass, so every handler keeps its own stone.
        foreach (var stone in track.levelItem)
            stone.clickEvent = () => OnClickLevelItem(stone.levelIndex);
        track.PlayersButton.clickEvent = OnClickPlayers;
        track.boxReward.clickEvent = OnClickReward;
        guideMask.Children.Add(new TapArea(OnClickGuideMask));
        TopRectTransform.Children.Add([panel, new EventPageHeader(Hue.Purple, "CaveVentureMainPopup_Title", OnClickInfoBtn) { Y = -10 }]);
        // Later children lie on top. The area for closing comes first, beneath the stones and the
        // chest, and the mask comes last so that it darkens everything else.
        Children.Add([continueArea, track, TopRectTransform, finishTipTex, tapToContinue, guideMask]);
        Arrange(winFlag: true);
    }

    /// <summary>Shows how the last level changed the run. Call it right after the page has opened.</summary>
    public void Init(bool winFlag)
    {
        // A cancelled source stays cancelled, so the jump needs a fresh one; HideMe and
        // OnClickCloseBtn both cancel it.
        Cancellation = new();
        Arrange(winFlag);
        if (!winFlag)
        {
            AudioManager.PauseBGM();
            AudioManager.PlayAudio("e_lava_lose");
        }
        // A loss is always played. A win is played only while CurShowLevel is behind CurLevel, for
        // example 2 against 3. With both equal, a crossed track goes straight to its result, and a
        // run still going on just shows where the players stand.
        if (!winFlag || model.CurShowLevel < model.CurLevel)
            Flow.Run(PlayerJumpToNext(winFlag, Cancellation.Token));
        else if (model.HasCrossed)
            ShowResult();
        if (model.IsFirstStart && !UserDataManager.Instance.IsGuideComplete(GuideModelKey.CaveVentureGuide, 0))
            ShowGuide(0);
    }

    public override void ShowMe()
    {
        TopRectTransform.Y = -TopInset;
        base.ShowMe();
    }

    /// <summary>
    /// Leaves no trace of the page: the jump is cancelled, lifted nodes go back, the tip closes,
    /// and the music that a loss paused in Init resumes.
    /// </summary>
    public override Flow HideMe()
    {
        Cancellation.Cancel();
        ResetGuideTrans();
        PopupManager.HideTip();
        AudioManager.StopAllAudio();
        AudioManager.UnPauseBGM();
        return base.HideMe();
    }

    public override void OnClickCloseBtn()
    {
        // The page that follows a settlement could not open now.
        if (PopupManager.IsBusy)
            return;
        Cancellation.Cancel();
        if (HomeSceneUIManager.Exist)
            CloseAtHome();
        else
            Flow.Run(OfferRetry());
    }

    private static void OnClickInfoBtn() => PopupManager.Show(CaveVenturePages.Rules, overlap: true);

    /// <summary>
    /// Puts the page into its resting state, without result text, tap area or hint. The constructor
    /// uses it for a first layout, and Init repeats it with the real outcome before anything moves.
    /// </summary>
    private void Arrange(bool winFlag)
    {
        bIsWin = winFlag;
        isPlayingSettleAni = false;
        track.InitLevels();
        track.InitPlayers();
        panel.Init(winFlag);
        finishTipTex.IsActive = false;
        continueArea.IsActive = false;
        CaveVentureScenery.Collapse([tapToContinue]);
    }

    private void CloseAtHome()
    {
        // The player may close the page in the middle of a jump. The model must still hear that
        // the level was shown, and before the run is settled.
        DrawDropOuts();
        // SettleEvent(true) is called only after a win. If it returns false, there is no
        // settlement to show and the page just closes.
        if (bIsWin && model.SettleEvent(true))
        {
            PopupManager.Show(CaveVenturePages.Settlement, jumpTo: true);
            ButtonBase.PopupModuleLog("TapToClaim");
            return;
        }
        base.OnClickCloseBtn();
        if (!bIsWin)
            model.SettleEvent(false);
    }

    private async Flow OfferRetry()
    {
        model.SettleEvent(false);
        await PopupManager.ShowPopPageAsync("RetryPopup", jumpTo: true);
        // Only now, because hiding this page stops all sounds.
        AudioManager.PlayAudio("g_game_restart");
    }

    /// <summary>The last jump of a won run can't be skipped.</summary>
    private async Flow PlayerJumpToNext(bool winFlag, CancellationToken token)
    {
        bool isLastJump = winFlag && model.HasCrossed;
        // Blocks the buttons until this method ends, by whichever way, because the using
        // declaration releases the hold.
        using var hold = isLastJump ? ButtonBase.Hold() : null;
        isPlayingSettleAni = true;
        // Comes before the jump, so that the player can tap on without waiting for it. The last
        // jump of a won run gets its result only at the end.
        if (!isLastJump)
            ShowResult();
        await track.Jump(winFlag, token);
        DrawDropOuts();
        await Flow.Delay(0.5f, token);
        if (winFlag)
        {
            track.ThinOut();
            await panel.RefreshInfos(token);
        }
        await track.LastJump;
        // Other jumps already have their result, and a cancelled one belongs to a page that is
        // closing.
        if (!isLastJump || token.IsCancellationRequested)
            return;
        Particles.Play("confetti", track.boxReward);
        ShowResult();
    }

    /// <summary>
    /// Called both after the jump and on closing at home; the flag lets only the first of these
    /// calls through.
    /// </summary>
    private void DrawDropOuts()
    {
        if (!isPlayingSettleAni)
            return;
        isPlayingSettleAni = false;
        model.ShowFinished();
    }

    /// <summary>
    /// A crossed track gets its own title, larger and higher than the text after a single level:
    /// size 76 at 170 instead of 40 at 138. After a loss no text fades in, but the tap area and the
    /// hint still appear.
    /// </summary>
    private void ShowResult()
    {
        finishTipTex.Key = model.HasCrossed ? "CaveVentureMainPopup_Win_Title" : "CaveVenture_WinCongraTip";
        finishTipTex.FontSize = model.HasCrossed ? 76 : 40;
        finishTipTex.Y = model.HasCrossed ? 170 : 138;
        if (bIsWin)
            finishTipTex.FadeIn();
        continueArea.IsActive = true;
        tapToContinue.PopIn();
    }
}
