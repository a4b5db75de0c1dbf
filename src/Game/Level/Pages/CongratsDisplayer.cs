/*
 * Runs two flows side by side: one reveals the hint when skipping becomes possible, the other
 * waits for the clip, turns the goals into rewards and reports completion. A tap that is late
 * enough hides the celebration and calls the skip callback instead. The stored callbacks keep the
 * two endings apart, as such a tap clears both. After a normal end the node stays active with the
 * skip callback still set, so a tap can then skip the payout.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The celebration over the board of a won level. After a short delay, a tap skips it and the payout that follows.</summary>
public sealed class CongratsDisplayer : ButtonBase
{
    /// <summary>
    /// Marks a delay that in practice does not run out, about 28 hours in seconds. WaitForSkip
    /// tests for it and shows no hint.
    /// </summary>
    private const float NeverSkipped = 100_000;
    private const float ShadeSeconds = 0.3f;
    private const int InFront = 200;

    private readonly Puppet animator = new("level/congrats") { IsActive = false };
    private readonly Sprite shadow = new("")
    {
        Fill = Vector2.Zero,
        Tint = Theme.DarkNavy.WithAlpha(0.16f),
        IsActive = false,
    };
    private readonly Label skipHint = new LightText(46, "Level_Skip_Label")
    {
        Anchor = new(0.5f, 0),
        Y = 290,
        IsActive = false,
    };
    private readonly Node topBarCanvas;
    private float receiveSkipDelay = LevelSettings.Current.CongratsDisplayer.receiveSkipDelay;
    private double displayTime;
    private Action? onAnimationComplete;
    private Action? onAnimationSkip;

    /// <param name="topBarCanvas">Stays above the shadow, because it shows the goals and then the coins.</param>
    public CongratsDisplayer(Node topBarCanvas)
    {
        this.topBarCanvas = topBarCanvas;
        Fill = Vector2.Zero;
        Layer = Engine.Layer.PopupUICanvas;
        IsActive = false;
        SimpleZoomIn = false;
        animator.Part("ribbon").Children.Add(new Ribbon(Hue.Yellow, "Level_Won_Title") { Size = new(900, 190) });
        Children.Add([shadow, animator, skipHint]);
    }

    /// <summary>
    /// With a delay of 1.5 and a start at 10, taps count from 11.5 on.
    /// </summary>
    private bool CanSkip => Stage!.Clock.Time - displayTime >= receiveSkipDelay;

    public void DisplayCongratulateAnimation(
        Action onAnimationCompleteCallback,
        Action onAnimationSkipCallback,
        CancellationToken cancellationToken
    )
    {
        // The first level's celebration cannot be skipped.
        if (UserDataManager.LevelFileID == 1)
            receiveSkipDelay = NeverSkipped;
        IsActive = true;
        animator.IsActive = true;
        shadow.IsActive = true;
        shadow.Alpha = 0;
        shadow.FadeTo(1, ShadeSeconds);
        topBarCanvas.Layer = Engine.Layer.PopupUICanvas;
        topBarCanvas.Order = InFront;
        skipHint.IsActive = false;
        // The start time and both callbacks must be set before the flows below start; an older
        // time could make CanSkip true at once.
        displayTime = Stage!.Clock.Time;
        onAnimationComplete = onAnimationCompleteCallback;
        onAnimationSkip = onAnimationSkipCallback;
        Flow.Run(WaitForSkip(cancellationToken));
        var celebration = animator
            .Play("logo_celebrate")
            .On("partyLeft", () => BurstConfetti("partyLeft", -500))
            .On("partyRight", () => BurstConfetti("partyRight", 500));
        Flow.Run(WaitForEnd(celebration, cancellationToken));
    }

    protected override Node? HoverTarget(Vector2 position) => CanSkip ? skipHint : null;

    /// <summary>Skips the rest. It ignores the global button lock, which the end of the level holds.</summary>
    protected override void OnPointerClick(Pointer pointer)
    {
        ClearTween();
        LogCheck();
        if (!CanSkip)
            return;
        ScreenModuleLog("TapToSkip");
        HideCelebration();
        // Copied before both fields are cleared, so a second tap calls nothing and WaitForEnd, if
        // it still finishes, reports no completion.
        var skip = onAnimationSkip;
        onAnimationComplete = null;
        onAnimationSkip = null;
        // Silences the audio before the callback runs, so sounds that the callback starts are not
        // cut off.
        AudioManager.StopAllAudio();
        Flow.Run(MainGameUIManager.Instance.ChangeLevelTargetDisplayToRewardDisplay(skip: true));
        skip?.Invoke();
    }

    /// <summary>Bursts confetti behind the ribbon.</summary>
    private void BurstConfetti(string confetti, float x) => animator.Part("confetti").Children.Add(new Particles(confetti) { X = x });

    private async Flow WaitForSkip(CancellationToken cancel)
    {
        if (receiveSkipDelay >= NeverSkipped)
            return;
        await Flow.Until(() => CanSkip, cancel);
        skipHint.IsActive = true;
        skipHint.UniformScale = 0;
        await skipHint.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        _ = skipHint.FadeTo(0.6f, 0.7f).Oscillate();
    }

    private async Flow WaitForEnd(ClipRun celebration, CancellationToken cancel)
    {
        // Delays the fade so that it ends with the clip: in a clip of 3 seconds it starts at 2.7.
        _ = shadow.FadeTo(0, ShadeSeconds).Delay(celebration.Length - ShadeSeconds);
        await celebration;
        await MainGameUIManager.Instance.ChangeLevelTargetDisplayToRewardDisplay(skip: false);
        // Checked after the change of display, so a cancelled run neither hides the celebration
        // here nor reports completion.
        if (cancel.IsCancellationRequested)
            return;
        HideCelebration();
        onAnimationComplete?.Invoke();
    }

    /// <summary>Hides the celebration. The tap area stays, and confetti keeps falling.</summary>
    private void HideCelebration()
    {
        // Iterates over a copy, because detaching particles changes the list of children being
        // enumerated.
        foreach (var confetti in animator.Part("confetti").Children.OfType<Particles>().ToArray())
            confetti.StopAndDetach();
        animator.IsActive = false;
        shadow.IsActive = false;
        topBarCanvas.Layer = null;
        topBarCanvas.Order = null;
    }
}
