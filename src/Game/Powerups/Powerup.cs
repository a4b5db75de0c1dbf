using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>A piece that a tap, a swap or a blast sets off.</summary>
public abstract class Powerup : Piece
{
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (damage.type != GridDamageType.Powerup) return false;
        boardManager.HandlePowerupStandaloneActivate(this, false);
        return true;
    }
}
