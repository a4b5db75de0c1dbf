using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A lawn counts for its own goal, and spreads grass.</summary>
public sealed class LawnValidator : PieceValidator
{
    public override IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) => [(piece.Goal, 1), (Constants.PieceGrassId, 0)];
}
