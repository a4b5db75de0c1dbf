/*
 * Shows either the duel's offer or its score, depending on the state of the shared duel model.
 * ShowMe makes that choice each time it is called, while a timer only recolours the start button.
 * A tap on the button opens the arena popup, starts the duel and then hands over the start gift.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The duel's strip below the level start popup: the offer with a start button, or the score.</summary>
public sealed class OneToOneEventBottomCom : EventStrip
{
    private readonly OneToOneDataMgr model = OneToOneDataMgr.Instance;
    private readonly OneToOneScoreBoard running = new() { Y = 6, UniformScale = 0.85f };
    private readonly TextButton startBtn = new(Hue.Green, "OneToOne_Start") { X = 290, Size = new(320, 136) };
    private readonly Node notStarted = new();

    public OneToOneEventBottomCom()
        : base("ui/panel_navy", Hue.Red, "OneToOneEventMainPopup_Title", OneToOneDataMgr.Instance.GetLeftTimeStr)
    {
        startBtn.clickEvent = () => Flow.Run(OnClickStartBtn());
        notStarted.Children.Add([
            OneToOneScoreBoard.UnknownRival(-365),
            new LightText(46, "OneToOne_Strip_Text")
            {
                X = -76,
                Wraps = true,
                MaxWidth = 360,
                MaxHeight = 170,
            },
            startBtn,
        ]);
        Content.Children.Add([notStarted, running]);
        // The offer can run out while the strip is visible; the button then turns grey but still
        // answers a tap with a message.
        this.EverySecond(() => startBtn.Hue = model.IsInGame() ? Hue.Green : Hue.Grey);
    }

    public void ShowMe()
    {
        IsActive = true;
        // Only an offer that is still open shows the button; every other state shows the score.
        notStarted.IsActive = model.IsInGame() && !model.HasStarted;
        running.IsActive = !notStarted.IsActive;
        running.Refresh();
    }

    private async Flow OnClickStartBtn()
    {
        if (!model.IsInGame())
        {
            PopupManager.PopupText(LocalizationUtil.GetTextTableString("OneToOne_WaitStart"));
            return;
        }
        using var touchLock = new TouchLock();
        if (await PopupManager.ShowPopPageAsync(OneToOnePages.Arena, jumpTo: true) is null)
            return;
        // The rival must be drawn before the start, because drawing does nothing once the duel has
        // started. Both wait for the popup, so if it fails to open, the day's duel isn't used up.
        model.MakeRobotIconAndName();
        model.StartEvent();
        await Flow.Frame();
        await OneToOnePages.ShowStartReward(overlap: false);
    }
}
