using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A bird of stone that comes out of its block under blasts. Matches do nothing to it.</summary>
public sealed class Sculpture : Obstacle
{
    protected override DamageLook MakeDamageLook() => new(Look, "obstacles/sculpture", "stone") { TapDebris = "stoneTap" };

    protected override string ClickSound => "b_CATSTATUE_click";
    protected override string HitSound => ClearNum == 0 ? "b_CATSTATUE_break1" : "b_CATSTATUE_break2";

    protected override bool AcceptsDamage(GridDamage damage) => damage.type == GridDamageType.Powerup;
}
