using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The moves that are left. The last ones glow red and beat.</summary>
public sealed class MovesCounter : Node
{
    private const int Few = 5;
    private const float FlightSeconds = 0.5f;
    private static readonly Color Alarm = Color.Hex("#e0243c");

    private readonly Label number = new DarkText(70) { Y = -15, MaxWidth = 190 };
    private Tween? beat;

    public MovesCounter() => Children.Add([new Heading("Level_Moves_Label", 28) { Y = 36, MaxWidth = 176 }, number]);

    public void Show(int count)
    {
        bool changes = number.Text.Length > 0;
        number.Text = $"{count}";
        bool isTight = count is > 0 and <= Few && !GameManager.instance.IsEnding;
        number.Style = Theme.Plain(isTight ? Alarm : Theme.Navy);
        if (changes)
            number.PunchScale(isTight ? 0.35f : 0.15f, 0.3f, 6, 0.5f);
        if (isTight == beat is { IsDone: false })
            return;
        beat?.Kill();
        beat = isTight ? this.ScaleTo(1.06f, 0.4f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true) : this.ScaleTo(1, 0.2f);
    }

    /// <summary>New moves fly in from a place on the stage.</summary>
    public async Flow Receive(int moves, Vector2 from)
    {
        var gain = new LightText(ReviveOffer.MovesSize) { Text = $"+{moves}", Layer = Engine.Layer.VFX };
        Children.Add(gain);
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
