using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A box yields one unit for each hit.</summary>
public abstract class ItemBoxValidator : PieceValidator
{
    public override IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) => [(piece.Goal, piece.Hits)];
}

public sealed class RefrigeratorValidator : ItemBoxValidator;

public sealed class LightBoxValidator : ItemBoxValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) => piece.Require(piece.Colors.Length > 0, "needs a colour");
}

public sealed class SodaCupboardValidator : ItemBoxValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(piece.Colors.Length == piece.Hits, $"needs one colour for each of its {piece.Hits} bottles");
}

public sealed class BombBoxValidator : ItemBoxValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(
            piece.Hits == BombBox.Capacity && piece.Colors.Length == BombBox.Capacity,
            $"needs {BombBox.Capacity} fuses with a colour each"
        );
}
