namespace Gemvault.Interface;

/// <summary>White, outlined words for every coloured or dark ground.</summary>
public class LightText : Label
{
    public LightText(float size, string? key = null, Hue ground = Hue.Blue)
    {
        (FontSize, Style) = (size, Theme.Light(ground));
        if (key is not null)
            Key = key;
    }
}

/// <summary>Navy words on cream: names, settings, rows.</summary>
public class DarkText : Label
{
    public DarkText(float size, string? key = null)
    {
        (FontSize, Style) = (size, Theme.Plain(Theme.Navy));
        if (key is not null)
            Key = key;
    }
}

/// <summary>A brown heading above a group of things on cream. It takes up to two lines.</summary>
public class Heading : Label
{
    public Heading(string? key = null, float size = 42)
    {
        (FontSize, Style, MaxWidth, MaxHeight, Wraps) = (size, Theme.Plain(Theme.Brown), 780, size * 2.6f, true);
        if (key is not null)
            Key = key;
    }
}

/// <summary>A small remark on cream.</summary>
public class Note : Label
{
    public Note(string? key = null, float size = 30)
    {
        (FontSize, Style, MaxWidth, Wraps) = (size, Theme.Plain(Theme.Bark), 760, true);
        if (key is not null)
            Key = key;
    }
}
