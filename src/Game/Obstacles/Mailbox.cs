// Stub: has only the members that the board calls, and takes no damage.

using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Sends letters when it is hit.</summary>
public sealed class Mailbox : Piece
{
    public static void SetGlobalClearNum(int value) { }

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
