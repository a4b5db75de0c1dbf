namespace Gemvault.Level;

// What the developer buttons call.
public sealed partial class GameManager
{
    /// <summary>A tutorial, or an ending that has begun, must run its course.</summary>
    private bool CanForceEnd => levelProgress == LevelProgress.Playing && !IsEnding && !isGivenUp && !GuideManagerInGame.IsGuiding;

    public void ForceCompleteLevel()
    {
        if (!CanForceEnd)
            return;
        Flow.Run(BlockInputForEnding());
        Win();
    }

    public void ForceFailLevel()
    {
        if (CanForceEnd)
            Flow.Run(OnAllMovesConsumed());
    }

    /// <summary>Replaces the basic piece under the pointer, if there is one. Not in a tutorial, whose move it could spoil.</summary>
    public void OnTestItemPointerUp(int itemID, Pointer pointer)
    {
        if (!GuideManagerInGame.IsGuiding && Board.IsPointerOnBoard(pointer.Position, out var cell) && Board.IsSlotSelectable(cell))
            Board.TestReplacePiece(cell, itemID);
    }
}
