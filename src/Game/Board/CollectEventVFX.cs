namespace Gemvault.Board;

/// <summary>The token of an event that pops up over the board, with the number that was just earned.</summary>
public sealed class CollectEventVFX : Node
{
    private static readonly string[] collectIcons = ["events/token_red_piece", "events/token_flybomb", "events/token_lightning"];
    private static readonly TextStyle countStyle = new(Color.White) { Outline = Color.Hex("#8a4700") };

    private readonly Sprite icon = new();
    private readonly Label countText = new("")
    {
        FontSize = 46,
        Style = countStyle,
        X = 52,
    };

    public CollectEventVFX()
    {
        Layer = Engine.Layer.VFX;
        Children.Add([icon, countText]);
    }

    /// <summary>Shows "+n" for a moment and destroys itself.</summary>
    public void ShowMe(int count, TokenKind kind)
    {
        icon.Picture = collectIcons[(int)kind];
        icon.FitInto(84);
        countText.Text = $"+{count}";
        UniformScale = 0;
        this.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        this.FadeTo(0, 0.2f).Delay(0.7f);
        this.MoveBy(new Vector2(0, 90), 1).Ease(Ease.OutCubic).OnEnd(Destroy);
    }
}
