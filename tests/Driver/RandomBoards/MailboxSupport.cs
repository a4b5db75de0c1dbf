/*
 * Places mailboxes by the default rule, adds a random mail goal, and values a hit by whether the
 * mailbox can take damage.
 */
using Gemvault.Board;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>Mailboxes work only while the level wants mail.</summary>
public sealed class MailboxSupport : ObstacleSupport
{
    public override void Place(RandomBoard board, RegisteredPiece kind)
    {
        base.Place(board, kind);
        board.Goals[Mailbox.MailId] = board.Random.IntInclusive(1, 40);
    }

    /// <summary>
    /// Negated so that a fall in globalClearNum from 12 to 11 reads as a rise of one.
    /// </summary>
    public override int CountCollected(GameBoardManager board, RegisteredPiece kind) => -Mailbox.globalClearNum;

    public override float HitValue(Piece piece) => piece.CanReceiveDamage ? GoalHitValue : 0;
}
