// Stub: has only the members that the board calls, and takes no damage.

using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Three birds sleep in it.</summary>
public sealed class BirdNest : Piece
{
    /// <summary>The world position that the birds start from.</summary>
    public Vector2 birdSpawnPosition { get; private set; }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
