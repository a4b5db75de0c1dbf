using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The cave's home button: a countdown, the run's progress as a ring, and a mark when a run can start.</summary>
public sealed class CaveVentureHomeDisplayer : EventButton
{
    private readonly CaveVentureDataMgr model = CaveVentureDataMgr.Instance;

    public CaveVentureHomeDisplayer()
        : base("events/event_cave")
    {
        IgnoresLock = true;
        clickEvent = Open;
        // Also while it is hidden: a run is settled before the home screen's buttons slide in.
        model.onRunChanged += UpdateDisplayer;
        this.EverySecond(Tick);
    }

    public void UpdateDisplayer()
    {
        var state = model.GetCaveVentureState();
        Progress = (float)model.CurLevel / CaveVentureDataMgr.Steps * 0.7f + 0.15f;
        RefreshIcon(state == CaveVentureState.ReadyStart);
        Tick();
        IsActive = state != CaveVentureState.Lock;
    }

    protected override void OnDestroyed() => model.onRunChanged -= UpdateDisplayer;

    private void RefreshIcon(bool show) => RedDot.IsActive = show;

    private void Tick()
    {
        PlateText.Text = model.GetLeftTimeStr();
        ShowReady(!model.BNeedShowSettle && model.GetCaveVentureState() == CaveVentureState.ReadyStart, "OneToOne_Start");
    }

    private void Open()
    {
        if (model.BNeedShowSettle)
        {
            CaveVenturePages.ShowTrack(model.HasCrossed);
            return;
        }
        if (model.GetCaveVentureState() == CaveVentureState.InGame)
            CaveVenturePages.ShowTrack(!model.BIsFail);
        else
            PopupManager.Show(CaveVenturePages.Invitation);
        RefreshIcon(false);
    }
}
