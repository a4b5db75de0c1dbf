using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>A piece in a picture, reaching from its root to its last cell.</summary>
/// <param name="Group">Cups or ice of the same group letter are linked where they touch.</param>
public sealed record DrawnPiece(RegisteredPiece Kind, GridPosition Root, GridPosition Last, char Group)
{
    public int Layer => (int)Kind.pieceInsArgs.pieceLayer;
}
