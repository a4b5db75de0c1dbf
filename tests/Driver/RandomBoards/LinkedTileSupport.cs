using Gemvault.Board;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>Cups and ice on random boards: groups of any shape, which may touch each other.</summary>
public abstract class LinkedTileSupport : ObstacleSupport
{
    public override void Place(RandomBoard board, RegisteredPiece kind)
    {
        var random = board.Random;
        for (int groups = random.IntInclusive(1, 3); groups > 0; groups--)
        {
            var cell = board.RandomCell();
            for (int tiles = random.IntInclusive(1, 8); tiles > 0; tiles--)
            {
                int hits = random.IntInclusive(1, kind.pieceInsArgs.pieceMaxClearNum);
                board.TryPlace(new LegendEntry(kind.pieceId) { Hits = hits, Group = (char)groups }, cell);
                cell += random.Pick(GameBoardManager.adjacentLookupDirections);
            }
        }
    }

    /// <summary>A broken cup stays on its tray, and shattering ice for a moment.</summary>
    public override bool TakesSplash(Piece piece, PieceColors color) => piece.ClearNum > 0;

    public override bool TakesBlast(Piece piece) => piece.ClearNum > 0;
}

/// <summary>A cup counts when it breaks, and the last one frees its whole tray.</summary>
public sealed class Cup_127Support : LinkedTileSupport
{
    public override int CountCollected(GameBoardManager board, RegisteredPiece kind) =>
        -board.slotGrid.Count(slot => slot.nextPiece is Cup_127 { ClearNum: > 0 });

    public override float HitValue(Piece piece)
    {
        var core = ((Cup_127)piece).corePiece;
        return base.HitValue(piece) + BlockerValue * (core.groupNum - core.groupClearNum) / core.groupClearNum;
    }
}

/// <summary>Only hits on the weakest blocks bring a group of ice nearer its end.</summary>
public sealed class IceWallSupport : LinkedTileSupport
{
    /// <summary>Ice that shatters is worth no more than a few goal pieces, or it would outweigh every powerup.</summary>
    private const int MostBlocks = 6;

    public override float HitValue(Piece piece)
    {
        var group = ((IceWall)piece).corePiece.subPieces;
        int lead = piece.ClearNum - group.Min(block => block.ClearNum);
        return base.HitValue(piece) * Math.Min(group.Count, MostBlocks) / (piece.ClearNum * (1 + 2 * lead));
    }
}
