using System.Diagnostics.CodeAnalysis;
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>A piece as a level file states it.</summary>
/// <param name="Cell">Its root cell.</param>
/// <param name="Layer">The layer whose table lists it.</param>
/// <param name="Colors">The ids of the basic pieces of its colours.</param>
/// <param name="Link">Its row of <see cref="GameLevel.pieceLinkInfo"/>.</param>
public sealed record LevelPiece(RegisteredPiece Kind, GridPosition Cell, PieceLayer Layer, int Hits, int[] Colors, int[]? Link)
{
    public PieceValidator Validator => PieceValidator.Of(Kind);

    /// <summary>The collect id of the goal that it counts for; 0 for none.</summary>
    public int Goal => Kind.pieceTargetReference.collectId;

    /// <summary>The cell that its link row names: a head, a corner or the core of its group. Its own without such a row.</summary>
    public GridPosition LinkedCell => Link is [_, _, _, var x, var y, ..] ? new(x, y) : Cell;

    /// <summary>Refuses the level unless the condition holds.</summary>
    /// <param name="problem">Continues the sentence "the Crate at (2, 3) …".</param>
    public void Require([DoesNotReturnIf(false)] bool condition, string problem) =>
        LevelValidator.Require(condition, $"the {Kind.piecePrefab} at {Cell} {problem}");
}
