using Gemvault.Board;
using Gemvault.Level;

namespace Gemvault.Props;

/// <summary>The cannon prop: clears a column from below.</summary>
public sealed class Cannon() : LineProp("fx/cannon")
{
    public void PropActivate(Grid slotGrid, GridPosition clickPosition) => Fly(clickPosition, vertical: true);

    protected override bool HasPassed(GridPosition cell, GridPosition now) => cell.Y >= now.Y;

    /// <summary>Brings back the bottom buttons, which were hidden for the cannon.</summary>
    protected override void End()
    {
        base.End();
        MainGameUIManager.ShowBottomButtons();
    }
}
