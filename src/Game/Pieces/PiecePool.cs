using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Powerups;

namespace Gemvault.Pieces;

/// <summary>Pools pieces by kind, so that a running level allocates none.</summary>
public sealed class PiecePool(GameBoardManager board)
{
    private const int SuperRainbowId = 1006;

    private readonly Dictionary<int, Pool<Piece>> pools = [];
    private PieceConfigSO config = new();
    private Action<int, int>? onRelease;

    /// <param name="onReleasePieceRecordCallback">Called with the id and the count of released pieces.</param>
    public void InitializePool(PieceConfigSO pieceConfigSO, Action<int, int>? onReleasePieceRecordCallback)
    {
        config = pieceConfigSO;
        onRelease = onReleasePieceRecordCallback;
    }

    /// <summary>Takes a piece from the pool and initialises it. The caller assigns it to its cell.</summary>
    public Piece NewPieceAt(int id, Vector2 worldPosition, PieceSpawn spawn)
    {
        var piece = Get(id);
        piece.WorldPosition = worldPosition;
        piece.InitializePiece(spawn);
        return piece;
    }

    /// <summary>Returns a piece to the pool. A second call does nothing.</summary>
    public void ReleasePiece(Piece piece)
    {
        if (piece.CurrentState == Piece.State.Disposed)
            return;
        onRelease?.Invoke(piece.id, 1);
        piece.Dispose();
        pools[piece.Registered.pieceId].Return(piece);
    }

    private Piece Get(int id)
    {
        if (id == Constants.PieceRainbowId && Rainbow.SuperRainbowActive)
            id = SuperRainbowId;
        if (pools.TryGetValue(id, out var pool))
            return pool.Take();
        if (!config.allRegisteredPieces.TryGetValue(id, out var kind))
        {
            Stage.Current.Log.Warning("Try to instantiate an unregistered piece");
            throw new NullReferenceException($"Unregistered Piece while initializing: {id}");
        }
        pools[id] = pool = new Pool<Piece>(
            () => Create(id, kind),
            piece => piece.IsActive = true,
            piece => piece.IsActive = false,
            piece => piece.Destroy(),
            BoardSettings.Current.PiecePool.maxCount,
            BoardSettings.Current.PiecePool.initialCount
        );
        return pool.Take();
    }

    private Piece Create(int id, RegisteredPiece kind)
    {
        var piece = PieceKinds.Make(kind.piecePrefab);
        piece.Create(board, id, kind);
        board.Children.Add(piece);
        return piece;
    }
}
