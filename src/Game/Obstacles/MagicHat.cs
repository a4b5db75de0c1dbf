// Stub: has only the members that the board calls, and takes no damage.

using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>Turns pieces into purple gems.</summary>
public sealed class MagicHat : Piece
{
    /// <summary>Batches of gems that the level still needs, or -1 without any.</summary>
    public static int globalClearNum => -1;

    public static void ResetGlobalClearNum() { }

    public static void AddGlobalGemRequirement(int value) { }

    /// <summary>The pieces that are to become gems.</summary>
    public List<GridPosition> targetList { get; } = [];

    public void SetTargetPosition(GridPosition targetPos) => targetList.Add(targetPos);

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
}
