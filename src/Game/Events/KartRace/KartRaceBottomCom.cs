/*
 * Switches between two layouts that are both built up front: an invitation with a start button,
 * and a row of ranked cards beside a mascot. ShowMe picks one by the model's CanStart and fills
 * the cards only when a race can't be started, so it must be called again after the state changes.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The race's strip below the start popup: a start button, or during a race the five places.</summary>
public sealed class KartRaceBottomCom : EventStrip
{
    private readonly KartRaceDataMgr model = KartRaceDataMgr.Instance;
    /// <summary>
    /// Columns run from -2 to 2, which puts the five cards at x -374, -187, 0, 187 and 374. Another
    /// RobotCount would leave the row off centre.
    /// </summary>
    private readonly KartRaceBottomItem[] items =
    [
        .. Enumerable.Range(-2, KartRaceRecord.RobotCount + 1).Select(column => new KartRaceBottomItem { X = column * 187 }),
    ];
    private readonly Node unStartRoot = new()
    {
        Children =
        {
            KartRaceScenery.FrontKart("race/kart_dog", new(-258, 62), 410),
            new LightText(46, "KartRace_Strip_Text")
            {
                Position = new(200, 102),
                Wraps = true,
                MaxWidth = 420,
                MaxHeight = 124,
            },
            new TextButton(Hue.Yellow, "OneToOne_Start")
            {
                Position = new(200, -44),
                Size = new(380, 132),
                clickEvent = OnClickStartBtn,
            },
        },
    };
    private readonly Node inGameRoot = new();

    /// <summary>
    /// Passes the method itself, not its text, so the base can ask for the time left again.
    /// </summary>
    public KartRaceBottomCom()
        : base("ui/strip_race", Hue.Red, "KartRaceMainPopup_Title", KartRaceDataMgr.Instance.GetLeftTimeStr)
    {
        Y = 24;
        var mascot = new Puppet("race/kart") { Position = new(-380, 245) }.Idling("ani_idle");
        inGameRoot.Children.Add([mascot, .. items]);
        Content.Children.Add([unStartRoot, inGameRoot]);
    }

    public void ShowMe()
    {
        IsActive = true;
        unStartRoot.IsActive = model.CanStart;
        inGameRoot.IsActive = !model.CanStart;
        Title.IsActive = !model.CanStart;
        Time.IsActive = !model.CanStart;
        if (!model.CanStart)
            RefreshData();
    }

    private static void OnClickStartBtn() => Flow.Run(KartRacePages.StartRace(jumpTo: false));

    private void RefreshData()
    {
        // Also raises onActivityStateRefresh, so the model's listeners are notified too.
        model.RefreshSort();
        // Pairs cards with entries in ranking order and stops at the shorter of the two.
        foreach (var (item, entry) in items.Zip(model.GetRanking()))
            item.UpdateDisplay(entry);
    }
}
