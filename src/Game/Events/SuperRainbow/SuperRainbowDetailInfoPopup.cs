/*
 * Builds a page of three rules, each pairing a text key with a picture made by one of the private
 * methods. The model isn't read, so the pictures are the same whatever the player's progress.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The rules of the super rainbow.</summary>
public sealed class SuperRainbowDetailInfoPopup : PopupPage
{
    public SuperRainbowDetailInfoPopup() =>
        Children.Add([
            new Backdrop("rainbow/sky_back") { Tint = Color.Hex("#3d3566") },
            new RulesPanel(
                Hue.Purple,
                "ui/panel_navy",
                new("SuperRainbowDetailInfoPopup_Rule_1", Counting()),
                new("SuperRainbowDetailInfoPopup_Rule_2", Awake()),
                new("SuperRainbowDetailInfoPopup_Rule_3", Asleep())
            ),
        ]);

    /// <summary>
    /// The bar shows an example and not the player's count: 7 wins fill it to 0.7 and write 7/10.
    /// </summary>
    private static Node Counting() =>
        new()
        {
            Children =
            {
                new Sprite("ui/star") { Y = 56 }
                    .FitInto(150)
                    .Floating(8),
                new SuperRainbowBar
                {
                    Position = new(-24, -70),
                    UniformScale = 0.48f,
                    Wins = 7,
                },
            },
        };

    private static Node Awake() =>
        new()
        {
            Children =
            {
                new Rays(12, 190, Color.White.WithAlpha(0.6f)),
                new Sprite("powerups/superrainbow").FitInto(260).Pulsing(1.07f),
                new Particles("twinkle") { UniformScale = 2 },
            },
        };

    /// <summary>
    /// Uses the same sprite as Awake, greyed by its tint and without rays or twinkles, so a new
    /// picture has to be changed in both.
    /// </summary>
    private static Node Asleep() =>
        new()
        {
            Children =
            {
                new Sprite("powerups/superrainbow") { Tint = Color.Hex("#777788") }.FitInto(240),
                new Sprite("ui/cross") { Position = new(90, -84) }.FitInto(100),
            },
        };
}
