namespace Gemvault.Board;

// Move locks count what a move has set going; actions are what the board ticks until they are done.
public partial class GameBoardManager
{
    public void MoveEventInit()
    {
        PreMoveCheck = MoveCompleteCheck = LateMoveCompleteCheck = () => { };
        MoveLock = LateMoveLock = 0;
    }

    public void IncMoveLock()
    {
        MoveLock++;
        LateMoveLock++;
    }

    public void IncLateMoveLock(int value = 1) => LateMoveLock += value;

    public void DecMoveLock()
    {
        if (MoveLock == 0)
            Stage.Current.Log.Error("MoveLockError");
        if (--MoveLock == 0)
            MoveCompleteCheck();
    }

    public void DecLateMoveLock()
    {
        if (LateMoveLock == 0)
            Stage.Current.Log.Error("LateMoveLockError");
        if (--LateMoveLock == 0)
            LateMoveCompleteCheck();
    }

    public static void LockBoardActive() => instance.boardActiveLock++;

    public static void UnlockBoardActive() => instance.boardActiveLock--;

    /// <summary>Takes on an effect, or a piece that only waits and leaves the board still.</summary>
    public void AddAction(IGameBoardAction? gameBoardAction, bool isTrinket = false)
    {
        if (gameBoardAction is not null)
            (isTrinket ? TrinketActions : ActivatedActions).Add(gameBoardAction);
    }

    public void AddAction(IEnumerable<IGameBoardAction>? gameBoardActions)
    {
        if (gameBoardActions is not null)
            ActivatedActions.AddRange(gameBoardActions);
    }

    public void DoTickActions() => Tick(ActivatedActions);

    public void DoTickTinketActions() => Tick(TrinketActions);

    // What joins during the walk is ticked in the same walk.
    private static void Tick(List<IGameBoardAction> actions)
    {
        for (int i = 0; i < actions.Count; )
        {
            var action = actions[i];
            if (action.Tick())
                i++;
            else
                actions.Remove(action);
        }
    }
}
