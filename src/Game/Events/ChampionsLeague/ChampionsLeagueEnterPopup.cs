/*
 * Shows the gate through which an unlocked season is entered. A press on the button either reports
 * that it is too late or runs Enter, which opens the gate, has the data manager start the season
 * while it is opening, and then closes the page. ShowMe puts back what the opening changed, so the
 * page can be shown again.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Events;

/// <summary>The gate to a season, which is left only by entering.</summary>
public sealed class ChampionsLeagueEnterPopup : PopupPage
{
    private readonly ChampionsLeagueDataMgr model = ChampionsLeagueDataMgr.Instance;
    private readonly Puppet champsTop = new("champions/gate_upper");
    private readonly Puppet champsBot = new("champions/gate_lower");
    private readonly Puppet herald = ChampionsHall.Herald(FromTopLeft.OfScreen(884, 1222), 0.88f);
    private readonly Ribbon titleTop = new(Hue.Yellow, "ChampionsLeagueMainPopup_Title")
    {
        Position = FromTopLeft.OfScreen(540, 196),
        Size = new(860, 190),
    };
    private readonly Label desTop = Description("ChampionsLeagueEnterPopup_Top_Text", 408);
    private readonly Label desBot = Description("ChampionsLeagueEnterPopup_Bottom_Text", 1472);
    private bool isEntering;

    public ChampionsLeagueEnterPopup()
    {
        enterType = EnterType.None;
        // The opening gate reveals the home screen.
        Shade = 0;
        var enterButton = new TextButton(Hue.Green, "ChampionsLeagueEnterPopup_Enter_Button")
        {
            Position = FromTopLeft.OfScreen(540, 1776),
            Size = TextButton.MainSize,
            clickEvent = OnClickEnterBtn,
        };
        champsTop.Part("gate").Children.Add([ChampionsHall.Crown(FromTopLeft.OfScreen(540, 876), 0.91f), titleTop, desTop]);
        champsBot.Part("gate").Children.Add([desBot, enterButton]);
        champsBot.Part("front").Order = 1;
        champsBot.Part("front").Children.Add(herald);
        Children.Add([champsBot, champsTop]);
    }

    private Node[] Words => [titleTop, desTop, desBot];

    public override void ShowMe()
    {
        isEntering = false;
        // OpenGate fades these words to 0, so they must be made visible again here.
        foreach (var words in Words)
            words.Alpha = 1;
        foreach (var puppet in new[] { champsTop, champsBot, herald })
            puppet.Play("idle", loop: true);
        base.ShowMe();
    }

    /// <summary>Does nothing while there is a season to enter.</summary>
    public override void OnClickCloseBtn()
    {
        // During the opening the season starts and the state leaves UnLock, so the state alone
        // would let a close request through; isEntering blocks it until the page is shown anew.
        if (!isEntering && model.activityState != EChampionsLeagueState.UnLock)
            base.OnClickCloseBtn();
    }

    /// <summary>The gate grows to cover a tall screen, and the herald steps in from the edge that is cut off.</summary>
    protected override void OnResized()
    {
        // A page 1.25 times the reference height gives 1.25; a shorter one keeps 1, so the gate
        // never shrinks.
        float scale = Math.Max(1, Height / Screen.ReferenceHeight);
        champsTop.UniformScale = scale;
        champsBot.UniformScale = scale;
        // The herald hangs in the lower gate and is scaled with it. At scale 1.25 only 0.8 of the
        // width stays visible in the gate's own units, so it moves left by a tenth of the screen's
        // width and keeps its distance from the right edge. At scale 1 it doesn't move.
        herald.X = FromTopLeft.OfScreen(884, 0).X - Screen.Width / 2 * (1 - 1 / scale);
    }

    private static LightText Description(string key, float y) =>
        new(44, key, Hue.Purple)
        {
            Position = FromTopLeft.OfScreen(540, y),
            Wraps = true,
            MaxWidth = 700,
            MaxHeight = 130,
        };

    private void OnClickEnterBtn()
    {
        // The page can stay open past the limit, and StartNewChampionsLeague does not test the
        // time, so it is tested at the press. For a season ending at 10000, entry is refused from
        // 6401 on.
        if (model.IsTooLateToEnter)
            model.ShowChampOverTip();
        else
            Flow.Run(Enter());
    }

    private async Flow Enter()
    {
        isEntering = true;
        using (ButtonBase.Hold())
        {
            OpenGate();
            await Flow.Delay(0.3f);
            // Waits until the words have faded. It changes nothing unless the state is still
            // UnLock, and the page closes either way.
            model.StartNewChampionsLeague();
            await Flow.Delay(0.6f);
            await PopupManager.CloseCurrentPageAsync();
        }
        // The hold on the buttons has ended with the block above, so only the music waits these
        // two seconds.
        await Flow.Delay(2);
        AudioManager.PlayBGM("BGM_common");
    }

    private void OpenGate()
    {
        foreach (var words in Words)
            words.FadeTo(0, 0.3f);
        AudioManager.StopBGM();
        AudioManager.PlayAudio("e_jc_enter");
        Vibration.SimpleVibrate(false);
        champsTop.Play("ani_open");
        champsBot.Play("ani_open");
        herald.Play("fanfare");
    }
}
