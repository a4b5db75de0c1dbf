namespace Gemvault.Board;

/// <summary>A move that the player could make. The next search uses the object again.</summary>
public sealed class PossibleSwap
{
    /// <summary>True when the move combines two powerups.</summary>
    public bool IsSynthesize { get; set; }

    /// <summary>The cell whose piece is dragged, and the neighbour's direction.</summary>
    public GridPosition StartPosition { get; set; }
    public GridPosition SwapDirection { get; set; }

    /// <summary>The cells that a hint highlights.</summary>
    public List<GridPosition> ContainPosition { get; set; } = [];
    public string? HintAnimation { get; set; }
    public Vector2 AnimationWorldPosition { get; set; }
    public int AnimationRotation { get; set; }
}
