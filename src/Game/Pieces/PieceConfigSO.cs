using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>The registry of all kinds of pieces. The order of its entries matters.</summary>
public sealed class PieceConfigSO
{
    public Dictionary<int, RegisteredPiece> allRegisteredPieces { get; init; } = [];

    /// <summary>The picture of a goal in lists of goals: that of the first kind which counts for it.</summary>
    public string? PictureOfGoal(int collectId) =>
        allRegisteredPieces
            .Values.Select(piece => piece.pieceTargetReference)
            .FirstOrDefault(target => target.collectId == collectId)
            ?.pieceDialogTargetSprite;
}

/// <summary>One kind of piece: its id, its class and its settings.</summary>
public sealed class RegisteredPiece
{
    public int pieceId { get; init; }

    /// <summary>The name of its <see cref="Piece"/> subclass.</summary>
    public string piecePrefab { get; init; } = "";
    public PieceInsArgs pieceInsArgs { get; init; } = new();
    public PieceTargetReference pieceTargetReference { get; init; } = new();
    public PieceRewardReference pieceRewardReference { get; init; } = new();
}

/// <summary>The initial values of every piece of a kind.</summary>
public sealed class PieceInsArgs
{
    public int[] pieceRotation { get; init; } = [0, 0, 0];
    public int[] pieceSize { get; init; } = [1, 1];
    public PieceTags pieceTags { get; init; }
    public PieceLayer pieceLayer { get; init; }
    public PieceColors pieceColors { get; init; }
    public int pieceClearNum { get; init; } = 1;

    /// <summary>The most hits that a level may give it, for kinds that show each stage.</summary>
    public int pieceMaxClearNum { get; init; } = 999;
    public bool pieceCanMove { get; init; }
    public bool pieceCanUse { get; init; }
}

/// <summary>The goal that a kind counts for, the icon that flies there, and its picture in lists of goals.</summary>
public sealed class PieceTargetReference
{
    public int collectId { get; init; }
    public string? pieceCollectPrefab { get; init; }
    public string? pieceDialogTargetSprite { get; init; }
}

/// <summary>What a kind of piece is worth in a level's payout.</summary>
public sealed class PieceRewardReference
{
    /// <summary>Coins that it pays when it is cleared at the end of a level.</summary>
    public int rewardClearCoin { get; init; }
}
