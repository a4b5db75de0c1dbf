/*
 * Shows the progress towards the super rainbow and leads on to play or to the rules. The
 * constructor builds the nodes once, and ShowMe fills them from the model: one number, the missing
 * wins, decides the tip and whether the rainbow turns. The play button hands over to
 * ChampionsLeagueDataMgr, and the header's info button opens the rules page.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>Shows the counted wins, and how many the super rainbow still needs.</summary>
public sealed class SuperRainbowMainPopup : PopupPage
{
    private readonly SuperRainbowDataMgr model = SuperRainbowDataMgr.Instance;
    private readonly EventPageHeader header = new(Hue.Purple, "SuperRainbowMainPopup_Title", () => Flow.Run(OnClickInfoBtn()));
    private readonly Sprite rainbow = new Sprite("powerups/superrainbow") { Position = FromTopLeft.OfScreen(540, 638) }
        .FitInto(480)
        .Floating();
    private readonly SuperRainbowBar bar = new() { Position = new(-50, 45) };
    private readonly Heading tipDes = new(null, 44)
    {
        Y = -62,
        MaxWidth = 880,
        MaxHeight = 104,
    };
    /// <summary>
    /// Holds the endless turning so that ShowMe can stop it; null while wins are still missing.
    /// </summary>
    private Tween? turning;

    public SuperRainbowMainPopup() =>
        Children.Add([
            new Backdrop("rainbow/sky_back")
            {
                Children =
                {
                    new Rays(14, 520, Color.White.WithAlpha(0.4f)) { Position = FromTopLeft.OfScreen(540, 630) },
                    rainbow,
                    new Particles("twinkle") { Position = FromTopLeft.OfScreen(540, 630), UniformScale = 4 },
                    Wizard(),
                },
            },
            new Sprite("ui/panel_hard")
            {
                Anchor = new(0.5f, 0),
                Y = 430,
                Size = new(1000, 310),
                Children = { bar, tipDes },
            },
            new TextButton(Hue.Green, "Common_Play_Button")
            {
                Anchor = new(0.5f, 0),
                Y = 145,
                Size = TextButton.MainSize,
                clickEvent = OnClickPlayBtn,
            },
            header,
        ]);

    public override void ShowMe()
    {
        // Comes before the rest, so that it can't end the tutorial which this method itself starts
        // at its end.
        GuideManager.Instance?.OverGuide(true);
        // With 7 shown wins 3 are missing and the tip names that number; with 10 none are, and the
        // other tip needs no number. The shown count is used so that the page agrees with the home
        // button, which may not have animated the latest win yet.
        int missing = SuperRainbowDataMgr.WinsNeeded - model.CurShowCount;
        bar.Wins = model.CurShowCount;
        if (missing > 0)
            tipDes.SetKey("SuperDiscoBall_BeatLevelTip", missing);
        else
            tipDes.SetKey("SuperDiscoBall_Active1");
        // If the page is shown again, a loop left running would turn the rainbow alongside the new
        // one, so it is killed and the angle set back first.
        turning?.Kill();
        rainbow.Rotation = 0;
        turning = missing > 0 ? null : rainbow.RotateTo(-360, 12).Ease(Ease.Linear).Loop();
        base.ShowMe();
        if (model.activityState != ESuperRainbowState.Locked)
            GuideManager.Instance?.ShowGuide(GuideModelKey.SuperRainbowGuide2, 0, header.Info);
    }

    /// <summary>He keeps clear of the edge that a tall screen crops.</summary>
    private static Node Wizard() =>
        new Node
        {
            X = Math.Max(0, Stage.Current.Screen.Size.Y - Screen.ReferenceHeight) / 4,
            Children =
            {
                new Sprite("fx/cloud_seat") { Position = FromTopLeft.OfScreen(185, 1228) }.FitInto(340),
                new Sprite("character/helper_wizard") { Position = FromTopLeft.OfScreen(185, 1020) }
                    .FitInto(370, 420)
                    .Breathing(new(180, 392)),
            },
        }.Floating(10, 2.1f);

    /// <summary>
    /// OverGuide runs only once the awaited call for the rules page has completed.
    /// </summary>
    private static async Flow OnClickInfoBtn()
    {
        await PopupManager.ShowPopPageAsync(SuperRainbowPages.Rules);
        GuideManager.Instance?.OverGuide(true);
    }

    private static void OnClickPlayBtn() => ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent(true);
}
