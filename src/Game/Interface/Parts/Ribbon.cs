namespace Gemvault.Interface;

/// <summary>A ribbon with a title. Its pivot is the centre of the text; the text and the ends scale with its height.</summary>
public class Ribbon : Sprite
{
    private const float NaturalHeight = 150;
    private const float EndWidth = 96;

    public Ribbon(Hue hue, string? key = null)
    {
        Hue = hue;
        Title = new LightText(70, key, hue);
        Children.Add(Title);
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
        Title.FontSize = Height * 0.415f;
        Title.MaxWidth = Width - 2 * EndWidth * CornerScale;
    }
}
