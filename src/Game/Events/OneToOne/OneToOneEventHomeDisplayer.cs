using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The duel's home button, with the time left. It hides when an offer runs out.</summary>
public sealed class OneToOneEventHomeDisplayer : EventButton
{
    private readonly OneToOneDataMgr model = OneToOneDataMgr.Instance;

    public OneToOneEventHomeDisplayer()
        : base("events/event_duel")
    {
        IgnoresLock = true;
        clickEvent = () => PopupManager.Show(OneToOnePages.Arena);
        this.EverySecond(Tick);
    }

    /// <summary>Flies the lightning of the last won level in.</summary>
    public Flow CollectFlashTween(int count, CancellationToken cancellation)
    {
        AudioManager.PlayAudio("e_prop_appear");
        this.PunchScale(0.1f, 0.8f, 8).Delay(UserDataManager.InDoubleTime ? 1.8f : 0.9f);
        return FlyToken(OneToOneSlider.Token, new(200, 30), count, cancellation, showsDouble: true);
    }

    private void Tick()
    {
        PlateText.Text = model.GetLeftTimeStr();
        if (!model.HasStarted && model.LeftTimeDouble() <= 0)
            IsActive = false;
    }
}
