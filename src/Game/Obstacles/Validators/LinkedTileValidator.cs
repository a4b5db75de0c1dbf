using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A tile of a group names a core that is its own core, and is linked only to neighbours of its group.</summary>
public abstract class LinkedTileValidator : PieceValidator
{
    protected override int LinkLength => 7;

    protected override void ValidateKind(LevelPiece piece, LevelLayout layout)
    {
        var core = piece.LinkedCell;
        piece.Require(IsInGroup(core), $"has no core of its kind at {core}");
        piece.Require(piece.Link![5] != 1 || IsInGroup(piece.Cell + GridPosition.Right), "is linked to the right, out of its group");
        piece.Require(piece.Link[6] != 1 || IsInGroup(piece.Cell + GridPosition.Down), "is linked downwards, out of its group");
        piece.Require(GridMath.ConnectedCells(piece.Cell, IsInGroup).Contains(core), $"is not connected with its core at {core}");

        bool IsInGroup(GridPosition cell) => layout.PieceAt(cell) is { } other && other.Kind == piece.Kind && other.LinkedCell == core;
    }
}

/// <inheritdoc/>
public sealed class Cup_127Validator : LinkedTileValidator;

/// <inheritdoc/>
public sealed class IceWallValidator : LinkedTileValidator;
