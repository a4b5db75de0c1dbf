namespace Gemvault.Board;

/// <summary>A move that the player could make.</summary>
public sealed class PossibleSwap
{
    /// <summary>True when the move combines two powerups.</summary>
    public bool IsSynthesize { get; init; }

    /// <summary>The cell whose piece is dragged, and the neighbour's direction.</summary>
    public GridPosition StartPosition { get; init; }
    public GridPosition SwapDirection { get; init; }

    /// <summary>The cells that a hint highlights.</summary>
    public List<GridPosition> ContainPosition { get; init; } = [];
    public string? HintAnimation { get; init; }
    public Vector2 AnimationWorldPosition { get; init; }
    public int AnimationRotation { get; init; }
}
