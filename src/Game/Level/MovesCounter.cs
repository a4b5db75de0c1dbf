/*
 * Keeps the number, its colour and a pulse of the whole node in step with the count passed in.
 * Receive animates a gain first and then hands over to Show, which alone starts or ends the pulse.
 */
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Shows the moves left. The last few are red and pulse.</summary>
public sealed class MovesCounter : Node
{
    private const int FewMoves = 5;
    private const float FlightSeconds = 0.5f;
    private static readonly Color WarningColor = Color.Hex("#e0243c");

    private readonly Label number = new DarkText(70) { Y = -15, MaxWidth = 190 };
    private Tween? pulse;

    public MovesCounter() => Children.Add([new Heading("Level_Moves_Label", 28) { Y = 36, MaxWidth = 176 }, number]);

    public void Show(int count)
    {
        // An empty text means the first showing, which gets no punch.
        bool changes = number.Text.Length > 0;
        number.Text = $"{count}";
        // Low means 1 to 5 moves: 0 does not warn, nor does any count once the level is ending.
        bool isLow = count is > 0 and <= FewMoves && !GameManager.instance.IsEnding;
        number.Style = Theme.Plain(isLow ? WarningColor : Theme.Navy);
        if (changes)
            number.PunchScale(isLow ? 0.35f : 0.15f, 0.3f, 6, 0.5f);
        bool isPulsing = pulse is { IsDone: false };
        if (isLow == isPulsing)
            return;
        pulse?.Kill();
        pulse = isLow ? this.ScaleTo(1.06f, 0.4f).Oscillate() : this.ScaleTo(1, 0.2f);
    }

    /// <summary>Flies extra moves in from a world position.</summary>
    public async Flow Receive(int moves, Vector2 from)
    {
        var gain = new LightText(ReviveOffer.MovesSize) { Text = $"+{moves}", Layer = Engine.Layer.VFX };
        Children.Add(gain);
        // Expects the moves to have been credited already: with 5 gained and a total of 5, the
        // counter reads 0 until the gain lands and Show displays 5.
        number.Text = $"{GameManager.Moves - moves}";
        gain.WorldPosition = from;
        _ = gain.ScaleTo(0.6f, FlightSeconds).Ease(Ease.InQuad);
        await gain.JumpTo(number.Position, 120, 1, FlightSeconds).Ease(Ease.InQuad);
        gain.Destroy();
        Show(GameManager.Moves);
        Particles.Play("arrive", number);
        _ = number.PunchScale(0.5f, 0.4f, 6, 0.5f);
    }
}
