/*
 * Steers a glowing star straight towards a world position, frame by frame, then leaves an arrival
 * burst and destroys the node, so one instance serves one flight.
 */
using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The effect of a leftover move, which flies to the board and bursts there.</summary>
public sealed class MoveComet : Node
{
    private const float ArrivalDistance = 2.5f;

    private readonly Particles trail = new("trail");
    private readonly Particles sparks = new("sparkTrail");

    public MoveComet()
    {
        // This layer is behind the HUD.
        Layer = Engine.Layer.VFX;
        Children.Add([
            trail,
            sparks,
            new Sprite("fx/glow")
            {
                Size = new(150, 150),
                Tint = Theme.GlowGold,
                Blend = Blend.Add,
            },
            new Sprite("fx/star_small") { Size = new(74, 74) },
        ]);
    }

    /// <summary>
    /// The star must stay the last child, since it is picked by its position in the list.
    /// </summary>
    protected override void OnStart() => Children[^1].RotateTo(-360, 0.8f).Ease(Ease.Linear).Loop();

    /// <param name="speed">In world units a second.</param>
    public async Flow FlyTo(Vector2 target, float speed, CancellationToken cancel)
    {
        using var end = cancel.Register(Destroy);
        while (Vector2.Distance(WorldPosition, target) > ArrivalDistance)
        {
            await Flow.Frame(1, cancel);
            var offset = target - WorldPosition;
            // Moves by at most the remaining distance: with 100 units left, a step of 10 covers a
            // tenth of the way, while a step of 150 is capped at 1 and lands on the target instead
            // of past it.
            WorldPosition += offset * MathF.Min(1, speed * GameBoardManager.WorldUnit * Stage!.Clock.Delta / offset.Length());
        }
        trail.StopAndDetach();
        sparks.StopAndDetach();
        Particles.Play("arrive", this);
        Destroy();
    }
}
