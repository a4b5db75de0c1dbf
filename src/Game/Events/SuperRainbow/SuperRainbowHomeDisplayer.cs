using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The super rainbow's home button: a ring and a plate with the counted wins.</summary>
public sealed class SuperRainbowHomeDisplayer : EventButton
{
    private const string Picture = "events/event_superrainbow";
    private const float FillAfterLoss = 0.15f;

    private readonly SuperRainbowDataMgr model = SuperRainbowDataMgr.Instance;
    private Tween? turning;

    public SuperRainbowHomeDisplayer()
        : base(Picture)
    {
        IgnoresLock = true;
        clickEvent = () => PopupManager.Show(SuperRainbowPages.Main);
        WhileShown(() => model.onIconDecrease += ShowIconDecreaseTween, () => model.onIconDecrease -= ShowIconDecreaseTween);
    }

    /// <summary>The plate hides the lowest tenth of the ring.</summary>
    private float ShownFill => model.CurShowCount * 0.08f + 0.1f;

    public void RefreshData()
    {
        Progress = ShownFill;
        ShowCount();
        Animate(model.BSuperRainbowActive && !model.needShowUnlockSuperRainbow);
    }

    /// <summary>Flies the last counted win onto the button.</summary>
    public async Flow CollectFlashTween(CancellationToken cancellation)
    {
        model.IconJumpFinished();
        await ShowFlash(cancellation);
        Animate(model.BSuperRainbowActive);
    }

    /// <summary>Presents the super rainbow, and completes when the player has sent it to the level button.</summary>
    public async Flow ShowUnlockTween()
    {
        var unlockPanel = new SuperRainbowUnlockDisplayer();
        HomeSceneUIManager.Instance!.Children.Add(unlockPanel);
        await unlockPanel.DoSuperRainbowJumpToCenter(Icon.WorldPosition);
        unlockPanel.Destroy();
    }

    private Flow ShowFlash(CancellationToken cancellation)
    {
        AudioManager.PlayAudio("e_prop_appear");
        var token = new TempFlyToHomeIcon("powerups/superrainbow");
        Flights.Children.Add(token);
        // It starts on the side of the button that faces the middle of the screen.
        var start = new Vector2(WorldPosition.X < 0 ? 150 : -150, 30);
        return token.StartFly(start, Vector2.Zero, 0, cancellation, finishCall: ShowCountedWin);
    }

    private void ShowCountedWin()
    {
        FillTo(ShownFill, 0.2f);
        ShowCount();
        this.PunchScale(0.1f, 0.2f, 8);
        HomeSceneUIManager.ShowHomeEffect(WorldPosition, parentRoot: Flights);
    }

    private void ShowIconDecreaseTween() =>
        FillTo(FillAfterLoss, 0.4f)
            .OnEnd(() =>
            {
                model.IconChangeFinished();
                ShowCount();
            });

    /// <summary>The ring is tweened on the plate's text, because a press completes the button's own tweens.</summary>
    private Tween FillTo(float fill, float seconds) => PlateText.TweenValue(Progress, fill, seconds, value => Progress = value);

    private void ShowCount() => PlateText.Text = $"{model.CurShowCount}/{SuperRainbowDataMgr.WinsNeeded}";

    private void Animate(bool isTurning)
    {
        turning?.Kill();
        Icon.Rotation = 0;
        turning = isTurning ? Icon.RotateTo(-360, 6).Ease(Ease.Linear).Loop() : null;
    }
}
