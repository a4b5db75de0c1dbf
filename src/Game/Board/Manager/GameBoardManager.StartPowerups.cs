using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Powerups;
using StartCells = System.Collections.Generic.Queue<(Gemvault.Board.Slot Cell, int PieceId)>;

namespace Gemvault.Board;

// Choosing cells for booster, streak and revive powerups. Each TryAssign method calls back synchronously:
// either Fail, or Succeed with the cells (if there are any powerups) and then Complete.
public partial class GameBoardManager
{
    /// <summary>The score of a cell that must not get a powerup.</summary>
    private const int ExcludedScore = -100_000;

    /// <summary>The lowest score of a cell that may get a powerup.</summary>
    private const int MinEligibleScore = -99_999;
    private const int AdjacentPowerupPenalty = 600;
    private const int DiagonalPowerupPenalty = 300;

    private static readonly Predicate<Piece> isNotFalling = piece => piece.CurrentState != Piece.State.Moving;

    /// <summary>Each cell's score as a position for a start powerup, by column and row.</summary>
    public int[,] startScoreGrid { get; private set; } = new int[0, 0];
    public int availableStartPowerupSlotCount { get; private set; }

    /// <summary>Recomputes <see cref="startScoreGrid"/>. Only basic pieces qualify, preferably those that no good move needs.</summary>
    public void CalcStartScore()
    {
        startScoreGrid = new int[BoardWidth, BoardHeight];
        foreach (var slot in slotGrid)
            if (slot is not { IsActive: true, upperPiece: null, nextPiece: BasicPiece })
                StartScore(slot.GridPosition) = ExcludedScore;
        foreach (var slot in slotGrid)
            if (slot.IsActive && IsSlotSwappable(slot.GridPosition))
                PenalizeMovesTo(slot.GridPosition);
        foreach (var slot in slotGrid)
            if (slot is { IsActive: true, upperPiece: null, nextPiece: Powerup })
                PenalizeNeighbours(slot.GridPosition);
        availableStartPowerupSlotCount = startScoreGrid.Cast<int>().Count(score => score >= MinEligibleScore);
    }

    private ref int StartScore(GridPosition cell) => ref startScoreGrid[cell.X, cell.Y];

    /// <summary>Lowers the scores of the cells needed by swaps into a cell. Only the best match per direction counts.</summary>
    private void PenalizeMovesTo(GridPosition center)
    {
        foreach (var direction in adjacentLookupDirections)
        foreach (int index in matchCheckOrder)
            if (CheckMatchScoreAt(center, center + direction, index))
                break;
    }

    /// <summary>Whether swapping a piece to a cell makes a match there. If so, lowers the scores of the cells that it needs.</summary>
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
                : FindShape(powerupSetting.registeredPowerups[checkPowerupIndex], centerPosition);
        ExchangePieces(center, from);
        if (!isMatch)
            return false;

        // The match does not need the piece now in its centre, so that cell's penalty is smaller.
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

    private bool FindShape(PowerupTemplate powerup, GridPosition center) =>
        powerup.shapes.Exists(shape => shape.FitInCenter(center, group.Cells, matchCells));

    /// <summary>Lowers the scores around a powerup, so that powerups spread over the board.</summary>
    private void PenalizeNeighbours(GridPosition powerup)
    {
        for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
        {
            var cell = powerup + new GridPosition(x, y);
            if (cell != powerup && GridMath.IsPositionOnBoard(slotGrid, cell) && StartScore(cell) >= MinEligibleScore)
                StartScore(cell) -= x != 0 && y != 0 ? DiagonalPowerupPenalty : AdjacentPowerupPenalty;
        }
    }

    /// <summary>Picks one of the best-scoring cells at random, excludes it from later picks, and lowers its neighbours' scores.</summary>
    public Slot GetRandomStartPowerupSlot()
    {
        var free = slotGrid.Where(slot => StartScore(slot.GridPosition) >= MinEligibleScore).ToArray();
        int best = free.Max(slot => StartScore(slot.GridPosition));
        var chosen = Stage!.Random.Pick(free.Where(slot => StartScore(slot.GridPosition) == best).ToArray());
        PenalizeNeighbours(chosen.GridPosition);
        StartScore(chosen.GridPosition) = ExcludedScore;
        return chosen;
    }

    /// <summary>Assigns the retry powerup, then the start boosters. Fails unless enough cells remain for the streak powerups.</summary>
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

    /// <summary>Assigns the revive powerups to random, non-adjacent cells of <see cref="CellsForRevive"/>.</summary>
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

    /// <summary>
    /// The cells of free basic pieces that are not goals. If all are goals, all qualify: the player has paid for the powerups.
    /// </summary>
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
