namespace Gemvault.Board;

// Hints for a player who waits.
public partial class GameBoardManager
{
    /// <summary>Shows the best possible move.</summary>
    public void DoHint()
    {
        gameBoardHintEntity.DisplayHint(PossibleSwaps.Dequeue());
        HintCoolDown = gameBoardHintEntity.InactivityBeforeHint;
    }

    /// <summary>Lets the next hint come after a second of rest.</summary>
    public void QuickHint() => InactivityDuration = gameBoardHintEntity.InactivityBeforeHint - 1;
}
