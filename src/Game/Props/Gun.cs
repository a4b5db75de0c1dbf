using Gemvault.Board;

namespace Gemvault.Props;

/// <summary>The arrow prop: clears a row from the left.</summary>
public sealed class Gun() : LineProp("fx/arrow")
{
    /// <summary>The animation is centred on the board, wherever the prop was created.</summary>
    public void PropActivate(Grid slotGrid, GridPosition clickPosition)
    {
        X = 0;
        Fly(clickPosition, vertical: false);
    }

    protected override bool HasPassed(GridPosition cell, GridPosition now) => cell.X <= now.X;
}
