using Gemvault.Board;

namespace Gemvault.Testing;

/// <summary>An obstacle that ignores the matches beside it.</summary>
public abstract class BlastOnlySupport : ObstacleSupport
{
    public override bool TakesSplash(Piece piece, PieceColors color) => false;
}

/// <summary>Only blasts damage a sculpture.</summary>
public sealed class SculptureSupport : BlastOnlySupport;

/// <summary>Only blasts damage a safety box.</summary>
public sealed class SafetyBoxSupport : BlastOnlySupport;

/// <summary>Only blasts damage a coin jar.</summary>
public sealed class CoinjarSupport : BlastOnlySupport;
