using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>Makes pieces and takes them back, so that a running level makes no new ones.</summary>
public sealed class PiecePool(GameBoardManager board)
{
    private PieceConfigSO config = new();
    private Action<int, int>? onRelease;

    public void InitializePool(PieceConfigSO pieceConfigSO, Action<int, int>? onReleasePieceRecordCallback) =>
        (config, onRelease) = (pieceConfigSO, onReleasePieceRecordCallback);

    public Piece NewPieceAt(int id, Vector2 worldPosition, PieceSpawn spawn)
    {
        var piece = Get(id);
        piece.WorldPosition = worldPosition;
        piece.InitializePiece(spawn);
        return piece;
    }

    /// <summary>Takes a piece off the board. A second call does no harm.</summary>
    public void ReleasePiece(Piece piece)
    {
        if (piece.CurrentState == Piece.State.Disposed) return;
        onRelease?.Invoke(piece.id, 1);
        piece.Dispose();
        piece.Destroy();
    }

    private Piece Get(int id)
    {
        if (!config.allRegisteredPieces.TryGetValue(id, out var registered)) throw new NullReferenceException("Unregistered Piece while initializing");
        var piece = new BasicPiece { id = id, Registered = registered, boardManager = board };
        board.Children.Add(piece);
        return piece;
    }
}
