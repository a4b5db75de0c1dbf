using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A hat makes as many purple gems as the level's goal and its collectors ask for.</summary>
public sealed class MagicHatValidator : PieceValidator
{
    private const int Purple = Constants.PiecePurpleId;

    public override bool StaysForEver => true;

    public override IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) => [(Purple, Unlimited)];

    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(
            layout.HasGoal(Purple) || layout.Pieces.Any(other => other.Validator.IsCollector && other.Colors.Contains(Purple)),
            "needs a purple goal or a purple collector"
        );
}
