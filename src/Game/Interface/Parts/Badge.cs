namespace Gemvault.Interface;

/// <summary>
/// A small number for a corner: red on the upper right for notifications, green on the lower right for a stock.
/// It is hidden at 0 and bounces when its number changes.
/// </summary>
public class Badge : Node
{
    private readonly Label text;
    private int number;

    public Badge(Hue hue = Hue.Red, int number = 0)
    {
        var body = new Sprite($"ui/badge_{(hue == Hue.Red ? "red" : "green")}") { Fill = Vector2.Zero };
        text = new LightText(34, null, hue);
        Children.Add([body, text]);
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
        {
            text.FontSize = Height * 0.56f;
            text.MaxWidth = Width * 0.8f;
        }
    }
}
