using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// Winning, running out of moves, and the payout of what is left.
public sealed partial class GameManager
{
    private const float SettlePause = 0.25f;
    private const int LongRest = 4 * Stage.StepsPerSecond;

    private readonly LevelEndSetting endSetting = LevelSettings.Current.GameManager;

    private bool isOutOfMoves,
        isWon,
        isGivenUp;
    private int basicEarnCoin;
    private bool earnedBasicCoin;

    /// <summary>True from the moment in which an ending takes the board from the player until its own popup is there.</summary>
    public bool IsEnding { get; set; }

    /// <summary>The player leaves the level as lost. False when it is about to end by itself, which then counts.</summary>
    public bool GiveUp() => isGivenUp = !IsEnding;

    /// <summary>The last goal has been collected.</summary>
    public async Flow OnAllLevelTargetsCompleted()
    {
        if (levelProgress != LevelProgress.Playing || isGivenUp)
            return;
        await Freeze();
        // A counter that has missed something must not keep a won level from its end.
        await Settle(() => MainGameUIManager.Instance.IsAllLevelTargetDisplayCompleted || Board.InactivityTicks > LongRest);
        if (UserDataManager.Instance.eventGameData is { oneToOneActive: true })
            UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceLightningId, 5 * moves);
        Win();
    }

    /// <summary>The last move has been made. Two moves made in one moment end the level only once.</summary>
    private async Flow OnAllMovesConsumed()
    {
        if (levelProgress != LevelProgress.Playing || isOutOfMoves || isGivenUp)
            return;
        isOutOfMoves = true;
        await Freeze();
        await Settle(() => true);
        if (levelType == GameLevel.Reward)
            Win();
        else if (!LevelTarget.IsAllTargetsCompleted)
        {
            levelProgress = LevelProgress.Finished;
            MainGameUIManager.OnOutOfMoves();
        }
    }

    /// <summary>Takes the board from the player, and whatever is open or in his hand.</summary>
    private async Flow Freeze()
    {
        IsEnding = true;
        if (currentProp != UsingProp.None)
            MainGameUIManager.PropUsingOff();
        // A page that is just coming counts as open.
        while (PopupManager.IsOpen || PopupManager.IsBusy)
        {
            await PopupManager.CloseCurrentPageAsync();
            if (PopupManager.IsBusy)
                await Flow.Frame();
        }
        MutePlayerInputOnGameBoard();
        ButtonBase.Lock();
        Board.gameBoardHintEntity.HintOn = false;
        await Flow.Delay(SettlePause);
    }

    /// <summary>Waits until the board has come to rest for good: two looks, two frames apart, must agree.</summary>
    private static async Flow Settle(Func<bool> isCounted)
    {
        do
        {
            Stage.Current.Log.Info(
                $"Board Finish Check:{Board.IsAllPiecesOnGameBoardStill}/{Board.GameBoardInactivity}/{MainGameUIManager.Instance.IsAllExecutingCollectablesDestroyed}"
            );
            await Flow.Until(IsAtRest);
            await Flow.Frame(2);
        } while (!IsAtRest());
        await Flow.Delay(SettlePause);

        bool IsAtRest() => IsBoardAtRest() && isCounted();
    }

    private static bool IsBoardAtRest() =>
        Board.IsAllPiecesOnGameBoardStill && Board.GameBoardInactivity && MainGameUIManager.Instance.IsAllExecutingCollectablesDestroyed;

    /// <summary>Both endings may come of one last move; the level is won once.</summary>
    private void Win()
    {
        if (isWon)
            return;
        isWon = true;
        MainGameUIManager.OnLevelSuccess(() => Flow.Run(OnCongratulateComplete()), OnCongratulateSkip, GameCancellation.Token);
    }

    private async Flow OnCongratulateComplete()
    {
        var cancel = GameCancellation.Token;
        EarnBasicCoins();
        List<Flow> flights = [];
        while (moves > 0)
        {
            flights.Add(
                ConsumeMoveToSpawnPowerup(
                    Stage!.Random.Float() switch
                    {
                        < 0.333f => Constants.PieceBombId,
                        < 0.666f => Constants.PieceHRocketId,
                        _ => Constants.PieceVRocketId,
                    }
                )
            );
            await Flow.Delay(endSetting.moveParticleInterval, cancel);
        }
        await Flow.All(flights);
        cancel.ThrowIfCancellationRequested();
        levelProgress = LevelProgress.Rewarding;
        await Board.HandleAllPowerupsStandanloneActive();
        await Flow.EndOfFrame();
        await Flow.Until(IsBoardAtRest, cancel);
        cancel.ThrowIfCancellationRequested();
        levelProgress = LevelProgress.Finished;
        MainGameUIManager.PopupSuccessPage();
    }

    private void EarnBasicCoins()
    {
        if (!earnedBasicCoin)
            UserDataManager.Instance.EarnCoin(basicEarnCoin);
        earnedBasicCoin = true;
        // The board may have given coins before.
        MainGameUIManager.Instance.UpdateRewardDisplay(Constants.PieceCoinId, UserDataManager.NewCoin, forceSet: true, lockDisplay: false);
    }

    /// <summary>A leftover move flies to the board and becomes a powerup.</summary>
    private async Flow ConsumeMoveToSpawnPowerup(int powerupId)
    {
        var cancel = GameCancellation.Token;
        AudioManager.PlayAudio("g_steps_bonus");
        Board.Vibrate();
        moves = Math.Max(moves - 1, 0);
        OnMoveConsumed?.Invoke(moves);
        if (Board.GetRandomSlotToReplace() is not { } slot)
            return;

        var comet = new MoveComet();
        Scene!.Children.Add(comet);
        comet.WorldPosition = MainGameUIManager.Instance.MovesPlace;
        await comet.FlyTo(slot.WorldPosition, endSetting.moveParticleSpeed, cancel);
        AudioManager.PlayAudio("g_steps_toPowerUp");
        Board.ShowCollectEventVFX(slot.GridPosition, 5, 2);
        await Place(slot, powerupId, SpawnTypeEnum.NormalSpawn);
    }

    /// <summary>The player doesn't want to wait: whatever is left is paid at once.</summary>
    public void OnCongratulateSkip()
    {
        levelProgress = LevelProgress.Finished;
        GameCancellation.Cancel();
        UserDataManager.Instance.EarnCoin(CoinsLeft());
        AudioManager.StopAllLoopAudio();
        Vibration.Cancel();
        MainGameUIManager.Instance.UpdateRewardDisplay(Constants.PieceCoinId, UserDataManager.NewCoin, forceSet: true, lockDisplay: true);
        MainGameUIManager.SetMoveCount(0);
        MainGameUIManager.PopupSuccessPage();
    }

    /// <summary>What the basic coins, the powerups on the board and the moves are worth that have not been paid yet.</summary>
    public int CoinsLeft()
    {
        var powerups = Board.GetGameBoardUnclaimedPowerupCountDic();
        int bombs = moves / 3;
        return (earnedBasicCoin ? 0 : basicEarnCoin)
            + powerups.Sum(kind => kind.Value * Worth(kind.Key))
            + bombs * Worth(Constants.PieceBombId)
            + (moves - bombs) * Worth(Constants.PieceHRocketId);

        static int Worth(int powerup) => Pieces.allRegisteredPieces[powerup].pieceRewardReference.rewardClearCoin;
    }
}
