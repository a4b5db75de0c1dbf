/*
 * Builds the panel that explains the duel in three rules, each pairing a text key with a picture
 * made on the spot. The constructor takes its shade from RulesPanel and adds the finished panel as
 * a child; nothing is read from the running duel.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The rules of the daily duel.</summary>
public sealed class EventDetailInfoPopup : PopupPage
{
    public EventDetailInfoPopup()
    {
        Shade = RulesPanel.Shade;
        Children.Add(RulesContent());
    }

    private static RulesPanel RulesContent()
    {
        var bars = new OneToOneSlider { UniformScale = 0.5f };
        // Fixed sample scores, so the picture looks the same whatever the real score is.
        bars.RefreshSlider(186, 126);
        var rainbow = new Node
        {
            Children =
            {
                new Sprite("powerups/rainbow") { Position = new(-40, 20) }.FitInto(220),
                new Sprite(OneToOneSlider.Token) { Position = new(70, -40) }.FitInto(180),
            },
        };
        return new(
            Hue.Red,
            "ui/panel_navy",
            new("EventDetailInfoPopup_Rule_1", rainbow),
            new("EventDetailInfoPopup_Rule_2", bars),
            new("EventDetailInfoPopup_Rule_3", new Sprite("chests/chest_gold_open").FitInto(270))
        )
        {
            Window = "rules/window_arena",
        };
    }
}
