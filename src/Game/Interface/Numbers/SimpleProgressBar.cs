/*
 * Draws a count as a fill over a track, with a label on top. Init sets the count at once,
 * IncProgress adds one and animates the fill, and ShowFractionalProgress draws a value in between
 * without storing it. They all size the fill through ShowFill, and a resize draws it again from
 * the stored count.
 */
namespace Gemvault.Interface;

/// <summary>A progress bar with a "3/10" label.</summary>
public class SimpleProgressBar : Node
{
    private const float StepSeconds = 0.3f;
    private const float NaturalHeight = 44;
    private const float ShortestFill = 48;

    private Action? finishCallback;

    public SimpleProgressBar(Hue hue = Hue.Green)
    {
        progressRect.Picture = $"ui/progress_fill_{(hue == Hue.Yellow ? "gold" : hue.ToString().ToLowerInvariant())}";
        Children.Add([progressParent, progressRect, progressText]);
        Size = new(400, 50);
    }

    public Label progressText { get; } = new LightText(34);

    /// <summary>The track, as long as the full bar.</summary>
    public Sprite progressParent { get; } = new("ui/progress_track");
    public Sprite progressRect { get; } = new() { Pivot = new(0, 0.5f) };

    public int progress { get; private set; }
    public int maxProgress { get; private set; } = 1;

    /// <summary>The target for things that fly to the bar.</summary>
    public Node TextPos => progressText;

    /// <summary>
    /// Replaces the callback too, so leaving it out clears an earlier one. The callback isn't
    /// invoked here, even for a full count.
    /// </summary>
    public void Init(int progress, int maxProgress, Action? finishCallback = null)
    {
        this.progress = progress;
        this.maxProgress = maxProgress;
        this.finishCallback = finishCallback;
        ShowCount();
        ShowFill(FillWidth);
    }

    /// <summary>Animates one step of progress, with a flash on the label.</summary>
    public void IncProgress()
    {
        // Must be read before the count goes up, as FillWidth follows it: from 3/10 on a bar 400
        // wide, the tween runs from 120 to 160.
        float from = FillWidth;
        progress++;
        ShowCount();
        // The callback runs at the end of each step's tween, whether or not the bar is full.
        this.TweenValue(from, FillWidth, StepSeconds, ShowFill).OnEnd(() => finishCallback?.Invoke());
        progressText.PunchScale(0.3f, StepSeconds, 5);
        var burst = new Sprite("fx/flash")
        {
            Position = progressText.Position,
            UniformScale = 0.3f,
            Blend = Blend.Add,
        };
        Children.Add(burst);
        burst.ScaleTo(1.1f, 0.4f);
        burst.FadeTo(0, 0.4f).Ease(Ease.InQuad);
        burst.Destroy(1);
    }

    /// <summary>Shows progress between two steps. The label shows it rounded down.</summary>
    public void ShowFractionalProgress(float progress)
    {
        progressText.Text = $"{(int)progress}/{maxProgress}";
        ShowFill(Width * progress / maxProgress);
    }

    protected override void OnResized()
    {
        float scale = Height / NaturalHeight;
        progressParent.Size = Size;
        progressParent.CornerScale = scale;
        progressRect.CornerScale = scale;
        // The fill's pivot is on its left edge, so with that edge at the bar's left end it grows
        // only to the right.
        progressRect.X = -Width / 2;
        progressText.FontSize = Height * 0.72f;
        progressText.MaxWidth = Width * 0.8f;
        ShowFill(FillWidth);
    }

    private float FillWidth => Width * progress / maxProgress;

    private void ShowCount() => progressText.Text = $"{progress}/{maxProgress}";

    /// <summary>A fill can't be shorter than its round ends.</summary>
    private void ShowFill(float width)
    {
        // Hidden at zero, because the minimum width below would otherwise show some progress.
        progressRect.IsActive = width > 0;
        // At the default height of 50 the minimum is 48 * 50 / 44, about 54.5, so 1/10 of 400 is
        // drawn 54.5 wide instead of 40.
        progressRect.Size = new(Math.Max(ShortestFill * Height / NaturalHeight, width), Height);
    }
}
