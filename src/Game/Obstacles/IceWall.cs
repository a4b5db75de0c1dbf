// Stub: has only the members that the board calls, and takes no damage.

using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Ice over several cells that breaks as a whole.</summary>
public sealed class IceWall : Piece
{
    public static void SetBoardSize(int xMax, int yMax) { }

    public static void UpdateAll() { }

    public static void GenerateCracks() { }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
