namespace Gemvault.Obstacles;

/// <summary>A beach ball. It feels everything that comes near it, as often as it comes, and then bursts.</summary>
public sealed class Ball : Obstacle
{
    protected override string LookFile => "obstacles/ball";

    protected override DamageLook MakeDamageLook() => new(Look, "obstacles/ball", "rubber");

    protected override string ClickSound => "b_BALLON_click";
    protected override string HitSound => "b_BALLON_break";
    protected override bool HidesHits => true;
}
