using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>A piece that a tap or a swap sets off.</summary>
public abstract class Powerup : Piece
{
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
