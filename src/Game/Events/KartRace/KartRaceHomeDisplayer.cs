/*
 * Shows the race on the home button. State and place come from the model's LastStateData and are
 * redrawn on onActivityStateRefresh, while the time and the red dot are polled every second. A won
 * flag first flies in, and only then is the model asked to refresh the place.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The race's home button: the time left, the player's place, and the waiting prize.</summary>
public sealed class KartRaceHomeDisplayer : EventButton
{
    private readonly KartRaceDataMgr model = KartRaceDataMgr.Instance;

    public KartRaceHomeDisplayer()
        : base("events/event_race")
    {
        IgnoresLock = true;
        clickEvent = OpenRace;
        WhileShown(() => model.onActivityStateRefresh += OnRefreshState, () => model.onActivityStateRefresh -= OnRefreshState);
        this.EverySecond(RefreshTime);
        this.EverySecond(RefreshIcon);
    }

    public void InitIcon() => OnRefreshState();

    /// <summary>Flies the flag of a won level in, and then shows the new place.</summary>
    public async Flow CollectFlashTween(CancellationToken cancellation)
    {
        AudioManager.PlayAudio("e_prop_appear");
        _ = this.PunchScale(0.1f, 0.8f, 8).Delay(1.1f);
        await FlyToken("ui/icon_flag", new(200, 30), 1, cancellation, to: new(0, 35));
        model.OnRefreshRank();
    }

    protected override void OnShown() => InitIcon();

    private void OpenRace()
    {
        PopupManager.Show(model.CanStart ? KartRacePages.Invitation : KartRacePages.Track);
        model.ClickIcon();
        RefreshIcon();
    }

    private void OnRefreshState()
    {
        var (state, rank) = model.LastStateData;
        bool isComplete = state == EKartRaceActivityState.Complete;
        // Places 1 to 3 read "Common_Claim_Button"; places 4 and 5 have no prize and read
        // "Event_Finish".
        ShowReady(isComplete, rank <= KartRaceDataMgr.PaidPlaces ? "Common_Claim_Button" : "Event_Finish");
        if (!isComplete)
            Place = state == EKartRaceActivityState.InGaming ? rank : null;
        RefreshTime();
        RefreshIcon();
    }

    /// <summary>
    /// Asking for the text can end a race whose time is up, so this poll also closes the race on
    /// time at home.
    /// </summary>
    private void RefreshTime() => PlateText.Text = model.GetLeftTimeStr();

    private void RefreshIcon() => RedDot.IsActive = model.NeedShowRedDot();
}
