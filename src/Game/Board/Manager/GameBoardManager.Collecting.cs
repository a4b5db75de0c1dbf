using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Board;

// How cleared pieces count: first for collectors on the board, then for the goals of the level.
public partial class GameBoardManager
{
    public void CollectPiece(int pieceId, Vector2 worldPosition, float delayTime)
    {
        if (Constants.BasicPieceIds.Contains(pieceId) && FindCollector(pieceId) is { } collector)
            PieceCollectToPiece(pieceId, worldPosition, collector, delayTime);
        else if (TryUpdateLevelTargetPiece(pieceId, out int collectId, out string? collectPrefab))
            TryCollectLevelTargetPiece(collectId, collectPrefab, worldPosition, delayTime);
    }

    /// <summary>Collects and releases a piece merged into a powerup; <paramref name="order"/> staggers the icons.</summary>
    public void MatchCollect(Piece piece, Vector2 centerPositionWorldPosition, int order)
    {
        CollectPiece(piece.id, centerPositionWorldPosition, pieceAnimationSetting.pieceMergeCollectableDelayInterval * order);
        piecePool.ReleasePiece(piece);
    }

    private Piece? FindCollector(int pieceId) =>
        CollectList.Find(collector => collector.CollectCheck(pieceId)) ?? CollectList.Find(collector => collector.CollectCheck2(pieceId));

    /// <summary>Counts a piece towards an unfinished goal. Completing the last goal wins the level.</summary>
    public bool TryUpdateLevelTargetPiece(int pieceId, out int collectId, out string? collectPrefab)
    {
        if (!pieceConfigSO.allRegisteredPieces.TryGetValue(pieceId, out var kind))
            throw new InvalidOperationException("Unknown piece");
        collectId = kind.pieceTargetReference.collectId;
        collectPrefab = null;
        if (collectId == 0 || GameManager.LevelTarget.TargetDic.GetValueOrDefault(collectId) <= 0)
            return false;
        collectPrefab = kind.pieceTargetReference.pieceCollectPrefab;
        if (GameManager.LevelTarget.UpdateTargetPieces(collectId))
            Flow.Run(GameManager.instance.OnAllLevelTargetsCompleted());
        return true;
    }

    /// <summary>After the delay, flies an icon to its goal's counter, or updates the counter directly if there is no icon.</summary>
    public void TryCollectLevelTargetPiece(int collectId, string? collectPrefab, Vector2 startPosition, float delayTime)
    {
        Flow.Run(Fly());

        async Flow Fly()
        {
            await Flow.Delay(delayTime);
            if (collectPrefab is null)
                MainGameUIManager.Instance.UpdateLevelTargetDisplay(collectId, -1);
            else
                Collectable.At(startPosition, collectPrefab, collectId).StartMoveToLevelTargetDisplay();
        }
    }

    /// <summary>Flies a basic piece into a collector.</summary>
    public void PieceCollectToPiece(int pieceId, Vector2 startPosition, Piece targetPiece, float delayTime)
    {
        Flow.Run(Fly());

        async Flow Fly()
        {
            await Flow.Delay(delayTime * 1.2f);
            var flight = new PieceToPieceAction();
            Children.Add(flight);
            flight.WorldPosition = startPosition;
            flight.Initialize(pieceId, targetPiece);
            AddAction(flight);
        }
    }

    /// <summary>Whether any collector still needs this colour.</summary>
    public bool ChceckPieceCollectTarget(int pieceID) => CollectIDList[pieceID - 1] > 0;

    public void CollectCoin(Vector2 position)
    {
        string icon = pieceConfigSO.allRegisteredPieces[Constants.PieceCoinId].pieceTargetReference.pieceCollectPrefab!;
        Collectable.At(position, icon, Constants.PieceCoinId).StartBezierMoveToRewardDisplay();
    }

    /// <summary>Pops up a token over a cell if a running event collects that kind.</summary>
    public void ShowCollectEventVFX(GridPosition pos, int count, TokenKind type)
    {
        if (UserDataManager.Instance.eventGameData is not { } events || !ShowsToken(events, type))
            return;
        var token = new CollectEventVFX();
        Children.Add(token);
        token.Position = GetGridPositionLocalPosition(pos);
        token.ShowMe(count, type);
    }

    private static bool ShowsToken(UserDataManager.EventGameData events, TokenKind type) =>
        events.oneToOneActive
            ? type == TokenKind.Duel
            : events.collectActive
                && type switch
                {
                    TokenKind.RedPiece => events.collectPropId == Constants.PieceRedId,
                    TokenKind.FlyBomb => events.collectPropId == Constants.PieceGenerateFlyBomb,
                    _ => false,
                };

    public void SetTargetDisplayLock(int mainTarget, int subTarget) => MainGameUIManager.Instance.SetTargetLock(mainTarget, subTarget);
}
