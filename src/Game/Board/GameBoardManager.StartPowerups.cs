using Gemvault.Foundation;
using Gemvault.Level;
using StartCells = System.Collections.Generic.Queue<(Gemvault.Board.Slot Cell, int PieceId)>;

namespace Gemvault.Board;

// Where the powerups go that the player brings along. Each placement answers at once: either that there is no room,
// or with the cells, and then that all of them are chosen.
public partial class GameBoardManager
{
    public void TryAssignBoostAndRetryPowerups(Action<StartCells>? onSucceed, Action? onFail, Action? onComplete)
    {
        List<int> powerups = [.. UserDataManager.BoostPowerups];
        if (UserDataManager.retryAdPowerup != 0) powerups.Add(UserDataManager.retryAdPowerup);
        if (TryAssign(powerups, onSucceed, onFail, onComplete)) UserDataManager.ClearBoostPowerups();
    }

    public void TryAssignStreakPowerups(Action<StartCells>? onSucceed, Action? onFail, Action? onComplete)
    {
        int[] all = [Constants.PieceHRocketId, Constants.PieceBombId, Constants.PieceRainbowId];
        TryAssign(all[..UserDataManager.WinStreak], onSucceed, onFail, onComplete);
    }

    public void TryAssignRevivePowerups(Action<StartCells>? onSucceed, Action? onFail, Action? onComplete) =>
        TryAssign(GameManager.instance.RevivePowerupIds, onSucceed, onFail, onComplete);

    private bool TryAssign(IEnumerable<int> powerups, Action<StartCells>? onSucceed, Action? onFail, Action? onComplete)
    {
        var cells = new StartCells();
        foreach (int powerup in powerups)
            if (GetRandomSlotToReplace() is { } cell) cells.Enqueue((cell, powerup));
        if (cells.Count == 0)
        {
            onFail?.Invoke();
            return false;
        }
        onSucceed?.Invoke(cells);
        onComplete?.Invoke();
        return true;
    }
}
