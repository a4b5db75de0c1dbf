namespace Gemvault.Interface;

/// <summary>
/// A small number on the corner of something: red for news on the upper right, green for a stock on the lower right.
/// It hides itself at 0, and hops when its number changes.
/// </summary>
public class Badge : Node
{
    private readonly Label text;
    private int number;

    public Badge(Hue hue = Hue.Red, int number = 0)
    {
        var body = new Sprite($"ui/badge_{(hue == Hue.Red ? "red" : "green")}") { Fill = Vector2.Zero };
        Children.Add([body, text = new LightText(34, null, hue)]);
        Size = new(60, 60);
        Number = number;
    }

    public int Number
    {
        get => number;
        set
        {
            if (number != value && IsShown)
                this.PunchScale(0.25f, 0.3f, 6);
            number = value;
            text.Text = value > 99 ? "99+" : $"{value}";
            IsActive = value > 0;
        }
    }

    protected override void OnResized()
    {
        if (text is not null)
            (text.FontSize, text.MaxWidth) = (Height * 0.56f, Width * 0.8f);
    }
}
