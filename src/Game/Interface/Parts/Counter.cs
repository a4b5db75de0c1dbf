namespace Gemvault.Interface;

/// <summary>A dark bar with a number, an icon on its left end and an optional plus on its right end.</summary>
public class Counter : Node
{
    private const float Overhang = 10;

    private readonly Sprite bar;
    private readonly Sprite icon;
    private readonly Sprite plus;

    public Counter(string iconPicture, bool hasPlus = false)
    {
        bar = new Sprite("ui/counter");
        Text = new LightText(38);
        icon = new Sprite(iconPicture);
        plus = new Sprite("ui/plus") { IsActive = hasPlus };
        Children.Add([bar, Text, icon, plus]);
        Size = new(230, 72);
    }

    public Label Text { get; }

    /// <summary>The icon, which is also the target for things that fly to the counter.</summary>
    public Sprite Icon => icon;

    public Sprite Bar => bar;

    public int Value
    {
        set => Text.SetKey("Number", value);
    }

    /// <summary>Whether the plus that invites a purchase is shown.</summary>
    public bool HasPlus
    {
        get => plus.IsActive;
        set
        {
            if (plus.IsActive == value)
                return;
            plus.IsActive = value;
            OnResized();
        }
    }

    protected override void OnResized()
    {
        if (plus is null)
            return;
        float left = -Width / 2;
        float iconSize = Height * 1.22f;
        float plusSize = Height * 0.86f;
        bar.Size = Size;
        bar.CornerScale = Height / 80;
        icon.FitInto(iconSize);
        plus.FitInto(plusSize);
        icon.X = left + iconSize / 2 - Overhang;
        plus.X = Width / 2 - plusSize / 2 + Overhang;
        float free = Width - iconSize + Overhang - (plus.IsActive ? plusSize - Overhang : Height * 0.3f);
        Text.FontSize = Height * 0.53f;
        Text.MaxWidth = free - 12;
        Text.X = left + iconSize - Overhang + free / 2;
    }
}
