/*
 * Random placement and move values for pieces that collect a colour. The shared base draws a
 * legend entry with random hits, one colour and a size, then offers it to the board. Subclasses
 * supply only the size and whether the piece may point back, and the judging overrides apply to
 * both.
 */
using Gemvault.Board;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>Curtains and drills: hits are wasted on them, but their colour is as good as a goal.</summary>
public abstract class CollectorSupport : ObstacleSupport
{
    public override void Place(RandomBoard board, RegisteredPiece kind)
    {
        // A try that does not fit is dropped, so fewer pieces than tries, even none, may appear.
        var random = board.Random;
        for (int tries = random.IntInclusive(1, 4); tries > 0; tries--)
        {
            // The shift sets a single colour bit: a draw of 0 gives 1, a draw of 4 gives 16.
            var entry = new LegendEntry(kind.pieceId)
            {
                Hits = random.IntInclusive(1, 15),
                Colors = [(PieceColors)(1 << random.Int(5))],
                Size = PickSize(random),
                PointsBack = CanPointBack && random.Chance(0.5f),
            };
            board.TryPlace(entry, board.RandomCell());
        }
    }

    protected abstract bool CanPointBack { get; }

    protected abstract (int Width, int Height) PickSize(RandomSource random);

    public override bool TakesSplash(Piece piece, PieceColors color) => false;

    public override bool TakesBlast(Piece piece) => false;

    /// <summary>
    /// Basic piece ids run one ahead of colour indexes here, so ColorIndex 2 gives 1 for id 3 and 0
    /// for other ids.
    /// </summary>
    public override float ColorValue(Piece piece, int basicPieceId) => ((Collector)piece).ColorIndex + 1 == basicPieceId ? 1 : 0;
}

/// <inheritdoc/>
public sealed class CurtainSupport : CollectorSupport
{
    protected override bool CanPointBack => false;

    protected override (int Width, int Height) PickSize(RandomSource random) => (random.IntInclusive(1, 3), random.IntInclusive(2, 4));
}

/// <inheritdoc/>
public sealed class DrillSupport : CollectorSupport
{
    protected override bool CanPointBack => true;

    protected override (int Width, int Height) PickSize(RandomSource random) => random.Chance(0.5f) ? (2, 1) : (1, 2);
}
