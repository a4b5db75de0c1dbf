namespace Gemvault.Board;

/// <summary>The values of <see cref="Slot.FillType"/>: from where a cell is refilled.</summary>
public static class FillTypes
{
    /// <summary>From straight above, or the cell is a spawner.</summary>
    public const int Straight = 2;

    /// <summary>Only from the upper left or upper right neighbour.</summary>
    public const int Diagonal = 1;

    /// <summary>Never: the cell is a hole, holds an immovable piece, or has no supply.</summary>
    public const int None = -2;
}
