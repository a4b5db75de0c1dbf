/*
 * Filters damage by its type and adds a burst of coins to the usual break of an obstacle.
 */
using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A jar of coins that only blasts can break.</summary>
public sealed class Coinjar : Obstacle
{
    protected override string VisualFile => "obstacles/coinjar";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/coinjar", "glass");

    protected override string ClickSound => "b_COINPOT_click";
    protected override string HitSound => "b_COINPOT_break";
    protected override bool HidesHits => true;

    protected override bool AcceptsDamage(GridDamage damage) => damage.type == GridDamageType.Powerup;

    protected override void Break(GridDamage damage, Action? pieceDestroyCallback)
    {
        // The burst is only an effect and this override credits nothing; it is placed before the
        // base call, while the jar still stands at its position.
        boardManager.damageVFXPool.Burst(WorldPosition, "coins");
        base.Break(damage, pieceDestroyCallback);
    }
}
