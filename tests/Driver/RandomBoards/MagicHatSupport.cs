using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>Hats work only while the level wants purple gems.</summary>
public sealed class MagicHatSupport : ObstacleSupport
{
    public override void Place(RandomBoard board, RegisteredPiece kind)
    {
        base.Place(board, kind);
        board.Goals[Constants.PiecePurpleId] = board.Random.IntInclusive(1, 40);
    }

    /// <summary>Three hits make three gems, which have yet to be matched.</summary>
    public override float HitValue(Piece piece) => piece.CanReceiveDamage ? 1 : 0;
}
