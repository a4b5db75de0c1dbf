using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A pot grows a flower field.</summary>
public sealed class PotFlowerValidator : PieceValidator
{
    public override IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) => [(piece.Goal, 1), (Constants.PieceFlowerFieldId, 0)];
}
