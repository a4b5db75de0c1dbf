using Gemvault.Board;

namespace Gemvault.Testing;

/// <summary>An obstacle that ignores the matches beside it.</summary>
public abstract class BlastOnlySupport : ObstacleSupport
{
    public override bool TakesSplash(Piece piece, PieceColors color) => false;
}

public sealed class SculptureSupport : BlastOnlySupport;

public sealed class SafetyBoxSupport : BlastOnlySupport;

public sealed class CoinjarSupport : BlastOnlySupport;
