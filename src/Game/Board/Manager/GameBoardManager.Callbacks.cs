/*
 * Keeps actions per board cell and runs a repeating timer for subscribers. The public register and
 * unregister methods only choose one of three dictionaries; Register and UnRegister do the work,
 * joining a cell's actions into one delegate. The timer is independent of them and raises nothing
 * until StartSubUpdate is called. ExceedMoveInterval stands apart: it spaces out pieces that enter
 * the same cell.
 */
namespace Gemvault.Board;

// Per-cell callbacks and the periodic sub-update.
public partial class GameBoardManager
{
    public readonly Dictionary<GridPosition, Action> PositionBottomDamagedCallbacks = [];
    public readonly Dictionary<GridPosition, Action> PositionAdjacentDamagedCallbacks = [];
    public readonly Dictionary<GridPosition, Action> PositionEnterCollectCallbacks = [];

    /// <summary>Raised every <see cref="subUpdateIntervalFrame"/> frames after <see cref="StartSubUpdate"/>.</summary>
    public event Action? SubUpdateCallbacks;

    public void RegisterBottomDamagedCallback(GridPosition cell, Action callback) =>
        Register(PositionBottomDamagedCallbacks, cell, callback);

    public void RegisterAdjacentDamagedCallback(GridPosition cell, Action callback) =>
        Register(PositionAdjacentDamagedCallbacks, cell, callback);

    public void RegisterEnterCollectCallback(GridPosition cell, Action callback) => Register(PositionEnterCollectCallbacks, cell, callback);

    public void UnRegisterBottomDamagedCallback(GridPosition cell, Action callback) =>
        UnRegister(PositionBottomDamagedCallbacks, cell, callback);

    public void UnRegisterAdjacentDamagedCallback(GridPosition cell, Action callback) =>
        UnRegister(PositionAdjacentDamagedCallbacks, cell, callback);

    public void UnRegisterEnterCollectCallback(GridPosition cell, Action callback) =>
        UnRegister(PositionEnterCollectCallbacks, cell, callback);

    public void RegisterSubUpdate(Action callback) => SubUpdateCallbacks += callback;

    public void UnRegisterSubUpdate(Action callback) => SubUpdateCallbacks -= callback;

    /// <summary>
    /// Each call starts another endless loop, so a second call would raise the event twice per
    /// interval.
    /// </summary>
    public void StartSubUpdate() => Flow.Run(SubUpdate());

    private async Flow SubUpdate()
    {
        while (true)
        {
            await Flow.Frame(subUpdateIntervalFrame);
            SubUpdateCallbacks?.Invoke();
        }
    }

    /// <summary>
    /// A missing cell yields null, and null + callback is just the callback. An action registered
    /// twice runs twice.
    /// </summary>
    private static void Register(Dictionary<GridPosition, Action> callbacks, GridPosition cell, Action callback) =>
        callbacks[cell] = callbacks.GetValueOrDefault(cell) + callback;

    private static void UnRegister(Dictionary<GridPosition, Action> callbacks, GridPosition cell, Action callback)
    {
        if (!callbacks.TryGetValue(cell, out var all))
            return;
        // Subtracting the last action gives null, so the entry is removed rather than left with a
        // null delegate. An action registered twice loses one registration per call.
        if (all - callback is { } left)
            callbacks[cell] = left;
        else
            callbacks.Remove(cell);
    }

    /// <summary>Whether enough time has passed for a piece (null for a new one) to follow the previous one into a cell.</summary>
    public bool ExceedMoveInterval(Piece? piece, GridPosition moveToPosition)
    {
        var slot = slotGrid[moveToPosition];
        if (piece is null)
            return HasPassed(slot.LastSpawnTime) && HasPassed(slot.LastFireTime);
        // The && binds first: a piece that already has a target cell passes at once, while others
        // need both the fire interval and their own move delay.
        return piece.MovingToSlot is not null || HasPassed(slot.LastFireTime) && piece.MoveCheck(pieceAnimationSetting.pieceMoveDelay);

        bool HasPassed(double since) => Stage!.Clock.Time - since >= pieceAnimationSetting.pieceMoveInterval;
    }
}
