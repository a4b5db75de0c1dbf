namespace Gemvault.Interface;

/// <summary>A dark bar with a number, a picture over its left end and, where more can be had, a plus over its right end.</summary>
public class Counter : Node
{
    private const float Overhang = 10;

    private readonly Sprite bar,
        icon,
        plus;

    public Counter(string iconPicture, bool hasPlus = false)
    {
        Children.Add([
            bar = new Sprite("ui/counter"),
            Text = new LightText(38),
            icon = new Sprite(iconPicture),
            plus = new Sprite("ui/plus") { IsActive = hasPlus },
        ]);
        Size = new(230, 72);
    }

    /// <summary>The words or the number on it.</summary>
    public Label Text { get; }

    /// <summary>Where flights into it end.</summary>
    public Sprite Icon => icon;

    public int Value
    {
        set => Text.Say("Number", value);
    }

    /// <summary>Shows that more can be had here.</summary>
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
        float left = -Width / 2,
            iconSize = Height * 1.22f,
            plusSize = Height * 0.86f;
        (bar.Size, bar.CornerScale) = (Size, Height / 80);
        icon.FitInto(iconSize);
        plus.FitInto(plusSize);
        icon.X = left + iconSize / 2 - Overhang;
        plus.X = Width / 2 - plusSize / 2 + Overhang;
        float free = Width - iconSize + Overhang - (plus.IsActive ? plusSize - Overhang : Height * 0.3f);
        (Text.FontSize, Text.MaxWidth) = (Height * 0.53f, free - 12);
        Text.X = left + iconSize - Overhang + free / 2;
    }
}
