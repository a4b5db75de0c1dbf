namespace Gemvault.Interface;

/// <summary>The bar at the top of a page that fills the screen: its title in the middle, and at the right end its cross or another button.</summary>
public class PageHeader : Node
{
    private const float Middle = -56;

    public PageHeader(string? title = null, SimpleButton? right = null)
    {
        (Anchor, Pivot, Size) = (new(0.5f, 1), new(0.5f, 1), new(Screen.Width, 150));
        right ??= new CloseButton { Size = new(88, 88) };
        right.Position = new(Screen.Width / 2 - 80, Middle);
        Children.Add([
            new Sprite("ui/header_bar") { Fill = Vector2.Zero },
            Title = new LightText(74, title) { Y = Middle, MaxWidth = 480 },
            right,
        ]);
    }

    public Label Title { get; }
}
