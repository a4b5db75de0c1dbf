using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A safe of two by two cells. Only blasts crack it, and each blast counts once.</summary>
public sealed class SafetyBox : Piece
{
    protected override HitRule HitRule => HitRule.BlowOnce;
    protected override string LookFile => "obstacles/safetybox";
    protected override StageLook MakeStages() => new(Look, "obstacles/safetybox", "safe", "safeChips");
    protected override string ClickSound => ClearNum switch { 5 => "b_SAFE_click3", > 1 => "b_SAFE_click2", _ => "b_SAFE_click1" };
    protected override string HitSound => ClearNum == 0 ? "b_SAFE_break1" : "b_SAFE_break2";
    protected override bool IsWorthFinishing => true;

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (damage.type != GridDamageType.Powerup || !Memory.Takes(damage) || !LoseStage(damage)) return false;
        boardManager.damageVFXPool.Burst(WorldPosition, "coins");
        BeCollected(() => boardManager.ReleaseLargePiece(this, damage));
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (ClearNum > 1) Stages.Scatter(ClearNum - 1, damage);
        return base.Annihilated(damage, pieceDestroyCallback);
    }
}
