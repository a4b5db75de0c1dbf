/*
 * Leaves hits, score and collecting to Obstacle.
 */
using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A stone sculpture that only blasts damage.</summary>
public sealed class Sculpture : Obstacle
{
    protected override DamageView MakeDamageView() => new(Visual, "obstacles/sculpture", "stone") { TapDebris = "stoneTap" };

    protected override string ClickSound => "b_CATSTATUE_click";
    protected override string HitSound => ClearNum == 0 ? "b_CATSTATUE_break1" : "b_CATSTATUE_break2";

    /// <summary>
    /// Skips the base check and its hit memory, so a blast that arrives twice takes two hits.
    /// </summary>
    protected override bool AcceptsDamage(GridDamage damage) => damage.type == GridDamageType.Powerup;
}
