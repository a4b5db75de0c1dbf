using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>An obstacle of one cell that forms a seamless sheet with its neighbours. Each kind has its own map for each level.</summary>
public abstract class Tile<T> : Obstacle
    where T : Tile<T>
{
    /// <summary>Draws the tile, and carries <see cref="Piece.Visual"/> on top of it.</summary>
    protected TileView TileView { get; private set; } = null!;

    /// <summary>The name of its sixteen pictures without the number: "tiles/butter".</summary>
    protected abstract string TileFamily { get; }

    protected static TileMap<T> Map => Stage.Current.Find<TileMap<T>>()!;

    public static void SetBoardSize(int width, int height) => Stage.Current.Set(new TileMap<T>(width, height));

    public static bool CheckPos(GridPosition pos) => Map.CheckPos(pos);

    public static void UpdateAll()
    {
        foreach (var tile in Map.All)
            tile.UpdateMe();
    }

    public static void CheckAndUpdatePos(GridPosition pos) => Map[pos]?.UpdateMe();

    public static void UpdateAround(GridPosition pos)
    {
        foreach (var tile in Map.Around(pos))
            tile.UpdateMe();
    }

    /// <summary>Chooses its picture and corners by its neighbours.</summary>
    public void UpdateMe() => TileView.Show(GridPosition, IsJoined);

    /// <summary>Whether the sheet goes on from a cell to the one a step away.</summary>
    protected virtual bool IsJoined(GridPosition cell, GridPosition step) => CheckPos(cell) && CheckPos(cell + step);

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        TileView = new TileView(TileFamily);
        Children.Add(TileView);
        Visual.Reparent(TileView.Part("top"), keepWorldTransform: false);
    }

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        if (IsInEditor)
            UpdateMe();
        else
            Map[GridPosition] = (T)this;
    }

    public override void Dispose()
    {
        base.Dispose();
        TileView.Stop();
        LeaveMap();
    }

    /// <summary>Places it in the level editor.</summary>
    public override void SetSlot(Slot? slot)
    {
        base.SetSlot(slot);
        if (slot is null)
            return;
        Map[GridPosition] = (T)this;
        UpdateAround(GridPosition);
        UpdateMe();
    }

    public override void OnEditorDestroy()
    {
        LeaveMap();
        UpdateAround(GridPosition);
    }

    private void LeaveMap()
    {
        if (Map[GridPosition] == this)
            Map[GridPosition] = null;
    }
}
