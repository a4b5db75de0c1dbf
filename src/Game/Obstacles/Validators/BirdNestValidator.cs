/*
 * Counts a nest as one unit of its own goal plus its birds, and rejects a level where every active
 * cell's downward run ends at a piece that stays for ever.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>A nest yields itself and its birds.</summary>
public sealed class BirdNestValidator : PieceValidator
{
    public override IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) =>
        [(piece.Goal, 1), (Constants.PieceBirdId, BirdNest.BirdCount)];

    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(
            layout.ActiveCells.Any(cell => DropItemValidator.BottomBelow(cell, layout) is not null),
            "has no bottom cell for its birds"
        );
}
