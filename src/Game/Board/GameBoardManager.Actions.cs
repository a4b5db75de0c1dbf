namespace Gemvault.Board;

// Move locks count what a move has set going; actions are what the board ticks until they are done.
public partial class GameBoardManager
{
    public void MoveEventInit() { }
    public void IncMoveLock() { }
    public void IncLateMoveLock(int value = 1) { }
    public void DecMoveLock() { }
    public void DecLateMoveLock() { }

    public static void LockBoardActive() => instance.boardActiveLock++;
    public static void UnlockBoardActive() => instance.boardActiveLock--;

    public void AddAction(IGameBoardAction? gameBoardAction, bool isTrinket = false)
    {
        if (gameBoardAction is not null) (isTrinket ? TrinketActions : ActivatedActions).Add(gameBoardAction);
    }

    public void AddAction(IEnumerable<IGameBoardAction>? gameBoardActions)
    {
        if (gameBoardActions is not null) ActivatedActions.AddRange(gameBoardActions);
    }

    public void DoTickActions() { }
    public void DoTickTinketActions() { }
}
