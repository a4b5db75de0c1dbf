using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>
/// A tile that the level links with its neighbours into a group, whose core holds the group's state. Its link row is
/// [x, y, 0, core x, core y, 1 if linked to the right, 1 if linked downwards].
/// </summary>
public abstract class LinkedTile<T> : Tile<T>
    where T : LinkedTile<T>
{
    private const int Vertical = 1;

    private bool isLinkedRight;
    private bool isLinkedDown;

    public T corePiece { get; private set; } = null!;

    /// <summary>On the core: the tiles of the group, itself included.</summary>
    public List<T> subPieces { get; } = [];

    public static bool CheckLinkH(GridPosition pos) => Map[pos] is { isLinkedRight: true } && CheckPos(pos + GridPosition.Right);

    public static bool CheckLinkV(GridPosition pos) => Map[pos] is { isLinkedDown: true } && CheckPos(pos + GridPosition.Down);

    /// <summary>Whether a cell is linked with the one a step away.</summary>
    public static bool CheckLink(GridPosition cell, GridPosition step) =>
        step switch
        {
            { X: > 0 } => CheckLinkH(cell),
            { X: < 0 } => CheckLinkH(cell + step),
            { Y: > 0 } => CheckLinkV(cell),
            _ => CheckLinkV(cell + step),
        };

    protected override bool IsJoined(GridPosition cell, GridPosition step) => CheckLink(cell, step);

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        isLinkedRight = false;
        isLinkedDown = false;
        corePiece = (T)this;
        subPieces.Clear();
    }

    public override void SetLinkInfo(int[] linkInfo, Grid board)
    {
        corePiece = board[linkInfo[3], linkInfo[4]].nextPiece as T ?? (T)this;
        isLinkedRight = linkInfo[5] == 1;
        isLinkedDown = linkInfo[6] == 1;
        if (!IsInEditor)
            JoinGroup();
    }

    protected virtual void JoinGroup() => corePiece.subPieces.Add((T)this);

    // Level editor

    public override int[] GetLinkInfo()
    {
        var cell = GridPosition;
        var core = corePiece.GridPosition;
        return [cell.X, cell.Y, (int)PieceLayer.Piece, core.X, core.Y, CheckLinkH(cell) ? 1 : 0, CheckLinkV(cell) ? 1 : 0];
    }

    /// <summary>Links or unlinks a cell and the one below it (<paramref name="dir"/> 1) or to its right (0).</summary>
    public override void ToggleLink(int posX, int posY, int dir)
    {
        if (Map[new(posX, posY)] is not { } tile)
            return;
        if (dir == Vertical)
            tile.isLinkedDown = !tile.isLinkedDown;
        else
            tile.isLinkedRight = !tile.isLinkedRight;
        tile.UpdateMe();
        UpdateAround(tile.GridPosition);
    }

    public override void OnEditorDestroy()
    {
        Map[GridPosition + GridPosition.Left]?.isLinkedRight = false;
        Map[GridPosition + GridPosition.Up]?.isLinkedDown = false;
        base.OnEditorDestroy();
    }

    /// <summary>Gives all tiles that are linked with each other the same core.</summary>
    public static void ReCalcCore()
    {
        foreach (var tile in Map.All)
            tile.corePiece = tile;
        foreach (var tile in Map.All)
        {
            var cell = tile.GridPosition;
            Stage.Current.Log.Info($"Check Slot {cell.X},{cell.Y}");
            ReCalcCoreSub(tile);
            if (CheckLinkH(cell))
                Merge(Map[cell + GridPosition.Right]!, tile);
            if (CheckLinkV(cell))
                Merge(Map[cell + GridPosition.Down]!, tile);
        }
        foreach (var tile in Map.All)
            ReCalcCoreSub(tile);

        static void Merge(T neighbour, T into)
        {
            ReCalcCoreSub(neighbour);
            neighbour.corePiece.corePiece = into.corePiece;
        }
    }

    /// <summary>Follows a tile's chain of cores to the one that is its own core.</summary>
    public static void ReCalcCoreSub(T tile)
    {
        while (tile.corePiece.corePiece != tile.corePiece)
            tile.corePiece = tile.corePiece.corePiece;
    }
}
