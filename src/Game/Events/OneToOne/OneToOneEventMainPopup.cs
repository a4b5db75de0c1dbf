/*
 * Runs the duel's page from the offer to the settlement, with its state taken from
 * OneToOneDataMgr. ShowMe decides whether the page shows a result, lets Arrange set up the nodes
 * for that state, and then starts the opening or the result animation. The start button runs
 * OnClickStartBtn, which draws the rival, starts the duel and switches the buttons itself, as
 * Arrange runs only from ShowMe. On a result, the close button and the continue button both end in
 * OnClickContinueBtn, which settles the duel.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The duel's page: the offer, the search for a rival, the score and the result. Closing a result settles it.</summary>
public sealed class OneToOneEventMainPopup : PopupPage
{
    private readonly OneToOneDataMgr model = OneToOneDataMgr.Instance;
    private readonly OneToOneArena arena = new();
    private readonly OneToOneScoreBoard scoreBoard = new() { Y = 480 };
    /// <summary>
    /// It has the position of the rival's avatar on the score board, so the reel turns where that
    /// avatar then appears.
    /// </summary>
    private readonly OneToOneRandomImage shuffle = new() { Position = new(OneToOneScoreBoard.SideX, 480) };
    private readonly Node top = new() { Anchor = new(0.5f, 1) };
    /// <summary>
    /// A field initializer can't use model, which is an instance field too, so this goes through
    /// Instance.
    /// </summary>
    private readonly TimeLeft time = new(OneToOneDataMgr.Instance.GetLeftTimeStr) { Y = -262, Size = new(270, 64) };
    private readonly LightText resultTitle = new(100) { Y = -280, MaxWidth = 760 };
    private readonly TextButton startBtn = MainButton("OneToOne_Start");
    private readonly TextButton playBtn = MainButton("Common_Play_Button");
    private readonly TextButton continueBtn = MainButton("Continue_Button");
    private readonly LightText explanation = new(33, "OneToOneEventMainPopup_Text")
    {
        Y = 335,
        Wraps = true,
        MaxWidth = 600,
        MaxHeight = 130,
    };

    /// <summary>It shows an ended duel, which closing it settles.</summary>
    private bool bIsSetting;

    public OneToOneEventMainPopup()
    {
        enterType = EnterType.None;
        startBtn.clickEvent = () => Flow.Run(OnClickStartBtn());
        playBtn.clickEvent = () => ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent(false);
        continueBtn.clickEvent = OnClickContinueBtn;
        arena.Chest.clickEvent = OnClickBoxBtn;
        top.Children.Add([new EventPageHeader(Hue.Red, "OneToOneEventMainPopup_Title", OnClickInfoBtn) { Y = -40 }, time, resultTitle]);
        var bottom = new Node
        {
            Anchor = new(0.5f, 0),
            Children =
            {
                new Sprite("duel/banner_blue") { Position = new(-OneToOneScoreBoard.SideX, 430) },
                new Sprite("duel/banner_red") { Position = new(OneToOneScoreBoard.SideX, 430) },
                scoreBoard,
                shuffle,
                explanation,
                startBtn,
                playBtn,
                continueBtn,
            },
        };
        Children.Add([arena, top, bottom]);
    }

    public override void ShowMe()
    {
        base.ShowMe();
        // Set before Arrange, which reads it, and only here: a duel that runs out while the page
        // is open is not treated as a result until the page is shown again.
        bIsSetting = model.IsInGame() && model.IsOver;
        Arrange();
        if (model.IsStartNewEvent)
            Flow.Run(ShowBox());
        if (model.HasStarted)
            AudioManager.PlayAudio("e_pve_enter");
        if (bIsSetting)
            Flow.Run(PlaySettlementTween(model.IsAhead));
        else
            PopupLog(model.HasStarted ? "popup_pve_start" : "popup_pve_tobegin");
    }

    public override Flow HideMe()
    {
        UserDataManager.LevelLog.popup_name = "";
        PopupManager.HideTip();
        return base.HideMe();
    }

    public override void OnClickCloseBtn()
    {
        if (bIsSetting)
            OnClickContinueBtn();
        else
            base.OnClickCloseBtn();
    }

    private static TextButton MainButton(string key) => new(Hue.Green, key) { Y = 145, Size = TextButton.MainSize };

    private static void OnClickInfoBtn() => PopupManager.Show(OneToOnePages.Rules, overlap: true);

    private void Arrange()
    {
        top.Y = -TopInset;
        arena.Show(model.HasStarted);
        // The gain is animated only while SliderChange is set. The flag is cleared right after, so
        // reopening the page shows the totals without a second animation.
        scoreBoard.Refresh(model.SliderChange ? model.WinPropNum : 0);
        model.SliderChange = false;
        shuffle.IsActive = false;
        resultTitle.IsActive = false;
        time.IsActive = !bIsSetting;
        explanation.IsActive = !bIsSetting;
        startBtn.IsActive = !model.HasStarted;
        playBtn.IsActive = model.HasStarted && !bIsSetting;
        continueBtn.IsActive = bIsSetting;
    }

    /// <summary>The opening of a duel that has just started. The first one brings the rules.</summary>
    private async Flow ShowBox()
    {
        using var hold = ButtonBase.Hold();
        // Cleared before the first wait, so that showing the page again during the animation
        // doesn't play the opening twice.
        model.IsStartNewEvent = false;
        AudioManager.PlayAudio("e_pve_start");
        await Flow.Delay(0.5f);
        AudioManager.PlayAudio("g_chest_appear");
        arena.ShowChest();
        // Despite its name, IsFirstStart is true once the rules have opened by themselves. If
        // another page covers this one, it stays false, and the rules are left for a later
        // opening.
        if (model.IsFirstStart || !IsOnTop)
            return;
        OnClickInfoBtn();
        model.IsFirstStart = true;
    }

    private async Flow PlaySettlementTween(bool hasWon)
    {
        PopupLog(hasWon ? "popup_pve_success" : "popup_pve_fail");
        if (hasWon)
        {
            AudioManager.PlayAudio("g_chest_open");
            Vibration.SimpleVibrate(false);
            arena.ShowChest();
            await Flow.Delay(0.5f);
        }
        // The page may have been closed during the half second of a win; the result's sound and
        // title must not follow then.
        if (!IsShown)
            return;
        AudioManager.PlayAudio(hasWon ? "e_pve_win" : "e_pve_lose");
        await Flow.Delay(0.5f);
        resultTitle.Key = hasWon ? "OneToOneEventMainPopup_Win_Title" : "OneToOneEventMainPopup_Lose_Title";
        resultTitle.Style = Theme.Light(hasWon ? Hue.Yellow : Hue.Red);
        resultTitle.UniformScale = 3;
        resultTitle.IsActive = true;
        _ = resultTitle.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        arena.ShowResult(hasWon);
    }

    private async Flow OnClickStartBtn()
    {
        using var touchLock = new TouchLock();
        // The rival has to be drawn first, since the reel needs the icon to stop at. The reel
        // rolls for 1.35 seconds, so the wait of 1.5 leaves the rival standing still for a moment
        // before the duel starts.
        model.MakeRobotIconAndName();
        shuffle.FadeIn(0.1f);
        shuffle.DoRandomImageAnim(model.RobotIcon);
        await Flow.Delay(1.5f);
        model.StartEvent();
        // Comes after StartEvent, so that the rival's avatar and name are in place when the reel
        // above them fades out.
        scoreBoard.Refresh();
        shuffle.FadeOut();
        await Flow.Delay(0.2f);
        _ = startBtn.PlayMotion(Motion.Shine);
        AudioManager.PlayAudio("e_pve_lightning");
        arena.ShowStart();
        await Flow.Delay(0.5f);
        startBtn.IsActive = false;
        playBtn.IsActive = true;
        await Flow.Delay(0.6f);
        await OneToOnePages.ShowStartReward(overlap: true);
    }

    private void OnClickBoxBtn() =>
        PopupManager.ShowTip(
            new()
            {
                type = CommonTipType.Reward,
                rewards = OneToOneDataMgr.Rewards,
                pos = arena.Chest.ToWorld(new(0, -110)),
                tipDir = CommonTipDir.Down,
                clickObj = arena.Chest,
            }
        );

    private void OnClickContinueBtn()
    {
        // The page that follows a settlement could not open now.
        if (PopupManager.IsBusy)
            return;
        ButtonBase.PopupModuleLog(model.IsAhead ? "claim_button" : "continue_button");
        var prize = new CommonRewardParams { type = RewardUIType.Custom, rewards = OneToOneDataMgr.Rewards };
        // Settlement stands first in the condition, so it runs for a lost duel too. Only a win for
        // which it returns true opens the reward popup; otherwise the page just closes. It closes
        // through the base method, because this class's own OnClickCloseBtn would lead back here
        // while bIsSetting is true.
        if (model.Settlement() && model.IsAhead)
            PopupManager.ShowCommonRewardPopup(prize, jumpTo: true);
        else
            base.OnClickCloseBtn();
    }
}
