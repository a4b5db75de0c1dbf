using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>Grass and flower fields on random boards.</summary>
public sealed class GrassSupport : BlastOnlySupport
{
    /// <summary>Covers about half of the board.</summary>
    public override void Place(RandomBoard board, RegisteredPiece kind)
    {
        var entry = new LegendEntry(kind.pieceId);
        for (int tries = board.Width * board.Height * 2 / 3; tries > 0; tries--)
            board.TryPlace(entry, board.RandomCell());
    }

    /// <summary>Grass that spreads raises the goal, so this counts what is on the board instead of what has left it.</summary>
    public override int CountCollected(GameBoardManager board, RegisteredPiece kind) =>
        -board.slotGrid.Count(slot => slot.bottomPiece?.id == kind.pieceId);
}
