using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A box yields one unit for each hit.</summary>
public abstract class ItemBoxValidator : PieceValidator
{
    public override IEnumerable<(int Goal, int Count)> YieldOf(LevelPiece piece) => [(piece.Goal, piece.Hits)];
}

/// <summary>A refrigerator has the rules of every box.</summary>
public sealed class RefrigeratorValidator : ItemBoxValidator;

/// <summary>A light box needs at least one colour.</summary>
public sealed class LightBoxValidator : ItemBoxValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) => piece.Require(piece.Colors.Length > 0, "needs a colour");
}

/// <summary>A soda cupboard needs a colour for each bottle.</summary>
public sealed class SodaCupboardValidator : ItemBoxValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(piece.Colors.Length == piece.Hits, $"needs one colour for each of its {piece.Hits} bottles");
}

/// <summary>A bomb box needs all its fuses.</summary>
public sealed class BombBoxValidator : ItemBoxValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(
            piece.Hits == BombBox.Capacity && piece.Colors.Length == BombBox.Capacity,
            $"needs {BombBox.Capacity} fuses with a colour each"
        );
}
