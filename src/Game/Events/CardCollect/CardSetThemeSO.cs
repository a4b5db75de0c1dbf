using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The pictures and colours that all seasons share, by theme colour.</summary>
public sealed class CardSetThemeSO
{
    /// <summary>The pale tints of name tags and pages.</summary>
    public Color[] colors = [];
    public string[] bgSprites = [];
    public string[] labelSprites = [];
    public string[] bannerSprites = [];
    public string[] completeSprites = [];

    /// <summary>The inks: first that of a missing card, then one for each theme colour.</summary>
    public Color[] textThemeMats = [];

    public TextStyle MissingCardInk() => Theme.Plain(textThemeMats[0]);

    public TextStyle Ink(int themeColor) => Theme.Plain(textThemeMats[themeColor + 1]);

    /// <summary>Gives a ribbon and the outline of its title a theme colour.</summary>
    public void Paint(Ribbon ribbon, int themeColor)
    {
        ribbon.Picture = labelSprites[themeColor];
        ribbon.Title.Style = new(Color.White) { Outline = Color.Lerp(textThemeMats[themeColor + 1], Color.Black, 0.45f) };
    }
}
