namespace Gemvault.Interface;

/// <summary>A ribbon with a title. Its position is that of the words; they and the ribbon's ends grow with its height.</summary>
public class Ribbon : Sprite
{
    private const float NaturalHeight = 150,
        End = 96;

    public Ribbon(Hue hue, string? key = null)
    {
        Hue = hue;
        Children.Add(Title = new LightText(70, key, hue));
        Pivot = new(0.5f, 0.6f);
        Size = new(720, 168);
    }

    public Label Title { get; }

    public Hue Hue
    {
        set
        {
            Picture = $"ui/ribbon_{(value == Hue.Yellow ? "gold" : value.ToString().ToLowerInvariant())}";
            if (Title is not null)
                Title.Style = Theme.Light(value);
        }
    }

    protected override void OnResized()
    {
        base.OnResized();
        if (Title is null)
            return;
        CornerScale = Height / NaturalHeight;
        (Title.FontSize, Title.MaxWidth) = (Height * 0.415f, Width - 2 * End * CornerScale);
    }
}
