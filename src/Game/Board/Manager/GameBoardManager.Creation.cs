/*
 * Puts new pieces into occupied or emptied cells and pays out powerups at the end of a level.
 * SpawnPowerup finishes the merge that MergePieces began, going through ReplacePiece, which hands
 * an unmatched occupant to ReplaceOccupant. Powerups made for the payout and those left on the
 * board both pass through ClaimCoins before they are fired, so the coins are granted first and the
 * icons follow from a damage callback.
 */
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Creating powerups and replacing pieces.
public partial class GameBoardManager
{
    /// <summary>Creates a merged match's powerup in its centre cell and unlocks the match's cells.</summary>
    public void SpawnPowerup(Match match)
    {
        var powerup = (Powerup)ReplacePiece(match.CenterPosition, match.SpawnedPowerup!.pieceId, SpawnTypeEnum.NormalSpawn);
        slotGrid[match.CenterPosition].PowerupSpawnFlag = false;
        if (powerup is Rainbow)
            rainbowSpawnFlag = true;
        else
        {
            powerupSpawnFlag = true;
            newPowerupList.Add(powerup);
        }
        if (match.isReward)
            MakeReward(powerup);
        MatchesAndDamage.Remove(match);
        // The centre now holds the powerup, so it is unlocked but not reported empty: a match of 5
        // cells gives 5 unlocks and 4 empty cells.
        foreach (var cell in match.MatchingPositions)
        {
            slotGrid[cell].DecreaseEnterAndLeaveLock();
            if (cell != match.CenterPosition)
                AddToEmptyPositions(cell);
        }
    }

    /// <summary>Makes a powerup created during the payout fire by itself.</summary>
    private void MakeReward(Powerup powerup)
    {
        ClaimCoins(powerup);
        // Progress is read now, not when the callback runs: a powerup created once the level is
        // Finished gets no callback.
        powerup.OnSpawnCallback =
            GameManager.LevelProgress == LevelProgress.Finished ? null : () => HandlePowerupStandaloneActivate(powerup, false);
    }

    /// <summary>Grants a powerup's end-of-level coins immediately. The coin icons fly when it fires.</summary>
    private void ClaimCoins(Powerup powerup)
    {
        int coins = powerup.Registered.pieceRewardReference.rewardClearCoin;
        UserDataManager.Instance.EarnCoin(coins);
        powerup.ClaimReward();
        powerup.OnDamageCallback = () =>
        {
            AudioManager.PlayAudio("g_gold_generate");
            var random = Stage!.VisualRandom;
            for (int i = 0; i < coins; i++)
                CollectCoin(powerup.WorldPosition + slotOriginalInterval * new Vector2(random.Float(-1, 1), random.Float(-1, 1) * 0.325f));
        };
    }

    /// <summary>Fires all remaining powerups in turn at the end of a won level.</summary>
    public async Flow HandleAllPowerupsStandanloneActive()
    {
        // Copied to an array because firing changes the grid between the awaits; powerups created
        // later are not included.
        Powerup[] left =
        [
            .. slotGrid
                .Where(slot => slot.IsActive)
                .Select(slot => slot.nextPiece)
                .OfType<Powerup>()
                .Where(piece => piece is { CanUse: true, Used: false }),
        ];
        // All coins are claimed before the first shot, so a powerup set off by an earlier one
        // already has its coin callback.
        foreach (var powerup in left)
            ClaimCoins(powerup);
        foreach (var powerup in left)
        {
            HandlePowerupStandaloneActivate(powerup, false);
            await Flow.Delay(pieceAnimationSetting.activatePowerupInterval);
        }
    }

    /// <summary>Replaces a cell's <see cref="Slot.nextPiece"/> with a new piece, even in mid-fall.</summary>
    public Piece ReplacePiece(GridPosition replacePosition, int replacePieceId, SpawnTypeEnum replacePieceSpawnTypeEnum)
    {
        var slot = slotGrid[replacePosition];
        // An empty cell, or one whose occupant is still in a match, takes the second branch, where
        // this class's replacement score and collection are skipped.
        var piece = slot.nextPiece is { CurrentMatch: null } old
            ? ReplaceOccupant(slot, old, replacePieceId, replacePieceSpawnTypeEnum)
            : NewPieceAt(replacePosition, replacePieceId, replacePieceSpawnTypeEnum)!;
        // A moving piece is left out because Land queues allowed colours on arrival.
        if (piece is BasicPiece { CurrentState: not Piece.State.Moving })
            PositionsToCheckMatch.Add(replacePosition);
        if (slot.IsBottomSlot)
            piece.OnBottomCollect();
        return piece;
    }

    private Piece ReplaceOccupant(Slot slot, Piece old, int id, SpawnTypeEnum reason)
    {
        if (old is BasicPiece { collectEventFlag: true })
            ShowCollectEventVFX(old.GridPosition, 1, TokenKind.RedPiece);
        GameManager.instance.AddScore(ScorePerPiece, false);
        var piece = piecePool.NewPieceAt(id, old.WorldPosition, new PieceSpawn(slot.GridPosition, reason, old.EnteredBoard));
        piece.CopyMovingStats(old);
        // Copied because the callback may run after the old piece has gone back to the pool.
        int oldId = old.id;
        // The replaced piece is collected only when the booster has landed.
        if (reason == SpawnTypeEnum.BoostSpawn)
            piece.OnSpawnCallback += () => CollectPiece(oldId, piece.WorldPosition, 0);
        else
            CollectPiece(oldId, old.WorldPosition, 0);
        // In mid-fall the target cell refers to the piece as nextPiece while the cell it is
        // leaving still has it as currentPiece, so both must be switched to the new piece.
        slot.nextPiece = piece;
        if (old.Slot is { } drawnIn)
            drawnIn.currentPiece = piece;
        piecePool.ReleasePiece(old);
        return piece;
    }
}
