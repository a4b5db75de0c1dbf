namespace Gemvault.Board;

/// <summary>One cell of the board; a cell that is not active lies outside the playing field.</summary>
public partial class Slot : Node
{
    public GridPosition GridPosition { get; private set; }
    public bool IsSpawner { get; private set; }

    public void InitializeSlot(GridPosition gridPosition, bool isActive, bool isSpawner) =>
        (GridPosition, IsActive, IsSpawner) = (gridPosition, isActive, isSpawner);
}
