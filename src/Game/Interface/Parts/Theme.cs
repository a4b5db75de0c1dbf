/*
 * Holds the shared palette and builds text styles from it. Light picks a prebuilt white style
 * whose outline suits the given hue, while Plain makes an unoutlined, shadowless style in the
 * caller's colour. The fields are set once, when the type is initialised.
 */
namespace Gemvault.Interface;

/// <summary>The game's colours and text styles.</summary>
public static class Theme
{
    public static readonly Color Navy = Color.Hex("#123a7c");
    public static readonly Color Brown = Color.Hex("#7a4a1c");
    public static readonly Color LightBrown = Color.Hex("#9a6a36");
    public static readonly Color SuccessGreen = Color.Hex("#1f8a2c");
    public static readonly Color DarkNavy = Color.Hex("#081a3f");
    public static readonly Color RayBlue = Color.Hex("#5aa8ff");
    public static readonly Color GlowGold = Color.Hex("#ffb52e");

    /// <summary>White text with an outline that matches its background.</summary>
    public static TextStyle Light(Hue background = Hue.Blue) =>
        background switch
        {
            Hue.Green => OnGreen,
            Hue.Yellow => OnGold,
            Hue.Red => OnRed,
            Hue.Purple => OnPurple,
            _ => OnBlue,
        };

    /// <summary>Text without an outline, for cream panels.</summary>
    public static TextStyle Plain(Color color) => new(color) { HasShadow = false };

    /// <summary>Bright green text for a doubled number.</summary>
    public static readonly TextStyle Doubled = new(new Color(114 / 255f, 245 / 255f, 53 / 255f)) { Outline = Color.Hex("#0d5a1e") };

    /// <summary>
    /// A new hue needs a style here and a case in Light, or it falls back to this blue one. The
    /// outline repeats Navy's value as its own literal, so changing Navy leaves it as it is.
    /// </summary>
    private static readonly TextStyle OnBlue = Outlined("#123a7c");
    private static readonly TextStyle OnGreen = Outlined("#0d5a1e");
    private static readonly TextStyle OnRed = Outlined("#7a0d24");
    private static readonly TextStyle OnPurple = Outlined("#4a1283");
    private static readonly TextStyle OnGold = Outlined("#8a4700");

    private static TextStyle Outlined(string color) => new(Color.White) { Outline = Color.Hex(color) };
}
