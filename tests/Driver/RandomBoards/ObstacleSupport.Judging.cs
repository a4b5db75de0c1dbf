using Gemvault.Board;
using Gemvault.Level;

namespace Gemvault.Testing;

// What the greedy player knows of a kind. Values are in goal pieces: clearing one basic piece that is a goal is worth 1.
public partial class ObstacleSupport
{
    /// <summary>An obstacle that is no goal still blocks the board.</summary>
    protected const float BlockerValue = 0.4f;
    protected const float GoalHitValue = 1.6f;

    /// <summary>Whether a match of this colour beside the piece damages it.</summary>
    public virtual bool TakesSplash(Piece piece, PieceColors color) => true;

    public virtual bool TakesBlast(Piece piece) => true;

    /// <summary>True when a large piece takes a hit in each of its cells that a move reaches, instead of one in all.</summary>
    public virtual bool CountsEachCell(Piece piece) => false;

    public virtual float HitValue(Piece piece) => IsGoal(piece.id) ? GoalHitValue : BlockerValue;

    /// <summary>What the piece gains when a basic piece is cleared anywhere. Only the highest value of all obstacles counts.</summary>
    public virtual float ColorValue(Piece piece, int basicPieceId) => 0;

    /// <summary>What the piece gains when another cell is emptied.</summary>
    public virtual float ClearValue(Piece piece, GridPosition cell) => 0;

    /// <summary>What the piece gains, or loses, by being swapped into a cell.</summary>
    public virtual float SwapValue(Piece piece, GridPosition to) => 0;

    /// <summary>Whether a kind counts for an unfinished goal.</summary>
    public static bool IsGoal(int pieceId) => GameManager.LevelTarget.IsThisPieceTarget(pieceId, out int left) && left > 0;
}
