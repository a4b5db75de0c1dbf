/*
 * Draws progress as a fraction from 0 to 1, which is not clamped. The Progress setter alone lays
 * out fill and wheel, and FillTo tweens through it, so the two stay aligned.
 */
namespace Gemvault.App;

/// <summary>The loading progress bar, with a turning vault wheel at the end of its fill.</summary>
public sealed class LoadingBar : Node
{
    private const float Length = 720;
    private const float MinFillWidth = 48;
    private const float WheelDegrees = 540;

    private readonly Sprite fill = new("ui/progress_fill_gold") { Pivot = new(0, 0.5f), X = -Length / 2 };
    private readonly Sprite wheel = new("logo/logo_gem") { Size = new(120, 120) };
    private float progress;

    public LoadingBar()
    {
        Size = new(Length, 60);
        Children.Add([new Sprite("ui/progress_track") { Size = Size }, fill, wheel]);
        Progress = 0;
    }

    public float Progress
    {
        get => progress;
        set
        {
            progress = value;
            // The fill never starts empty: 0 gives 48, 0.5 gives 48 + 672 * 0.5 = 384, and 1 gives
            // the full 720.
            fill.Size = new(MinFillWidth + (Length - MinFillWidth) * value, Size.Y);
            wheel.X = fill.X + fill.Width - MinFillWidth / 2;
            wheel.Rotation = -WheelDegrees * value;
        }
    }

    public Tween FillTo(float to, float seconds) => this.TweenValue(progress, to, seconds, value => Progress = value).Ease(Ease.InOutSine);
}
