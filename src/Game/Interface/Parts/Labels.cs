namespace Gemvault.Interface;

/// <summary>White, outlined text for coloured or dark backgrounds.</summary>
public class LightText : Label
{
    public LightText(float size, string? key = null, Hue background = Hue.Blue)
    {
        FontSize = size;
        Style = Theme.Light(background);
        if (key is not null)
            Key = key;
    }
}

/// <summary>Navy text for cream panels: names, settings, rows.</summary>
public class DarkText : Label
{
    public DarkText(float size, string? key = null)
    {
        FontSize = size;
        Style = Theme.Plain(Theme.Navy);
        if (key is not null)
            Key = key;
    }
}

/// <summary>A brown heading of up to two lines, for cream panels.</summary>
public class Heading : Label
{
    public Heading(string? key = null, float size = 42)
    {
        FontSize = size;
        Style = Theme.Plain(Theme.Brown);
        MaxWidth = 780;
        MaxHeight = size * 2.6f;
        Wraps = true;
        if (key is not null)
            Key = key;
    }
}

/// <summary>Small print for cream panels.</summary>
public class Note : Label
{
    public Note(string? key = null, float size = 30)
    {
        FontSize = size;
        Style = Theme.Plain(Theme.LightBrown);
        MaxWidth = 760;
        Wraps = true;
        if (key is not null)
            Key = key;
    }
}
