using Gemvault.Board;
using Gemvault.Level;

namespace Gemvault.Props;

/// <summary>Stands below a column and clears it with one ball.</summary>
public sealed class Cannon() : LineProp("fx/cannon")
{
    public void PropActivate(Grid slotGrid, GridPosition clickPosition) => Fly(clickPosition, vertical: true);

    protected override bool HasPassed(GridPosition cell, GridPosition now) => cell.Y >= now.Y;

    /// <summary>The buttons have made room for it.</summary>
    protected override void End()
    {
        base.End();
        MainGameUIManager.ShowBottomButtons();
    }
}
