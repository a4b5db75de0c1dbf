/*
 * Logs powerup damage cell by cell, so that a test can compare what a blast hit with a drawn map.
 * The constructor puts one tile into the bottom layer of each active slot and keeps it by
 * position; the tiles collect the damage, and the readers only query those lists. Build it after
 * the board and before the blast.
 */
using Gemvault.Board;

namespace Gemvault.Powerups.Tests;

/// <summary>Puts a bottom piece into every cell that records the blasts that reach it.</summary>
public sealed class BlastRecorder
{
    private readonly BoardFixture board;
    private readonly Dictionary<GridPosition, Tile> tiles = [];

    public BlastRecorder(BoardFixture board)
    {
        this.board = board;
        foreach (var slot in board.Board.slotGrid)
            if (slot.IsActive)
                slot.bottomPiece = tiles[slot.GridPosition] = new Tile();
    }

    /// <summary>How often each cell was hit: . for never, # for a hole.</summary>
    public string Hits =>
        string.Join(
            '\n',
            Enumerable
                .Range(0, board.Board.BoardHeight)
                .Select(y => string.Concat(Enumerable.Range(0, board.Board.BoardWidth).Select(x => Letter(new(x, y)))))
        );

    public int Total => tiles.Values.Sum(tile => tile.Blasts.Count);

    public IEnumerable<GridDamage> BlastsAt(int x, int y) => tiles[new(x, y)].Blasts;

    /// <summary>
    /// Two hits give '2'; the sum yields a digit only for counts up to nine.
    /// </summary>
    private char Letter(GridPosition cell) =>
        !tiles.TryGetValue(cell, out var tile) ? '#'
        : tile.Blasts.Count == 0 ? '.'
        : (char)('0' + tile.Blasts.Count);

    private sealed class Tile : Piece
    {
        public Tile() => ClearNum = 1;

        public List<GridDamage> Blasts { get; } = [];

        public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
        {
            // Damage of other types leaves no trace in the counts.
            if (damage.type == GridDamageType.Powerup)
                Blasts.Add(damage);
            return false;
        }
    }
}
