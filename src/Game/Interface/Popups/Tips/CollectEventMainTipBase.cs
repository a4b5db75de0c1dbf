namespace Gemvault.Interface;

/// <summary>The base of all tip bubbles: a white bubble with a tail that points at what it explains. Its position is the tail's tip.</summary>
public class CollectEventMainTipBase : Node
{
    private const float Margin = 24,
        TailHeight = 26,
        TailInset = 60;

    private readonly Sprite tail = new("ui/bubble_tail");

    public CollectEventMainTipBase()
    {
        Order = 5;
        Children.Add([panelRect, tail]);
    }

    /// <summary>The bubble. What it says stands on it.</summary>
    public Sprite panelRect { get; } = new("ui/bubble") { Size = new(400, 160) };

    /// <summary>Fills in what it says, and gives the bubble the size for that.</summary>
    public virtual void ShowTip(CommonTipParams tipParams) { }

    /// <summary>Stands the bubble above or below a place. It is moved sideways as wished, as far as the screen allows.</summary>
    public void PointAt(Vector2 place, float middle, bool isAbove)
    {
        WorldPosition = place;
        float half = panelRect.Width / 2,
            edge = Screen.Width / 2 - Margin - half,
            up = isAbove ? 1 : -1;
        panelRect.Position = new(Math.Clamp(middle, -edge, edge) - place.X, up * (TailHeight + panelRect.Height / 2));
        float reach = half - TailInset;
        tail.Position = new(Math.Clamp(0, panelRect.X - reach, panelRect.X + reach), up * tail.Height / 2);
        tail.Picture = isAbove ? "ui/bubble_tail" : "ui/bubble_tail_up";
    }

    /// <summary>Shrinks away and is gone.</summary>
    public async Flow Vanish(float seconds, Ease ease)
    {
        Stage!.Tweens.Complete(this);
        await this.ScaleTo(0, seconds).Ease(ease);
        Destroy();
    }
}
