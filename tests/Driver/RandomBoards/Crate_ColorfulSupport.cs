using Gemvault.Board;

namespace Gemvault.Testing;

/// <summary>A coloured crate needs a match of its own colour.</summary>
public sealed class Crate_ColorfulSupport : ObstacleSupport
{
    public override bool TakesSplash(Piece piece, PieceColors color) => piece.PieceColors == color;
}
