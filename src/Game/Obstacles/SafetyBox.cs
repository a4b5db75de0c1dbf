/*
 * Filters damage down to blasts and leaves the counting of hits to Obstacle, adding only debris,
 * coins and the release of its cells.
 */
using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A safe of two by two cells. Only blasts damage it, and each blast counts once.</summary>
public sealed class SafetyBox : Obstacle
{
    protected override HitRule HitRule => HitRule.OncePerDamage;
    protected override string VisualFile => "obstacles/safetybox";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/safetybox", "safe", "safeChips");

    protected override string ClickSound =>
        ClearNum switch
        {
            5 => "b_SAFE_click3",
            > 1 => "b_SAFE_click2",
            _ => "b_SAFE_click1",
        };
    protected override string HitSound => ClearNum == 0 ? "b_SAFE_break1" : "b_SAFE_break2";
    protected override bool IsWorthFinishing => true;

    /// <summary>
    /// The type is tested first, so that other damage is not recorded in the hit memory.
    /// </summary>
    protected override bool AcceptsDamage(GridDamage damage) => damage.type == GridDamageType.Powerup && base.AcceptsDamage(damage);

    protected override void Break(GridDamage damage, Action? pieceDestroyCallback)
    {
        boardManager.damageVFXPool.Burst(WorldPosition, "coins");
        // The release runs inside Collect, after the safe has counted for its goal; it takes the
        // place of pieceDestroyCallback, which is not called.
        Collect(() => boardManager.ReleaseLargePiece(this, damage));
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (ClearNum > 1)
            DamageView.EmitDebris(ClearNum - 1, damage);
        return base.Annihilated(damage, pieceDestroyCallback);
    }
}
