namespace Gemvault.Interface;

/// <summary>The top bar of a full-screen page: a centred title, and a close button or another one on the right.</summary>
public class PageHeader : Node
{
    private const float CenterY = -56;

    public PageHeader(string? title = null, SimpleButton? right = null)
    {
        Anchor = new(0.5f, 1);
        Pivot = new(0.5f, 1);
        Size = new(Screen.Width, 150);
        right ??= new CloseButton { Size = new(88, 88) };
        right.Position = new(Screen.Width / 2 - 80, CenterY);
        Title = new LightText(74, title) { Y = CenterY, MaxWidth = 480 };
        Children.Add([new Sprite("ui/header_bar") { Fill = Vector2.Zero }, Title, right]);
    }

    public Label Title { get; }
}
