namespace Gemvault.Board;

/// <summary>The tile that is drawn under an active cell.</summary>
public sealed class Floor : Sprite
{
    public GridPosition GridPosition { get; private set; }

    public void InitializeFloor(string picture, float alpha, GridPosition gridPosition)
    {
        Picture = picture;
        Alpha = alpha;
        GridPosition = gridPosition;
    }
}
