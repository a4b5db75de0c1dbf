using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

/// <summary>Pieces of one colour that go together, and the powerup that comes of them.</summary>
public sealed class Match
{
    public List<GridPosition> MatchingPositions { get; } = [];
    public List<Piece> MatchingPieces { get; } = [];
    public GridPosition CenterPosition { get; set; }
    public BasicPiece? CenterPiece { get; set; }

    /// <summary>The powerup that it creates; none for three in a line.</summary>
    public PowerupTemplate? SpawnedPowerup { get; set; }

    /// <summary>True when it was made while the leftover moves were paid out.</summary>
    public bool isReward { get; set; }

    /// <summary>True when the player's swap made it, false in a cascade.</summary>
    public bool fromSwap { get; set; }

    /// <summary>Pieces of a plain match that are still on their way out.</summary>
    public int matchPieceCnt { get; set; }

    /// <summary>Takes a piece in, unless it already belongs to a match.</summary>
    public void AddPiece(Piece piece)
    {
        if (piece.CurrentMatch is not null)
            return;
        MatchingPositions.Add(piece.GridPosition);
        MatchingPieces.Add(piece);
        piece.CurrentMatch = this;
    }
}
