// Stub: has only the members that the board calls, and takes no damage.

using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Covers neighbouring cells as one patch.</summary>
public sealed class Butter : Piece
{
    public static void SetBoardSize(int xMax, int yMax) { }

    public static void UpdateAll() { }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
