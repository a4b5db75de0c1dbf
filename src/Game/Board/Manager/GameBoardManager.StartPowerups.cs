using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Powerups;
using StartCells = System.Collections.Generic.Queue<(Gemvault.Board.Slot Cell, int PieceId)>;

namespace Gemvault.Board;

// Where the powerups go that the player brings along. Each placement answers at once: either that there is no room,
// or with the cells, and then that all of them are chosen.
public partial class GameBoardManager
{
    /// <summary>The score of a cell that gets no powerup, and the lowest one of a cell that may get one.</summary>
    private const int NoPlace = -100_000,
        LowestPlace = -99_999;
    private const int BesidePowerup = 600,
        AcrossFromPowerup = 300;

    private static readonly Predicate<Piece> isNotFalling = piece => piece.CurrentState != Piece.State.Moving;

    /// <summary>How good each cell is for a powerup of the start, by column and row.</summary>
    public int[,] startScoreGrid { get; private set; } = new int[0, 0];
    public int availableStartPowerupSlotCount { get; private set; }

    /// <summary>Scores all cells anew. Only plain pieces give way, and rather those that no good move needs.</summary>
    public void CalcStartScore()
    {
        startScoreGrid = new int[BoardWidth, BoardHeight];
        foreach (var slot in slotGrid)
            if (slot is not { IsActive: true, upperPiece: null, nextPiece: BasicPiece })
                StartScore(slot.GridPosition) = NoPlace;
        foreach (var slot in slotGrid)
            if (slot.IsActive && IsSlotSwappable(slot.GridPosition))
                SpareMovesTo(slot.GridPosition);
        foreach (var slot in slotGrid)
            if (slot is { IsActive: true, upperPiece: null, nextPiece: Powerup })
                KeepDistanceTo(slot.GridPosition);
        availableStartPowerupSlotCount = startScoreGrid.Cast<int>().Count(score => score >= LowestPlace);
    }

    private ref int StartScore(GridPosition cell) => ref startScoreGrid[cell.X, cell.Y];

    /// <summary>From each side only the best match of a swap counts.</summary>
    private void SpareMovesTo(GridPosition center)
    {
        foreach (var direction in adjacentLookupDirections)
        foreach (int index in matchCheckOrder)
            if (CheckMatchScoreAt(center, center + direction, index))
                break;
    }

    /// <summary>Whether swapping a piece to a cell makes a match there; the cells that it needs are then kept free for it.</summary>
    public bool CheckMatchScoreAt(GridPosition centerPosition, GridPosition fromPosition, int checkPowerupIndex)
    {
        if (
            !GridMath.IsPositionOnBoard(slotGrid, fromPosition, out var from)
            || !IsSlotSwappable(fromPosition)
            || from.nextPiece is not { } moved
        )
            return false;
        var center = slotGrid[centerPosition];
        if (center.nextPiece?.id == moved.id)
            return false;

        ExchangePieces(center, from);
        matchCells.Clear();
        group.Gather(slotGrid, centerPosition, isNotFalling);
        bool isMatch =
            checkPowerupIndex < 0
                ? FindLine(centerPosition, matchCells)
                : powerupSetting
                    .registeredPowerups[checkPowerupIndex]
                    .shapes.Exists(shape => shape.FitInCenter(centerPosition, group.Cells, matchCells));
        ExchangePieces(center, from);
        if (!isMatch)
            return false;

        // The centre is where the match will stand, whatever lies there now.
        var (needed, target) = checkPowerupIndex switch
        {
            4 => (-9999, -99),
            1 => (-3999, -39),
            2 or 3 => (-2999, -29),
            0 => (-1999, -19),
            _ => (-999, -9),
        };
        foreach (var cell in matchCells.Append(fromPosition))
            if (cell != centerPosition)
                StartScore(cell) = Math.Min(StartScore(cell), needed);
        StartScore(centerPosition) = Math.Min(StartScore(centerPosition), target);
        return true;
    }

    /// <summary>Powerups spread over the board.</summary>
    private void KeepDistanceTo(GridPosition powerup)
    {
        for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
        {
            var cell = powerup + new GridPosition(x, y);
            if (cell != powerup && GridMath.IsPositionOnBoard(slotGrid, cell) && StartScore(cell) >= LowestPlace)
                StartScore(cell) -= x != 0 && y != 0 ? AcrossFromPowerup : BesidePowerup;
        }
    }

    /// <summary>One of the best cells. It is not chosen again, and its neighbours rather not.</summary>
    public Slot GetRandomStartPowerupSlot()
    {
        var free = slotGrid.Where(slot => StartScore(slot.GridPosition) >= LowestPlace).ToArray();
        int best = free.Max(slot => StartScore(slot.GridPosition));
        var chosen = Stage!.Random.Pick(free.Where(slot => StartScore(slot.GridPosition) == best).ToArray());
        KeepDistanceTo(chosen.GridPosition);
        StartScore(chosen.GridPosition) = NoPlace;
        return chosen;
    }

    /// <summary>The powerup won for a retry, then the start boosters. They leave room for those of the win streak, which come next.</summary>
    public void TryAssignBoostAndRetryPowerups(
        Action<StartCells>? onAssignBoostAndRetrySucceed,
        Action? onAssignBoostAndRetryFail,
        Action? onAssignBoostAndRetryComplete
    )
    {
        int retry = UserDataManager.retryAdPowerup;
        int[] powerups = [.. retry == 0 ? [] : new[] { retry }, .. UserDataManager.BoostPowerups];
        if (powerups.Length > 0)
        {
            CalcStartScore();
            if (availableStartPowerupSlotCount < powerups.Length + UserDataManager.WinStreak)
            {
                onAssignBoostAndRetryFail?.Invoke();
                return;
            }
            var cells = ChooseCells(powerups);
            UserDataManager.ClearBoostPowerups();
            onAssignBoostAndRetrySucceed?.Invoke(cells);
        }
        onAssignBoostAndRetryComplete?.Invoke();
    }

    public void TryAssignStreakPowerups(
        Action<StartCells>? onAssignStreakSucceed,
        Action? onAssignStreakFail,
        Action? onAssignStreakComplete
    )
    {
        CalcStartScore();
        int rocket = Stage!.Random.Chance(0.5f) ? Constants.PieceHRocketId : Constants.PieceVRocketId;
        int[] powerups = [.. new[] { rocket, Constants.PieceBombId, Constants.PieceRainbowId }.Take(UserDataManager.WinStreak)];
        if (availableStartPowerupSlotCount < powerups.Length)
        {
            onAssignStreakFail?.Invoke();
            return;
        }
        if (powerups.Length > 0)
            onAssignStreakSucceed?.Invoke(ChooseCells(powerups));
        onAssignStreakComplete?.Invoke();
    }

    private StartCells ChooseCells(int[] powerups) => new(powerups.Select(powerup => (GetRandomStartPowerupSlot(), powerup)));

    /// <summary>The powerups of a revive go anywhere but onto goals and beside each other.</summary>
    public void TryAssignRevivePowerups(
        Action<StartCells>? onAssignReviveSucceed,
        Action? onAssignReviveFail,
        Action? onAssignReviveComplete
    )
    {
        int[] powerups = [.. GameManager.instance.RevivePowerupIds];
        var cells = new StartCells();
        var free = CellsForRevive();
        if (free.Count >= powerups.Length)
        {
            Stage!.Random.Shuffle(free);
            foreach (int powerup in powerups.TakeWhile(_ => free.Count > 0))
            {
                var chosen = free[0];
                cells.Enqueue((chosen, powerup));
                free.RemoveAll(slot => slot == chosen || GridMath.IsPositionDiagonal(chosen.GridPosition, slot.GridPosition));
            }
        }
        if (cells.Count < powerups.Length)
        {
            onAssignReviveFail?.Invoke();
            return;
        }
        GameManager.instance.RevivePowerupIds.Clear();
        if (powerups.Length > 0)
            onAssignReviveSucceed?.Invoke(cells);
        onAssignReviveComplete?.Invoke();
    }

    /// <summary>Cells of free plain pieces that are no goal. Where every colour is one, they all will do: the player has paid for his powerups.</summary>
    private List<Slot> CellsForRevive()
    {
        List<Slot> plain =
        [
            .. slotGrid.Where(slot =>
                slot is { IsActive: true, upperPiece: null, HasMoveConstrain: false, nextPiece: { CurrentMatch: null } piece }
                && Constants.BasicPieceIds.Contains(piece.id)
            ),
        ];
        List<Slot> noGoals = [.. plain.Where(slot => !GameManager.LevelTarget.IsThisPieceTarget(slot.nextPiece!.id, out _))];
        return noGoals.Count > 0 ? noGoals : plain;
    }
}
