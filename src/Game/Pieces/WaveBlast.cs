using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>A blast that spreads in a circle over the whole board and hits each cell once, as its front arrives there.</summary>
/// <param name="center">Where it starts, in the board's local space.</param>
public sealed class WaveBlast(GameBoardManager board, Vector2 center, GridDamage damage)
{
    private readonly HashSet<GridPosition> reached = [];

    /// <summary>Damages the new cells within a radius, in the board's local space.</summary>
    public void Spread(float radius)
    {
        for (int x = 0; x < board.BoardWidth; x++)
        for (int y = 0; y < board.BoardHeight; y++)
        {
            var cell = new GridPosition(x, y);
            if (Vector2.Distance(board.GetGridPositionLocalPosition(cell), center) < radius && reached.Add(cell))
                board.DamageSlot(damage, cell);
        }
    }

    /// <summary>Hits whatever the front has not reached.</summary>
    public void Finish() => Spread(float.PositiveInfinity);
}
