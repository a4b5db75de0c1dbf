using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

/// <summary>Matched pieces of one colour, and the powerup that they create.</summary>
public sealed class Match
{
    public List<GridPosition> MatchingPositions { get; } = [];
    public List<Piece> MatchingPieces { get; } = [];
    public GridPosition CenterPosition { get; set; }
    public BasicPiece? CenterPiece { get; set; }

    /// <summary>The powerup that it creates; null for three in a line.</summary>
    public PowerupTemplate? SpawnedPowerup { get; set; }

    /// <summary>True when it was made during the payout of leftover moves.</summary>
    public bool isReward { get; set; }

    /// <summary>True when the player's swap made it, false in a cascade.</summary>
    public bool fromSwap { get; set; }

    /// <summary>Pieces of a three-in-a-line match that are still disappearing.</summary>
    public int matchPieceCnt { get; set; }

    /// <summary>Adds a piece, unless it already belongs to a match.</summary>
    public void AddPiece(Piece piece)
    {
        if (piece.CurrentMatch is not null)
            return;
        MatchingPositions.Add(piece.GridPosition);
        MatchingPieces.Add(piece);
        piece.CurrentMatch = this;
    }
}
