/*
 * Draws a number of counted wins as a fill and a text, both of which change only when Wins is set.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The rainbow-coloured bar of counted wins, with the super rainbow at its end.</summary>
internal sealed class SuperRainbowBar : Node
{
    private readonly Sprite levelSlider = new("rainbow/bar_fill") { FillKind = FillKind.FromLeft };
    private readonly LightText levelText = new(50, null, Hue.Purple);

    public SuperRainbowBar() =>
        Children.Add([
            new Sprite("rainbow/bar_track"),
            levelSlider,
            levelText,
            new Sprite("powerups/superrainbow") { X = 430 }.FitInto(136),
        ]);

    public int Wins
    {
        set
        {
            // The cast avoids an integer division: 7 of 10 fills 0.7, where int by int would give
            // 0 until the tenth win.
            levelSlider.FillAmount = (float)value / SuperRainbowDataMgr.WinsNeeded;
            levelText.Text = $"{value}/{SuperRainbowDataMgr.WinsNeeded}";
        }
    }
}
