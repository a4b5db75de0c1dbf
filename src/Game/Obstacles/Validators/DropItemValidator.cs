using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A drop item needs a bottom cell below it.</summary>
public abstract class DropItemValidator : PieceValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout)
    {
        var bottom = BottomBelow(piece.Cell, layout);
        piece.Require(bottom is not null, "has no bottom cell below it");
        // It would be collected only after falling into that cell.
        piece.Require(bottom != piece.Cell, "starts in a bottom cell");
    }

    /// <summary>The last active cell before the next spawner or the board's edge; null if a hat or a mailbox is in it.</summary>
    internal static GridPosition? BottomBelow(GridPosition cell, LevelLayout layout)
    {
        var spawners = LevelLayout.SpawnersOf(layout.Level).ToHashSet();
        var bottom = layout
            .ActiveCells.Where(other => other.X == cell.X && other.Y > cell.Y)
            .OrderBy(other => other.Y)
            .TakeWhile(other => !spawners.Contains(other))
            .LastOrDefault(cell);
        return layout.PieceAt(bottom) is { Validator.StaysForEver: true } ? null : bottom;
    }
}

/// <summary>A bird has the rules of every drop item.</summary>
public sealed class BirdValidator : DropItemValidator;

/// <summary>A helicopter has the rules of every drop item.</summary>
public sealed class HelicopterValidator : DropItemValidator;
