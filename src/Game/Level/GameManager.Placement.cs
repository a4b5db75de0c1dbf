using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level;

// Powerups that the player brings along: boosters first, then those of his win streak, then those of a revive.
// A stage that finds no room waits, and tries again after the next move.
public sealed partial class GameManager
{
    private const float PauseBeforeRetry = 0.1f;

    private bool isLookingForRoom;

    /// <summary>A stage found no room, and waits for the next finished move.</summary>
    public bool PendingAssignPowerups { get; private set; }

    /// <summary>The powerups of a revive that are still to be placed.</summary>
    public List<int> RevivePowerupIds { get; private set; } = [];

    /// <summary>Stages that are done, or not needed.</summary>
    public bool AssignedBoostAndRetryPowerups { get; private set; }
    public bool AssignedStreakPowerups { get; private set; }
    public bool AssignedRevivePowerups { get; private set; }

    /// <summary>Powerups on their way to the board.</summary>
    public List<Flow> AssigningPowerupTasks { get; } = [];

    private static bool HasBoosters => UserDataManager.BoostPowerups.Count > 0 || UserDataManager.retryAdPowerup != 0;

    private async Flow AssignPowerups()
    {
        while (AssigningPowerupTasks.Count == 0 && TryNextStage())
        {
            await Flow.Until(() => AssigningPowerupTasks.Count == 0, GameCancellation.Token);
            if (PendingAssignPowerups)
                return;
        }
    }

    /// <summary>Begins the first stage that is due; false when there is none.</summary>
    private bool TryNextStage()
    {
        var setting = gameContextSettings.assignPowerupSetting;
        if (!AssignedBoostAndRetryPowerups && HasBoosters)
            Board.TryAssignBoostAndRetryPowerups(
                cells => Flow.Run(AssignAll(cells, setting.assignBoostInterval, AssignBoostOrRetryPowerup)),
                Postpone,
                () => (PendingAssignPowerups, AssignedBoostAndRetryPowerups) = (false, true)
            );
        else if (!AssignedStreakPowerups && UserDataManager.WinStreak > 0)
            Board.TryAssignStreakPowerups(
                cells => Flow.Run(AssignAllStreakPowerups(UserDataManager.WinStreak, cells)),
                Postpone,
                () => (PendingAssignPowerups, AssignedStreakPowerups) = (false, true)
            );
        else if (!AssignedRevivePowerups && RevivePowerupIds.Count > 0)
            Board.TryAssignRevivePowerups(
                cells => Flow.Run(AssignAll(cells, setting.assignReviveInterval, AssignRevivePowerup)),
                Postpone,
                () => (PendingAssignPowerups, AssignedRevivePowerups) = (false, true)
            );
        else
            return false;
        return true;

        void Postpone() => PendingAssignPowerups = true;
    }

    /// <summary>Places powerups one after the other, and lets the player play when all of them stand.</summary>
    private async Flow AssignAll(Queue<(Slot Cell, int PieceId)> cells, float interval, Func<Slot, int, Flow> assign)
    {
        BeginAssigning();
        while (cells.Count > 0)
        {
            await Flow.Delay(interval, GameCancellation.Token);
            var (cell, piece) = cells.Dequeue();
            AssigningPowerupTasks.Add(assign(cell, piece));
        }
        await Flow.All(AssigningPowerupTasks);
        FinishAssigning();
    }

    private Flow AssignBoostOrRetryPowerup(Slot cell, int piece)
    {
        AudioManager.PlayAudio("g_powerUp_createStart");
        Board.Vibrate();
        return Place(cell, piece, SpawnTypeEnum.BoostSpawn);
    }

    private Flow AssignRevivePowerup(Slot cell, int piece) => Place(cell, piece, SpawnTypeEnum.BoostSpawn);

    /// <summary>The streak box comes, throws its powerups all at once, and leaves.</summary>
    private async Flow AssignAllStreakPowerups(int streakLevel, Queue<(Slot Cell, int PieceId)> cells)
    {
        var cancel = GameCancellation.Token;
        BeginAssigning();
        streakBox.Initialize(streakLevel);
        AudioManager.PlayAudio("g_bagOfTricks_flyIn");
        await Flow.Until(() => streakBox.AssignProgress == StreakBox.Progress.Assigning, cancel);

        int landed = 0;
        while (cells.TryDequeue(out var next))
        {
            AudioManager.PlayAudio("g_bagOfTricks_powerUpFly");
            streakBox.AssignPowerup(
                next.Cell,
                next.PieceId,
                () =>
                {
                    AudioManager.PlayAudio("g_powerUp_createWin");
                    Board.Vibrate();
                    Board.ReplacePiece(next.Cell.GridPosition, next.PieceId, SpawnTypeEnum.StreakSpawn);
                    landed++;
                }
            );
        }
        streakBox.Leave();
        AudioManager.PlayAudio("g_bagOfTricks_flyOut");
        await Flow.Until(() => landed == streakLevel && streakBox.AssignProgress == StreakBox.Progress.Complete, cancel);
        FinishAssigning();
    }

    /// <summary>The board counts as busy from now on, also before the first powerup comes.</summary>
    private void BeginAssigning()
    {
        MutePlayerInputOnGameBoard();
        AssigningPowerupTasks.Add(Flow.Done);
    }

    private void FinishAssigning()
    {
        AssigningPowerupTasks.Clear();
        ReceivePlayerInputOnGameBoard();
    }

    /// <summary>Puts a powerup in the place of a cell's piece, and ends when it stands there.</summary>
    private async Flow Place(Slot cell, int piece, SpawnTypeEnum reason)
    {
        bool isThere = false;
        Board.ReplacePiece(cell.GridPosition, piece, reason).OnSpawnCallback += () => isThere = true;
        await Flow.Until(() => isThere, GameCancellation.Token);
    }

    /// <summary>A move is over: perhaps there is room now. Two moves made in one moment look for it only once.</summary>
    private async Flow OnMoveConsumedAssignPendingPowerups()
    {
        if (isLookingForRoom)
            return;
        isLookingForRoom = true;
        MutePlayerInputOnGameBoard();
        await Flow.Delay(PauseBeforeRetry);
        await Flow.Until(() => Board is { IsAllPiecesOnGameBoardStill: true, GameBoardInactivity: true } && muteInput == 1);
        isLookingForRoom = false;
        ReceivePlayerInputOnGameBoard();
        await AssignPowerups();
    }
}
