namespace Gemvault.Obstacles;

/// <summary>A beach ball. Every damage takes a hit, with no limit for one step of play.</summary>
public sealed class Ball : Obstacle
{
    protected override string VisualFile => "obstacles/ball";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/ball", "rubber");

    protected override string ClickSound => "b_BALLON_click";
    protected override string HitSound => "b_BALLON_break";
    protected override bool HidesHits => true;
}
