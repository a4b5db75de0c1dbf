using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>A move that was left over: it flies to the board like a comet, and bursts there.</summary>
public sealed class MoveComet : Node
{
    private const float Arrived = 2.5f;

    private readonly Particles trail = new("trail"),
        sparks = new("sparkTrail");

    public MoveComet()
    {
        // It comes out from behind the display.
        Layer = Engine.Layer.VFX;
        Children.Add([
            trail,
            sparks,
            new Sprite("fx/glow")
            {
                Size = new(150, 150),
                Tint = Theme.Glow,
                Blend = Blend.Add,
            },
            new Sprite("fx/star_small") { Size = new(74, 74) },
        ]);
    }

    protected override void OnStart() => Children[^1].RotateTo(-360, 0.8f).Ease(Ease.Linear).Loop();

    /// <param name="speed">In world units a second.</param>
    public async Flow FlyTo(Vector2 goal, float speed, CancellationToken cancel)
    {
        using var end = cancel.Register(Destroy);
        while (Vector2.Distance(WorldPosition, goal) > Arrived)
        {
            await Flow.Frame(1, cancel);
            var way = goal - WorldPosition;
            WorldPosition += way * MathF.Min(1, speed * GameBoardManager.WorldUnit * Stage!.Clock.Delta / way.Length());
        }
        trail.LetGo();
        sparks.LetGo();
        Particles.Play("arrive", this);
        Destroy();
    }
}
