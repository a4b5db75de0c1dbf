// Stub: has only the members that the board calls, and takes no damage.

using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Cups that stand together as one group.</summary>
public sealed class Cup_127 : Piece
{
    public static void SetBoardSize(int xMax, int yMax) { }

    public static void UpdateAll() { }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
