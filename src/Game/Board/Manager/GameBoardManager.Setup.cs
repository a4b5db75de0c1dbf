/*
 * Turns a loaded level into a playable board: cells, floors, placed pieces, collectors and random
 * filling of the remaining cells. SetGameBoardEssentials supplies the settings and the piece pool,
 * so it has to run before SetGridAndTargetGrid, which drives the rest in a fixed order. That order
 * matters because the steps share slotGrid and build on each other: positions need the grid size,
 * links need placed pieces, and the start filling needs each cell's FillType. Matches on the
 * finished board are detected first and created only after boardInitialized is set.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Building the board from a level.
public partial class GameBoardManager
{
    /// <summary>
    /// Pieces of the level come out of piecePool, so the pool is initialised here, before a level
    /// is built.
    /// </summary>
    public void SetGameBoardEssentials(
        PieceAnimationSetting pieceAnimationSetting,
        PowerupSetting powerupSetting,
        Action<int, int>? onReleasePieceRecordCallback
    )
    {
        this.pieceAnimationSetting = pieceAnimationSetting;
        this.powerupSetting = powerupSetting;
        piecePool.InitializePool(pieceConfigSO, onReleasePieceRecordCallback);
    }

    public void SetGridAndTargetGrid(GameLevel gameLevel)
    {
        // Both lists are checked before anything is touched, so an invalid level leaves the board
        // as it was.
        if (gameLevel is not { slotInfo: { } slots, pieceInfo: not null })
            throw new InvalidDataException("Game level config is invalid");
        MakeCells(gameLevel.xMax, gameLevel.yMax);
        // The offset is a corner of cell (0, 0): its centre moved by half a cell on both axes. It
        // needs the interval and board size that MakeCells sets.
        Tiling = new(slotOriginalInterval, GetGridPositionLocalPosition(default) + new Vector2(slotOriginalInterval / 2));
        MoveEventInit();
        Grass.SetBoardSize(gameLevel.xMax, gameLevel.yMax);
        Butter.SetBoardSize(gameLevel.xMax, gameLevel.yMax);
        Cup_127.SetBoardSize(gameLevel.xMax, gameLevel.yMax);
        IceWall.SetBoardSize(gameLevel.xMax, gameLevel.yMax);
        Rainbow.SuperRainbowActive = SuperRainbowDataMgr.Instance.BSuperRainbowActive;

        foreach (int[] row in slots)
            FillCell(gameLevel, row);
        // Runs after the loop because the scan reads the active and spawner flags of whole
        // columns.
        FindBottomSlots();
        Butter.UpdateAll();
        frame.Build(this);
        // Links may refer to a piece in any cell, so they wait until all rows are placed. Rows
        // that lead to no piece are skipped.
        foreach (int[] row in gameLevel.pieceLinkInfo ?? [])
            PieceOfRow(row)?.SetLinkInfo(row, slotGrid);
        Cup_127.UpdateAll();
        IceWall.UpdateAll();
        IceWall.GenerateCracks();
        foreach (int[] row in gameLevel.pieceOrderInfo ?? [])
            if (PieceOfRow(row) is { } collector)
                AddCollector(collector);

        // Unmovable pieces block the supply, so this follows the placing of pieces; FillStartBoard
        // then reads the result.
        SimpleUpdateAllSlotsFillType();
        FillStartBoard(gameLevel);
        // The result is kept because the matches are created only below. HandleStartShuffle just
        // logs and moves no piece.
        bool hasMatch = HasStartMatch();
        if (hasMatch)
            HandleStartShuffle();
        // NewPieceAt throws while this is false, so it is set before matches are created.
        // PlacePieceAt is the way to add pieces earlier.
        boardInitialized = true;
        if (hasMatch)
            CreateStartMatches();
    }

    private void MakeCells(int columns, int rows)
    {
        if (floorConfigSO.floorPrefab.Length == 0)
            throw new InvalidDataException("Cannot find sprite for instantiating");
        slotOriginalInterval = floorConfigSO.spritePixels;
        // A cell that the file does not list stays inactive.
        var cells = new Slot[rows, columns];
        for (int y = 0; y < rows; y++)
        for (int x = 0; x < columns; x++)
        {
            // The array is indexed row first, [y, x], whereas slotGrid is read column first, [x,
            // y].
            cells[y, x] = new Slot(this);
            cells[y, x].InitializeSlot(new GridPosition(x, y), false, false);
        }
        slotGrid.SetGrid(cells);
    }

    /// <summary>Initialises a cell from its row of <see cref="GameLevel.slotInfo"/> and places the level's pieces in it.</summary>
    private void FillCell(GameLevel level, int[] row)
    {
        // A row is [x, y, active, spawner]. Only an active cell blocks a later row, so a cell
        // first listed as a hole can still be activated.
        var position = new GridPosition(row[0], row[1]);
        // Of two rows for a cell the first counts, as in the layers.
        if (!GridMath.IsPositionOnGrid(slotGrid, position, out var slot) || slot.IsActive)
            return;
        bool isActive = row[2] == 1;
        // A hole may be marked as a spawner without having a rule.
        bool isSpawner = row[3] == 1 && (isActive || GameManager.LevelSpawnerRule.SpawnerRuleDic.ContainsKey(position));
        slot.InitializeSlot(position, isActive, isSpawner);
        if (!slot.IsActive)
            return;
        ActiveGrids++;
        slot.floor = new Floor { Position = GetGridPositionLocalPosition(position) };
        // The two floor sprites alternate like a chessboard: (2, 2) has the even sum 4 and takes
        // floorPrefab, (2, 3) has 5 and takes the alternate.
        slot.floor.InitializeFloor(
            (position.X + position.Y) % 2 == 0 ? floorConfigSO.floorPrefab : floorConfigSO.floorPrefabAlternate,
            1,
            position
        );
        floors.Children.Add(slot.floor);
        if (slot.IsSpawner)
            slot.floor.Children.Add(new Sprite("board/spawner") { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) });

        level.GetDataByGridPositon(position, out var bottom, out var middle, out var upper);
        if (HoldsPiece(bottom))
            slot.bottomPiece = PlacePieceOfRow(position, bottom, false);
        // A middle row with id 0 and exactly five numbers points to the root cell of a piece that
        // covers several cells, and both cells then share one piece. The root's piece is read
        // right now, so the root's slot row must come earlier in slotInfo. A negative root x means
        // that there is no root.
        if (HoldsPiece(middle))
            slot.SetMiddlePiece(PlacePieceOfRow(position, middle, true));
        else if (middle is [_, _, 0, >= 0 and var rootX, var rootY] && GridMath.IsPositionOnGrid(slotGrid, new(rootX, rootY), out var root))
            slot.SetMiddlePiece(root.currentPiece);
        if (HoldsPiece(upper))
        {
            // Colours of an upper piece are not passed to its spawn but set afterwards, even when
            // the row lists none.
            slot.upperPiece = PlacePieceOfRow(position, upper, false);
            slot.upperPiece.SetColors(ColorsOfRow(upper));
        }
    }

    /// <summary>
    /// Index 2 holds the piece id, and 0 means none. A null row or one with fewer than three
    /// numbers counts as empty.
    /// </summary>
    private static bool HoldsPiece([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] int[]? row) => row is [_, _, not 0, ..];

    /// <summary>The colour indices of a piece row, which stores them 1-based after its first six numbers.</summary>
    private static IEnumerable<int> ColorsOfRow(int[] row) => row.Skip(6).Select(color => color - 1);

    /// <summary>
    /// The row holds the id at index 2, the clear number at 3, the root cell at 4 and 5, then the
    /// colours, so it needs at least six numbers. Colours 1 and 3 become the indices 0 and 2, which
    /// add the bits 1 and 4 to Colorless.
    /// </summary>
    private Piece PlacePieceOfRow(GridPosition cell, int[] row, bool hasColors)
    {
        // Without colours in its row it has those of its kind.
        PieceColors? colors =
            hasColors && ColorsOfRow(row).Any()
                ? ColorsOfRow(row).Aggregate(PieceColors.Colorless, (all, color) => all | (PieceColors)(1 << color))
                : null;
        var piece = PlacePieceAt(cell, new GridPosition(row[4], row[5]), row[2], row[3], colors);
        if (hasColors)
            piece.SetColors(ColorsOfRow(row));
        return piece;
    }

    /// <summary>Creates a piece of the level file. A multi-cell piece is centred on its cells.</summary>
    public Piece PlacePieceAt(GridPosition gridPosition, GridPosition rootGridPosition, int id, int clearNum, PieceColors? pieceColors)
    {
        var position = GetGridPositionWorldPosition(gridPosition);
        // A 2x2 piece with root (2, 3) is centred between (2, 3) and (3, 4), so the root is its
        // top left cell. An unknown id or a 1x1 piece keeps the centre of its own cell.
        if (
            pieceConfigSO.allRegisteredPieces.TryGetValue(id, out var kind)
            && kind.pieceInsArgs.pieceSize is [var width, var height]
            && (width > 1 || height > 1)
        )
            position = WorldMidpoint(rootGridPosition, rootGridPosition + new GridPosition(width - 1, height - 1));
        return piecePool.NewPieceAt(
            id,
            position,
            new PieceSpawn(gridPosition, SpawnTypeEnum.BoardInitSpawn, ClearNum: clearNum, Colors: pieceColors)
        );
    }

    /// <summary>Drop items are collected in the lowest cell of a column, and in the first one above each spawner.</summary>
    private void FindBottomSlots()
    {
        for (int x = 0; x < BoardWidth; x++)
        {
            // Rows count downwards, so the scan starts at the largest y. With all cells active and
            // spawners at y = 0 and y = 4 in nine rows, the bottom slots are y = 8 and y = 3. The
            // first active cell uses up the flag even if its bottom layer is not free, and then
            // that section has no bottom slot.
            bool isAtBottom = true;
            for (int y = BoardHeight - 1; y >= 0; y--)
            {
                var slot = slotGrid[x, y];
                if (isAtBottom && slot.IsActive)
                {
                    slot.IsBottomSlot = slot.BottomLayerFree;
                    isAtBottom = false;
                }
                // Tested after the cell itself, so that a spawner marks the next active cell above
                // it and not its own.
                if (slot.IsSpawner)
                    isAtBottom = true;
            }
        }
    }

    /// <summary>The piece that a link or order row refers to by [x, y, layer].</summary>
    private Piece? PieceOfRow(int[] row)
    {
        if (!GridMath.IsPositionOnGrid(slotGrid, new GridPosition(row[0], row[1]), out var slot))
            return null;
        // Any layer number other than Upper or Bottom selects the middle piece.
        return (PieceLayer)row[2] switch
        {
            PieceLayer.Upper => slot.upperPiece,
            PieceLayer.Bottom => slot.bottomPiece,
            _ => slot.nextPiece,
        };
    }

    private void AddCollector(Piece collector)
    {
        CollectList.Add(collector);
        foreach (int color in collector.pieceColorsList)
        {
            // Colours are 0-based here and piece ids 1-based, hence the + 1 in the comparison
            // below.
            CollectIDList[color]++;
            if (color + 1 == Constants.PiecePurpleId)
                MagicHat.AddGlobalGemRequirement(collector.ClearNum);
        }
    }

    /// <summary>Recomputes every <see cref="Slot.FillType"/>, from the top row down.</summary>
    public void SimpleUpdateAllSlotsFillType()
    {
        // Each cell relies on values that this same pass has already computed for the rows above;
        // in another order it would read stale ones.
        foreach (var slot in slotGrid)
            slot.FillType = FillTypeOf(slot);
    }

    private int FillTypeOf(Slot slot)
    {
        // Returning None also cuts off the cells below, since they look for a supplying cell above
        // them.
        if (!slot.IsActive || slot.HasUnMovablePiece)
            return FillTypes.None;
        if (slot.IsSpawner)
            return FillTypes.Straight;
        var x = slot.GridPosition.X;
        var y = slot.GridPosition.Y - 1;
        // Holes are skipped, so pieces pass straight through them. In a column without an active
        // cell above, y ends at -1, which SuppliesPieces rejects.
        while (y >= 0 && !slotGrid[x, y].IsActive)
            y--;
        if (SuppliesPieces(x, y))
            return FillTypes.Straight;
        // Diagonal supply comes only from the row directly above, without skipping holes. If (3,
        // 0) is a hole and (2, 0) a spawner, a free cell at (3, 1) becomes Diagonal.
        int rowAbove = slot.GridPosition.Y - 1;
        return SuppliesPieces(x + 1, rowAbove) || SuppliesPieces(x - 1, rowAbove) ? FillTypes.Diagonal : FillTypes.None;
    }

    private bool SuppliesPieces(int x, int y) =>
        GridMath.IsPositionOnGrid(slotGrid, new GridPosition(x, y), out var slot) && slot.FillType != FillTypes.None;

    private void FillStartBoard(GameLevel level)
    {
        // The rule is a flat list of pairs, piece id and weight, and only the sign of the weight
        // counts here: [1, 10, 2, 0, 3, 5] gives the ids [1, 3]. The filler works with indices
        // into this array.
        int[] colors = [.. (level.emptyFillRule ?? []).Chunk(2).Where(pair => pair[1] > 0).Select(pair => pair[0])];
        var toFill = new bool[BoardWidth, BoardHeight];
        var given = new int[BoardWidth, BoardHeight];
        var active = new bool[BoardWidth, BoardHeight];
        var movable = new bool[BoardWidth, BoardHeight];
        int count = 0;
        foreach (var slot in slotGrid)
        {
            var (x, y) = slot.GridPosition;
            given[x, y] = -1;
            // With fillType 0 only cells that falling pieces can reach are filled; any other value
            // fills unreachable empty cells too.
            if (slot.floor is not null && slot.IsEmpty && (level.fillType != 0 || slot.FillType != FillTypes.None))
            {
                count++;
                toFill[x, y] = true;
                active[x, y] = true;
                movable[x, y] = slot.upperPiece is null;
            }
            else if (slot.nextPiece is { } piece)
            {
                // Each colour outside the fill rule gets its own number, beyond the fill colours.
                int color = Array.IndexOf(colors, piece.id);
                movable[x, y] = piece is BasicPiece;
                active[x, y] = color >= 0 || piece is BasicPiece;
                // With the fill colours [1, 3], a placed piece 3 is given as index 1 and a piece 4
                // as 1004. Cells that are not active keep -1.
                if (active[x, y])
                    given[x, y] = color >= 0 ? color : piece.id + 1000;
            }
        }
        if (count == 0)
            return;

        var filler = new GridFiller();
        filler.SetSize(BoardWidth, BoardHeight);
        filler.SetActiveGrid(active);
        filler.SetOriginGrid(given);
        filler.SetCheckMask(movable);
        filler.DoFill(colors.Length);
        foreach (var slot in slotGrid)
        {
            var position = slot.GridPosition;
            int color = filler.Result[position.X, position.Y];
            // Cells with a given piece are passed over so that it is not replaced. A negative
            // result leaves the cell empty.
            if (!toFill[position.X, position.Y] || color < 0)
                continue;
            slot.SetMiddlePiece(piecePool.NewPieceAt(colors[color], slot.WorldPosition, new PieceSpawn(position)));
        }
    }

    private bool HasStartMatch()
    {
        foreach (var slot in slotGrid)
        foreach (int index in matchCheckOrder)
            if (CheckMatchAt(slot.GridPosition, index, false, false))
                return true;
        return false;
    }

    /// <summary>No move caused these matches, so they hold no move locks.</summary>
    private void CreateStartMatches()
    {
        // The kinds form the outer loop, so an earlier kind in matchCheckOrder is tried on the
        // whole board before a later one can claim any pieces.
        foreach (int index in matchCheckOrder)
        foreach (var slot in slotGrid)
            CheckMatchAt(slot.GridPosition, index, false, true, fromSwap: false);
    }

    /// <summary>The world position of a cell's centre, which follows the board's movement.</summary>
    public Vector2 GetGridPositionWorldPosition(GridPosition position) => ToWorld(GetGridPositionLocalPosition(position));

    /// <summary>
    /// For two opposite corner cells of a rectangle, the average of their centres is the centre of
    /// the rectangle.
    /// </summary>
    private Vector2 WorldMidpoint(GridPosition a, GridPosition b) =>
        (GetGridPositionWorldPosition(a) + GetGridPositionWorldPosition(b)) / 2;

    /// <summary>A cell's centre in board coordinates, in which the pieces are positioned.</summary>
    public Vector2 GetGridPositionLocalPosition(GridPosition position) =>
        new(slotOriginalInterval * (position.X - (BoardWidth - 1) / 2f), slotOriginalInterval * ((BoardHeight - 1) / 2f - position.Y));
}
