/*
 * Shows the rules of the cave challenge as three illustrated steps, built once in the constructor
 * from fixed pictures and text keys, so nothing here depends on a run.
 */
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The rules of the cave challenge.</summary>
public sealed class CaveVentureDetailInfoPopup : PopupPage
{
    public CaveVentureDetailInfoPopup()
    {
        Shade = RulesPanel.Shade;
        Children.Add(RulesContent());
    }

    /// <summary>
    /// Each step pairs a text key with a picture, and later children cover earlier ones. In the
    /// second step the splash therefore comes after the face, which makes the tilted figure look
    /// half sunk in the ring of lava.
    /// </summary>
    private static RulesPanel RulesContent() =>
        new(
            Hue.Purple,
            "ui/panel_cave",
            new(
                "CaveVentureDetailInfoPopup_Rule_1",
                new Node
                {
                    Children =
                    {
                        new Sprite("cave/cave_step_1") { Y = -50 }.FitInto(310),
                        Face(3, new(-84, 16), 96),
                        Face(8, new(84, 16), 96),
                        Face(0, new(0, 20), 130),
                    },
                }
            ),
            new(
                "CaveVentureDetailInfoPopup_Rule_2",
                new Node
                {
                    Children =
                    {
                        new Sprite("cave/lava_ring") { Y = -70 }.FitInto(320),
                        Face(5, new(0, 10), 150, tilt: 18),
                        new Sprite("cave/lava_splash") { Y = -22 }.FitInto(270),
                    },
                }
            ),
            new("CaveVentureDetailInfoPopup_Rule_3", new Sprite("chests/chest_royal_open").FitInto(270))
        )
        {
            Window = "rules/window_cave",
        };

    /// <summary>
    /// The icon numbers are fixed by the callers, so the same faces appear each time. Only the
    /// sinking figure passes a tilt; the others stand upright.
    /// </summary>
    private static AvatarDisplayer Face(int icon, Vector2 position, float width, float tilt = 0)
    {
        var face = CaveVentureScenery.Avatar(position, width);
        face.Rotation = tilt;
        face.UpdateDisplay(icon, 0);
        return face;
    }
}
