using Gemvault.App;
using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>From his corner the helper says to the end what he has begun on the way into the level, until the player begins to play.</summary>
public sealed class HelperAdvice : Node
{
    private const float Patience = 7,
        UnderGoals = 296,
        Gap = 22,
        Lowest = 150,
        Widest = 900;

    private readonly GuideBubble bubble = new();

    public HelperAdvice() => Children.Add(bubble);

    public async Flow Give()
    {
        // First comes what the player has brought.
        await Flow.Until(() => !GameManager.instance.IsInputMuted);
        var board = GameBoardManager.instance;
        float top = Parent!.WorldPosition.Y - UnderGoals,
            bottom = board.WorldPosition.Y + board.BoardHeight * board.slotOriginalInterval / 2 + Gap;
        // Over the tallest boards there is no room for two lines.
        if (top - bottom < Lowest || Advice.End() is not { } text)
            return;
        bubble.Say(text, isSpoken: true);
        if (bubble.Height > top - bottom)
            bubble.Say(text, new(Widest, top - bottom), isSpoken: true);
        bubble.WorldPosition = new(0, bottom + bubble.Height / 2);
        double end = Stage!.Clock.Time + Patience;
        await Flow.Until(() => Stage.Input.AnyDown || Stage.Clock.Time >= end);
        bubble.Hush();
    }
}
