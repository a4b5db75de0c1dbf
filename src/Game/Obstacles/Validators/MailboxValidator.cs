using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A mailbox delivers as much mail as the level asks for.</summary>
public sealed class MailboxValidator : PieceValidator
{
    public override bool StaysForEver => true;

    public override IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) => [(piece.Goal, Unlimited)];

    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(layout.HasGoal(piece.Goal), "needs a mail goal");
}
