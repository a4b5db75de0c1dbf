using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level;

// Places the powerups that the player brings, in three stages: boosters, win streak, revive. A stage that finds no free cells is retried
// after the next move.
public sealed partial class GameManager
{
    private const float PauseBeforeRetry = 0.1f;

    private bool isRetryingPlacement;

    /// <summary>A stage found no free cells and waits for the next move to finish.</summary>
    public bool PendingAssignPowerups { get; private set; }

    /// <summary>The powerups of a revive that are still to be placed.</summary>
    public List<int> RevivePowerupIds { get; private set; } = [];

    /// <summary>True when this stage is done or not needed; likewise the next two.</summary>
    public bool AssignedBoostAndRetryPowerups { get; private set; }
    public bool AssignedStreakPowerups { get; private set; }
    public bool AssignedRevivePowerups { get; private set; }

    /// <summary>The placements that are in progress.</summary>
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

    /// <summary>Starts the first stage that is due; returns false if there is none.</summary>
    private bool TryNextStage()
    {
        var setting = gameContextSettings.assignPowerupSetting;
        if (!AssignedBoostAndRetryPowerups && HasBoosters)
            Board.TryAssignBoostAndRetryPowerups(
                cells => Flow.Run(AssignAll(cells, setting.assignBoostInterval, AssignBoostOrRetryPowerup)),
                Postpone,
                () =>
                {
                    PendingAssignPowerups = false;
                    AssignedBoostAndRetryPowerups = true;
                }
            );
        else if (!AssignedStreakPowerups && UserDataManager.WinStreak > 0)
            Board.TryAssignStreakPowerups(
                cells => Flow.Run(AssignAllStreakPowerups(UserDataManager.WinStreak, cells)),
                Postpone,
                () =>
                {
                    PendingAssignPowerups = false;
                    AssignedStreakPowerups = true;
                }
            );
        else if (!AssignedRevivePowerups && RevivePowerupIds.Count > 0)
            Board.TryAssignRevivePowerups(
                cells => Flow.Run(AssignAll(cells, setting.assignReviveInterval, AssignRevivePowerup)),
                Postpone,
                () =>
                {
                    PendingAssignPowerups = false;
                    AssignedRevivePowerups = true;
                }
            );
        else
            return false;
        return true;

        void Postpone() => PendingAssignPowerups = true;
    }

    /// <summary>Places powerups one after the other, with the input blocked until all have spawned.</summary>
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
        return SpawnPowerup(cell, piece, SpawnTypeEnum.BoostSpawn);
    }

    private Flow AssignRevivePowerup(Slot cell, int piece) => SpawnPowerup(cell, piece, SpawnTypeEnum.BoostSpawn);

    /// <summary>Brings in the <see cref="StreakBox"/>, which throws all its powerups at once and leaves.</summary>
    private async Flow AssignAllStreakPowerups(int streakLevel, Queue<(Slot Cell, int PieceId)> cells)
    {
        var cancel = GameCancellation.Token;
        BeginAssigning();
        streakBox.Initialize(streakLevel);
        AudioManager.PlayAudio("g_bagOfTricks_flyIn");
        await Flow.Until(() => streakBox.AssignProgress == AssignStreakBoxPowerupProgress.Assigning, cancel);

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
        await Flow.Until(() => landed == streakLevel && streakBox.AssignProgress == AssignStreakBoxPowerupProgress.Complete, cancel);
        FinishAssigning();
    }

    /// <summary>Blocks the input and adds a placeholder task, so that the board counts as busy before the first powerup appears.</summary>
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

    /// <summary>
    /// Replaces a cell's piece with a powerup and waits until it has spawned. On a moving board the next powerup may land in the same cell
    /// and replace it first.
    /// </summary>
    private async Flow SpawnPowerup(Slot cell, int piece, SpawnTypeEnum reason)
    {
        bool isThere = false;
        var powerup = Board.ReplacePiece(cell.GridPosition, piece, reason);
        int generation = powerup.Generation;
        powerup.OnSpawnCallback += () => isThere = true;
        await Flow.Until(() => isThere || IsGone(), GameCancellation.Token);

        bool IsGone() => powerup.Generation != generation || powerup.CurrentState == Piece.State.Disposed;
    }

    /// <summary>Retries the postponed stage after a move. It runs only once, even if two moves finish together.</summary>
    private async Flow OnMoveConsumedAssignPendingPowerups()
    {
        if (isRetryingPlacement)
            return;
        isRetryingPlacement = true;
        MutePlayerInputOnGameBoard();
        await Flow.Delay(PauseBeforeRetry);
        await Flow.Until(() => Board is { IsAllPiecesOnGameBoardStill: true, GameBoardInactivity: true } && muteInput == 1);
        isRetryingPlacement = false;
        ReceivePlayerInputOnGameBoard();
        await AssignPowerups();
    }
}
