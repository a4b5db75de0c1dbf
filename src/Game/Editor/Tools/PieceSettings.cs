using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Editor;

/// <summary>A piece as a tool or a row of a level file states it.</summary>
/// <param name="Colors">Colour indices, from 0.</param>
public sealed record PieceSettings(int Id, int ClearNum, IReadOnlyList<int> Colors)
{
    public RegisteredPiece Kind => Configs.Get<PieceConfigSO>().allRegisteredPieces[Id];

    /// <summary>The step from its root to the opposite cell.</summary>
    public GridPosition Reach => new(Kind.pieceInsArgs.pieceSize[0] - 1, Kind.pieceInsArgs.pieceSize[1] - 1);

    /// <summary>Creates the piece. It belongs to no running board, and is centred on its cells.</summary>
    /// <param name="rootCenter">The centre of its root cell within <paramref name="parent"/>.</param>
    public Piece Instantiate(Node parent, GridPosition root, Vector2 rootCenter)
    {
        var piece = PieceKinds.Make(Kind.piecePrefab);
        piece.Create(null!, Id, Kind);
        parent.Children.Add(piece);
        var flags = Colors.Aggregate(PieceColors.Colorless, (all, color) => all | (PieceColors)(1 << color));
        piece.InitializePiece(new PieceSpawn(root, SpawnTypeEnum.LevelEditorSpawn, ClearNum: ClearNum, Colors: flags));
        piece.SetColors(Colors);
        piece.Position = rootCenter + new Vector2(Reach.X, -Reach.Y) * LevelEditorManager.SlotOriginalInterval / 2;
        return piece;
    }
}
