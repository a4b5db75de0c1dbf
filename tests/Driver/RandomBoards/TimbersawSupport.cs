/*
 * Scatters saws by offering the board one to five random entries, each of which is skipped if its
 * cells are not free.
 */
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>Saws on random boards, with logs of any length and direction.</summary>
public sealed class TimbersawSupport : ObstacleSupport
{
    public override void Place(RandomBoard board, RegisteredPiece kind)
    {
        var random = board.Random;
        for (int tries = random.IntInclusive(1, 5); tries > 0; tries--)
        {
            int length = random.IntInclusive(2, 5);
            // A length of 4 gives a size of 4 by 1 or 1 by 4.
            var entry = new LegendEntry(kind.pieceId)
            {
                Size = random.Chance(0.5f) ? (length, 1) : (1, length),
                PointsBack = random.Chance(0.5f),
            };
            board.TryPlace(entry, board.RandomCell());
        }
    }
}
