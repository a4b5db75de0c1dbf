using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Celebrates a won level, until it ends or the player taps it away.</summary>
public sealed class CongratsDisplayer : ButtonBase
{
    private readonly Ribbon ribbon = new(Hue.Yellow, "SuccessPopup_Title") { Y = 120, Zoom = 0 };

    public CongratsDisplayer()
    {
        (Fill, IsActive) = (Vector2.Zero, false);
        Children.Add(ribbon);
    }

    public void DisplayCongratulateAnimation(Action onAnimationCompleteCallback, Action onAnimationSkipCallback, CancellationToken cancellationToken)
    {
        IsActive = true;
        Flow.Run(Celebrate());

        async Flow Celebrate()
        {
            await ribbon.ScaleTo(1.2f, 0.4f).Ease(Ease.OutBack);
            await Flow.Delay(1, cancellationToken);
            await ribbon.ScaleTo(0, 0.2f).Ease(Ease.InBack);
            await MainGameUIManager.Instance.ChangeLevelTargetDisplayToRewardDisplay(skip: false);
            onAnimationCompleteCallback();
        }
    }
}
