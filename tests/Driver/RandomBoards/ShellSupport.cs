using Gemvault.Board;

namespace Gemvault.Testing;

/// <summary>A half-open shell needs a blast.</summary>
public sealed class ShellSupport : ObstacleSupport
{
    public override bool TakesSplash(Piece piece, PieceColors color) => piece.ClearNum != 2;
}
