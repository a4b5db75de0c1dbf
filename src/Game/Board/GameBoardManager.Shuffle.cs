namespace Gemvault.Board;

// New arrangements of the pieces.
public partial class GameBoardManager
{
    public void HandleStartShuffle() { }

    /// <summary>Gives a board without a move a new one.</summary>
    public void HandleAutoShuffle() { }

    /// <summary>The shuffle of the dice.</summary>
    public void HandleDiceShuffle(int maxAttempts) { }

    /// <summary>Moves pieces from cell to cell, each to the place that another one leaves.</summary>
    public void DoRearrange(Dictionary<GridPosition, GridPosition> dic) { }
}
