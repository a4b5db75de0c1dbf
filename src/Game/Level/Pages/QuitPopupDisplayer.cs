/*
 * Asks for confirmation before a level is given up. ShowMe resets the popup to its first phase,
 * which shows the life at stake. The leave button runs CloseCheck, which either moves on to the
 * second phase, with the other losses, or closes the page and reports the level as failed. The
 * stay button only closes the popup.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Confirms quitting the level, with a second step if more than a life would be lost.</summary>
public sealed class QuitPopupDisplayer : PopupPage
{
    private readonly PopupPanel panel = new();
    private readonly Column phase1Root;
    private readonly Sprite heart = new();
    private readonly Heading price = new("QuitPopup_Text", 46);
    private readonly ReviveRatainCom phase2Root = new();
    private readonly PeekingDog dog;
    /// <summary>
    /// Set once leaving has begun, so that further clicks during the closing animation don't report
    /// the failure twice. ShowMe clears it for the next use.
    /// </summary>
    private bool isLeaving;

    public QuitPopupDisplayer()
    {
        popup_name = "popup_quitlevel";
        phase1Root = new Column { Spacing = 20, Children = { heart, price } };
        panel.Rows.Add([
            new Node(),
            phase1Root,
            phase2Root,
            new Node(),
            new TextButton(Hue.Green, "QuitPopup_Stay_Button")
            {
                Size = new(800, 164),
                popup_module_name = "stay",
                clickEvent = OnClickCloseBtn,
            },
            new TextButton(Hue.Blue, "QuitPopup_Leave_Button")
            {
                Size = new(800, 130),
                popup_module_name = "leave",
                clickEvent = () => Flow.Run(CloseCheck()),
            },
        ]);
        dog = new PeekingDog(panel);
        Children.Add(panel);
    }

    public static bool NeedShowRetain() => ReviveRatainCom.NeedShowRetain();

    public override void ShowMe()
    {
        isLeaving = false;
        phase2Root.UpdateDisplayer();
        // With unlimited lives quitting costs none, so the price text disappears and the heart
        // picture changes; the picture below depends on this value.
        price.IsActive = !UserDataManager.InfiniteLife;
        heart.Picture = price.IsActive ? "ui/heart" : "ui/heart_unlimited";
        heart.FitInto(170);
        panel.Ribbon.Title.Key = ChampionsLeagueDataMgr.Instance.BIsInChampionState() ? "QuitRound_Title" : "Quit_Title";
        ShowPhase(isSecond: false);
        base.ShowMe();
    }

    public override async Flow HideMe()
    {
        UserDataManager.LevelLog.popup_name = "";
        await base.HideMe();
    }

    /// <summary>Quits, or first shows what else would be lost.</summary>
    public async Flow CloseCheck()
    {
        if (isLeaving)
            return;
        // The second phase being visible means that the player has already seen the losses, so the
        // next click on leave falls through and quits.
        if (NeedShowRetain() && !phase2Root.IsActive)
        {
            PopupLog("popup_quitlevel2");
            AudioManager.PlayAudio("g_game_fail2");
            // Held until the method returns, which is after the animation has ended.
            using var hold = ButtonBase.Hold();
            ShowPhase(isSecond: true);
            await phase2Root.ShowRationAnim();
            return;
        }
        isLeaving = true;
        // The page closes completely before the failure is reported, so what follows the failure
        // doesn't start under this popup.
        await PopupManager.CloseCurrentPageAsync();
        MainGameUIManager.OnLevelFailed(quitEvent: true);
    }

    private void ShowPhase(bool isSecond)
    {
        phase1Root.IsActive = !isSecond;
        phase2Root.IsActive = isSecond;
        dog.SetMood(isSecond ? "sad" : "worried");
    }
}
