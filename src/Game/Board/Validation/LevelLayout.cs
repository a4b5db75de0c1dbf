using Gemvault.Pieces;
using static Gemvault.Board.LevelValidator;

namespace Gemvault.Board;

/// <summary>What a well-formed level file puts where, and what its board can yield.</summary>
public sealed class LevelLayout
{
    private readonly PieceConfigSO config;
    private readonly HashSet<GridPosition> activeCells;
    private readonly Dictionary<(GridPosition, PieceLayer), LevelPiece> byCell = [];

    public LevelLayout(GameLevel level, PieceConfigSO config)
    {
        Level = level;
        this.config = config;
        activeCells = [.. ActiveCellsOf(level)];
        Pieces =
        [
            .. Read(level.bottomInfo!, PieceLayer.Bottom),
            .. Read(level.pieceInfo!, PieceLayer.Piece),
            .. Read(level.upperInfo!, PieceLayer.Upper),
        ];
        foreach (var piece in Pieces)
        foreach (var cell in piece.Validator.CellsOf(piece))
        {
            piece.Require(GridMath.IsPositionOnGrid(cell, level.xMax, level.yMax), $"reaches off the board at {cell}");
            piece.Require(byCell.TryAdd((cell, piece.Layer), piece), $"shares {cell} with another piece");
        }
    }

    public GameLevel Level { get; }
    public IReadOnlyList<LevelPiece> Pieces { get; }
    public IEnumerable<GridPosition> ActiveCells => activeCells;

    /// <summary>The ids of the basic pieces that empty cells are filled with at the start.</summary>
    public IEnumerable<int> FillColors => (Level.emptyFillRule ?? []).Chunk(2).Where(pair => pair[1] > 0).Select(pair => pair[0]);

    /// <summary>The empty cells that the start fills.</summary>
    public IEnumerable<GridPosition> FilledCells =>
        (Level.fillType == 0 ? ReachableCells() : activeCells).Where(cell => PieceAt(cell) is null);

    public LevelSpawns Spawns => new(Level, config);

    public bool IsActive(GridPosition cell) => activeCells.Contains(cell);

    /// <summary>The piece that covers a cell.</summary>
    public LevelPiece? PieceAt(GridPosition cell, PieceLayer layer = PieceLayer.Piece) => byCell.GetValueOrDefault((cell, layer));

    public bool HasGoal(int collectId) => (Level.targetInfo ?? []).Any(goal => goal[0] == collectId);

    /// <summary>How many order rows name a piece.</summary>
    public int CountOrderRows(LevelPiece piece) =>
        (Level.pieceOrderInfo ?? []).Count(row => PieceAt(CellOf(row), (PieceLayer)row[2]) == piece);

    /// <summary>
    /// How much of a goal the pieces on the board yield, up to <see cref="PieceValidator.Unlimited"/>; null when none does.
    /// </summary>
    public int? YieldOf(int collectId)
    {
        var yields = Pieces.SelectMany(piece => piece.Validator.YieldOf(piece)).Where(yield => yield.Goal == collectId).ToList();
        return yields.Count == 0 ? null : (int)Math.Min(yields.Sum(yield => (long)yield.Count), PieceValidator.Unlimited);
    }

    /// <summary>As <see cref="YieldOf"/>, but with what is spawned or made by matches, and the most that the start can fill in.</summary>
    public int? SupplyOf(int collectId)
    {
        var powerups = config.allRegisteredPieces.Values.Where(kind => kind.pieceInsArgs.pieceCanUse);
        if (Spawns.Kinds.Concat(powerups).Any(kind => kind.pieceTargetReference.collectId == collectId))
            return PieceValidator.Unlimited;
        int? onBoard = YieldOf(collectId);
        return FillColors.Contains(collectId) && onBoard != PieceValidator.Unlimited ? (onBoard ?? 0) + FilledCells.Count() : onBoard;
    }

    /// <summary>Whether play can begin: with a powerup to fire, or with a swap that lines up three pieces.</summary>
    public bool HasFirstMove()
    {
        var filled = FilledCells.ToHashSet();
        var free = activeCells.Where(IsFree).ToHashSet();
        return free.Any(cell => PieceAt(cell) is { Kind.pieceInsArgs.pieceCanUse: true } || CanLineUpAt(cell));

        bool IsFree(GridPosition cell) =>
            PieceAt(cell, PieceLayer.Upper) is null && (filled.Contains(cell) || PieceAt(cell) is { Kind.pieceInsArgs.pieceCanMove: true });

        // The cell gets its piece from beside the line. Colours don't matter here, since the game shuffles until they fit.
        bool CanLineUpAt(GridPosition cell) =>
            GameBoardManager.basicMatchPositions.Any(line =>
                line.All(offset => free.Contains(cell + offset))
                && GameBoardManager.adjacentLookupDirections.Except(line).Any(side => free.Contains(cell + side))
            );
    }

    /// <summary>The cells that pieces from a spawner can reach at the start, falling straight or diagonally.</summary>
    public HashSet<GridPosition> ReachableCells()
    {
        var spawners = SpawnersOf(Level).ToHashSet();
        var reached = new HashSet<GridPosition>();
        foreach (var cell in activeCells.OrderBy(cell => cell.Y))
        {
            if (
                PieceAt(cell) is { Kind.pieceInsArgs.pieceCanMove: false }
                || PieceAt(cell, PieceLayer.Upper) is { Validator.IsCollector: true }
            )
                continue;
            var above = cell + GridPosition.Up;
            while (above.Y >= 0 && !IsActive(above))
                above += GridPosition.Up;
            if (spawners.Contains(cell) || reached.Overlaps([above, cell + GridPosition.UpLeft, cell + GridPosition.UpRight]))
                reached.Add(cell);
        }
        return reached;
    }

    internal static IEnumerable<GridPosition> ActiveCellsOf(GameLevel level) => ActiveRows(level).Select(CellOf);

    internal static IEnumerable<GridPosition> SpawnersOf(GameLevel level) => ActiveRows(level).Where(row => row[3] == 1).Select(CellOf);

    /// <summary>The entries of all spawn rules. A last id without a weight is ignored.</summary>
    internal static IEnumerable<(int Id, int Weight)> SpawnWeightsOf(GameLevel level) =>
        from rule in level.spawnerRuleInfo ?? []
        from pair in rule.rule.Chunk(2)
        where pair.Length == 2
        select (pair[0], pair[1]);

    /// <summary>The row of each active cell. Of two rows for a cell the first counts, as in the layers.</summary>
    private static IEnumerable<int[]> ActiveRows(GameLevel level) =>
        level.slotInfo!.Where(row => row[2] == 1 && GridMath.IsPositionOnGrid(CellOf(row), level.xMax, level.yMax)).DistinctBy(CellOf);

    /// <summary>The set-up reads only the first row of each active cell.</summary>
    private IEnumerable<LevelPiece> Read(int[][] rows, PieceLayer layer) =>
        from row in rows.DistinctBy(CellOf)
        where row[2] != 0 && IsActive(CellOf(row))
        let link = Array.Find(Level.pieceLinkInfo ?? [], link => CellOf(link) == CellOf(row) && link[2] == (int)layer)
        select new LevelPiece(config.allRegisteredPieces[row[2]], CellOf(row), layer, row[3], row[6..], link);
}
