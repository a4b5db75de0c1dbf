namespace Gemvault.Interface;

/// <summary>The colours of the game, and how its words are painted.</summary>
public static class Theme
{
    public static readonly Color Navy = Color.Hex("#123a7c"),
        Brown = Color.Hex("#7a4a1c"),
        Bark = Color.Hex("#9a6a36"),
        Done = Color.Hex("#1f8a2c");
    public static readonly Color Night = Color.Hex("#081a3f"),
        Beam = Color.Hex("#5aa8ff"),
        Glow = Color.Hex("#ffb52e");

    /// <summary>White words with an outline in the colour of their ground.</summary>
    public static TextStyle Light(Hue ground = Hue.Blue) =>
        ground switch
        {
            Hue.Green => OnGreen,
            Hue.Yellow => OnGold,
            Hue.Red => OnRed,
            Hue.Purple => OnPurple,
            _ => OnBlue,
        };

    /// <summary>Words on cream, without an outline.</summary>
    public static TextStyle Plain(Color color) => new(color) { HasShade = false };

    /// <summary>A number that counts double: bright green on any ground.</summary>
    public static readonly TextStyle Doubled = new(new Color(114 / 255f, 245 / 255f, 53 / 255f)) { Outline = Color.Hex("#0d5a1e") };

    private static readonly TextStyle OnBlue = Outlined("#123a7c"),
        OnGreen = Outlined("#0d5a1e"),
        OnRed = Outlined("#7a0d24"),
        OnPurple = Outlined("#4a1283"),
        OnGold = Outlined("#8a4700");

    private static TextStyle Outlined(string color) => new(Color.White) { Outline = Color.Hex(color) };
}
