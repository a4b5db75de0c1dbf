using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Testing;

/// <summary>A box whose items count for its goal one by one.</summary>
public abstract class ItemBoxSupport<TItem> : ObstacleSupport
    where TItem : Puppet
{
    protected abstract LegendEntry RandomEntry(RandomSource random, int id);

    public override void Place(RandomBoard board, RegisteredPiece kind)
    {
        for (int tries = board.Random.IntInclusive(1, 4); tries > 0; tries--)
            board.TryPlace(RandomEntry(board.Random, kind.pieceId), board.RandomCell());
    }

    public override int CountCollected(GameBoardManager board, RegisteredPiece kind) =>
        -board.slotGrid.Select(slot => slot.nextPiece).Where(piece => piece?.id == kind.pieceId).Distinct().Sum(piece => piece!.ClearNum);

    public override bool TakesSplash(Piece piece, PieceColors color) => ((ItemBox<TItem>)piece).Wants(color);

    protected static PieceColors[] RandomColors(RandomSource random, int count) =>
        [.. Enumerable.Range(0, count).Select(_ => (PieceColors)(1 << random.Int(Constants.BasicPieceIds.Count())))];
}

/// <summary>A refrigerator with a random number of items.</summary>
public sealed class RefrigeratorSupport : ItemBoxSupport<Puppet>
{
    protected override LegendEntry RandomEntry(RandomSource random, int id) =>
        new(id) { Hits = random.IntInclusive(1, Refrigerator.Capacity) };

    public override bool CountsEachCell(Piece piece) => piece is Refrigerator { Undamaged: false };
}

/// <summary>A soda cupboard with bottles of random number and colours.</summary>
public sealed class SodaCupboardSupport : ItemBoxSupport<Puppet>
{
    protected override LegendEntry RandomEntry(RandomSource random, int id)
    {
        int bottles = random.IntInclusive(1, SodaCupboard.Capacity);
        return new(id) { Hits = bottles, Colors = RandomColors(random, bottles) };
    }
}

/// <summary>A light box with random hits and colours.</summary>
public sealed class LightBoxSupport : ItemBoxSupport<Puppet>
{
    protected override LegendEntry RandomEntry(RandomSource random, int id) =>
        new(id) { Hits = random.IntInclusive(1, LightBox.Capacity), Colors = RandomColors(random, random.IntInclusive(1, 4)) };
}

/// <summary>A bomb box with fuses of random colours.</summary>
public sealed class BombBoxSupport : ItemBoxSupport<BombBoxSub>
{
    protected override LegendEntry RandomEntry(RandomSource random, int id) => new(id) { Colors = RandomColors(random, BombBox.Capacity) };

    /// <summary>Its blast helps every goal, the more the nearer it is.</summary>
    public override float HitValue(Piece piece) => base.HitValue(piece) + 4f / Math.Max(1, piece.ClearNum);
}
