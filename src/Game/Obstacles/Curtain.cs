// Stub: has only the members that the board calls, and takes no damage.

using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Covers a part of the board until it has collected its colours.</summary>
public sealed class Curtain : Piece
{
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
