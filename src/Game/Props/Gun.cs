using Gemvault.Board;

namespace Gemvault.Props;

/// <summary>The arrow: it comes in from the left and clears a row.</summary>
public sealed class Gun() : LineProp("fx/arrow")
{
    /// <summary>Wherever it was taken from, it flies across the middle of the board.</summary>
    public void PropActivate(Grid slotGrid, GridPosition clickPosition)
    {
        X = 0;
        Fly(clickPosition, vertical: false);
    }

    protected override bool HasPassed(GridPosition cell, GridPosition now) => cell.X <= now.X;
}
