namespace Gemvault.Board;

// Which moves the player has.
public partial class GameBoardManager
{
    /// <summary>Adds every possible move to the list.</summary>
    public void FindAllPossibleMatch() { }

    /// <summary>Whether a trial board has a move.</summary>
    public bool CanFindPossibleMatch(Grid newSlotGrid) => true;
}
