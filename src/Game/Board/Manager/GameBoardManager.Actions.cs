namespace Gemvault.Board;

// Move locks count the unfinished consequences of a move. Actions are ticked every frame until they finish.
public partial class GameBoardManager
{
    public void MoveEventInit()
    {
        PreMoveCheck = null;
        MoveCompleteCheck = null;
        LateMoveCompleteCheck = null;
        MoveLock = 0;
        LateMoveLock = 0;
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
        MoveLock--;
        if (MoveLock == 0)
            MoveCompleteCheck?.Invoke();
    }

    public void DecLateMoveLock()
    {
        if (LateMoveLock == 0)
            Stage.Current.Log.Error("LateMoveLockError");
        LateMoveLock--;
        if (LateMoveLock == 0)
            LateMoveCompleteCheck?.Invoke();
    }

    /// <summary>Clears <see cref="LateMoveLock"/> without calling the hook. Sound only while no other effect holds one.</summary>
    public void LateMoveUnlock()
    {
        if (LateMoveLock != 1)
            Stage.Current.Log.Error("LateMoveUnlockError");
        LateMoveLock = 0;
    }

    public static void LockBoardActive() => instance.boardActiveLock++;

    public static void UnlockBoardActive() => instance.boardActiveLock--;

    /// <summary>Registers an action. Unlike other actions, a trinket does not keep the board from being idle.</summary>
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

    // Actions added during the loop are ticked in the same frame.
    private static void Tick(List<IGameBoardAction> actions)
    {
        for (int i = 0; i < actions.Count; )
        {
            var action = actions[i];
            if (action?.Tick() == true)
                i++;
            else
                actions.RemoveAt(i);
        }
    }
}
