namespace Gemvault.App;

/// <summary>How far the loading is: a bar with a turning vault wheel at its head.</summary>
public sealed class LoadingBar : Node
{
    private const float Length = 720,
        Smallest = 48,
        WheelTurn = 540;

    private readonly Sprite fill,
        wheel;
    private float progress;

    public LoadingBar()
    {
        Size = new(Length, 60);
        Children.Add([
            new Sprite("ui/progress_track") { Size = Size },
            fill = new Sprite("ui/progress_fill_gold") { Pivot = new(0, 0.5f), X = -Length / 2 },
            wheel = new Sprite("logo/logo_gem") { Size = new(120, 120) },
        ]);
        Progress = 0;
    }

    public float Progress
    {
        get => progress;
        set
        {
            progress = value;
            fill.Size = new(Smallest + (Length - Smallest) * value, Size.Y);
            wheel.X = fill.X + fill.Width - Smallest / 2;
            wheel.Rotation = -WheelTurn * value;
        }
    }

    public Tween FillTo(float to, float seconds) => this.Number(progress, to, seconds, value => Progress = value).Ease(Ease.InOutSine);
}
