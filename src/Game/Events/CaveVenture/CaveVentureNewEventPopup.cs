/*
 * Invites the player to start a run, or counts down to the next one. The layout is built once;
 * Tick then picks the button, the countdown and the text from the model's state, on every showing
 * and once a second while the page exists. The start button asks the model to start the run and,
 * if that succeeds, moves on to the gathering page.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The invitation to a run of the cave challenge, or the time until the next one.</summary>
public sealed class CaveVentureNewEventPopup : PopupPage
{
    private readonly CaveVentureDataMgr model = CaveVentureDataMgr.Instance;
    /// <summary>
    /// Goes through Instance because a field initializer can't use another instance field such as
    /// model.
    /// </summary>
    private readonly TimeLeft cdTimeTrans = new(CaveVentureDataMgr.Instance.GetLeftTimeStr) { Y = -336, Size = new(270, 64) };
    private readonly TextButton startBtn = new(Hue.Green, "OneToOne_Start") { Size = TextButton.MainSize };
    /// <summary>
    /// Shares its place with startBtn, and Tick keeps exactly one of the two active. This one takes
    /// no touches, so a run can't be started from it during the wait.
    /// </summary>
    private readonly TextButton startGreyBtn = new(Hue.Grey, "OneToOne_Start") { Size = TextButton.MainSize, IsTouchable = false };
    private readonly LightText desTipTex = new(50, null, Hue.Purple)
    {
        Wraps = true,
        MaxWidth = 780,
        MaxHeight = 190,
    };

    public CaveVentureNewEventPopup()
    {
        startBtn.clickEvent = OnClickPlayBtn;
        Children.Add(
            new PopupPanel("CaveVentureMainPopup_Title", Hue.Purple)
            {
                Y = -30,
                Body = { Picture = "ui/panel_cave" },
                Rows =
                {
                    Picture(),
                    new Node { Size = new(800, 230), Children = { desTipTex } },
                    new Node
                    {
                        Size = new(800, 230),
                        Children =
                        {
                            new Sprite("cave/crystals_teal") { Position = new(-405, -90) }.FitInto(170),
                            new Sprite("cave/crystals_pink") { Position = new(405, -90) }.FitInto(170),
                            startBtn,
                            startGreyBtn,
                        },
                    },
                },
            }
        );
        this.EverySecond(Tick);
    }

    public override void ShowMe()
    {
        base.ShowMe();
        // Refreshes at once, so that the page doesn't depend on the timer's next tick for its
        // button and text.
        Tick();
        model.PopupStart();
    }

    /// <summary>The wait can end while the page is open.</summary>
    private void Tick()
    {
        // Only Readying counts as waiting. Every other state shows the green button, and
        // StartEvent decides whether a tap on it has any effect.
        bool isWaiting = model.GetCaveVentureState() == CaveVentureState.Readying;
        cdTimeTrans.IsActive = isWaiting;
        startGreyBtn.IsActive = isWaiting;
        startBtn.IsActive = !isWaiting;
        // The first match wins, so a player with an OpenCount of 0 gets the first text even during
        // a wait. With an OpenCount of 2 after a won run, the wait shows
        // CaveVenture_WinNextEventTip, and its end switches the text to CaveVenture_StartTipOther.
        desTipTex.Key =
            model.OpenCount == 0 ? "CaveVenture_StartTipFirst"
            : !isWaiting ? "CaveVenture_StartTipOther"
            : model.LastWinState ? "CaveVenture_WinNextEventTip"
            : "CaveVenture_NextEventTip";
    }

    private void OnClickPlayBtn()
    {
        // When StartEvent returns false, the page stays open as it is.
        if (model.StartEvent())
            PopupManager.Show(CaveVenturePages.Gathering, jumpTo: true);
    }

    /// <summary>The picture reaches up behind the title.</summary>
    private Node Picture() =>
        new()
        {
            Size = new(800, 662),
            Children =
            {
                new Sprite("cave/invitation") { Y = 53 },
                CaveVentureScenery.Chest(new(89, 33), 170),
                CaveVentureScenery.Embers(new(120, -180), 0.5f),
                CaveVentureScenery.Miner(new(-250, -250), 430, "idle"),
                new Sprite("ui/progress_fill_gold") { Y = -332, Size = new(880, 22) },
                cdTimeTrans,
            },
        };
}
