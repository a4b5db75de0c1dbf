namespace Gemvault.Board;

// Hints for an idle player.
public partial class GameBoardManager
{
    /// <summary>Shows the best possible move.</summary>
    public void DoHint()
    {
        gameBoardHintEntity.DisplayHint(PossibleSwaps.Dequeue());
        HintCoolDown = gameBoardHintEntity.InactivityBeforeHint;
    }

    /// <summary>Makes the next hint appear after one more idle second.</summary>
    public void QuickHint() => InactivityDuration = gameBoardHintEntity.InactivityBeforeHint - 1;
}
