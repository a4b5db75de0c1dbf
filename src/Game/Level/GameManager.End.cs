using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// Winning, running out of moves, and the payout of leftover moves.
public sealed partial class GameManager
{
    private const float SettlePause = 0.25f;
    private const int LightningPerMove = 5;
    private const int CounterTimeoutTicks = 4 * Stage.StepsPerSecond;

    private readonly LevelEndSetting endSetting = LevelSettings.Current.GameManager;

    private bool isOutOfMoves;
    private bool isWon;
    private bool isGivenUp;
    private int basicEarnCoin;
    private bool earnedBasicCoin;

    /// <summary>True from the moment an ending blocks the input until its popup is open.</summary>
    public bool IsEnding { get; set; }

    /// <summary>Marks the level as quit. Returns false if it is already ending, in which case that result counts.</summary>
    public bool GiveUp()
    {
        isGivenUp = !IsEnding;
        return isGivenUp;
    }

    /// <summary>Wins the level once the board has settled.</summary>
    public async Flow OnAllLevelTargetsCompleted()
    {
        if (levelProgress != LevelProgress.Playing || isGivenUp || isWon)
            return;
        await BlockInputForEnding();
        // The timeout keeps a goal counter that is out of sync from blocking a won level forever.
        await Settle(() => MainGameUIManager.Instance.IsAllLevelTargetDisplayCompleted || Board.InactivityTicks > CounterTimeoutTicks);
        if (UserDataManager.Instance.eventGameData is { oneToOneActive: true })
            UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceLightningId, LightningPerMove * moves);
        Win();
    }

    /// <summary>Ends the level after the last move. It runs only once, even if two moves finish together.</summary>
    private async Flow OnAllMovesConsumed()
    {
        if (levelProgress != LevelProgress.Playing || isOutOfMoves || isGivenUp || isWon)
            return;
        isOutOfMoves = true;
        await BlockInputForEnding();
        await Settle(() => true, LogBoardFinishCheck);
        if (levelType == GameLevel.Reward)
            Win();
        else if (!LevelTarget.IsAllTargetsCompleted)
        {
            levelProgress = LevelProgress.Finished;
            MainGameUIManager.OnOutOfMoves();
        }
    }

    /// <summary>Blocks the input, deselects the prop and closes all popups.</summary>
    private async Flow BlockInputForEnding()
    {
        IsEnding = true;
        if (currentProp != UsingProp.None)
            MainGameUIManager.PropUsingOff();
        // A popup that is still opening must be closed too.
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

    /// <summary>Waits until the board is at rest in two samples that are two frames apart.</summary>
    private static async Flow Settle(Func<bool> isCounted, Action? beforeCheck = null)
    {
        do
        {
            beforeCheck?.Invoke();
            await Flow.Until(IsAtRest);
            await Flow.Frame(2);
        } while (!IsAtRest());
        await Flow.Delay(SettlePause);

        bool IsAtRest() => IsBoardAtRest() && isCounted();
    }

    private static void LogBoardFinishCheck()
    {
        bool haveIconsLanded = MainGameUIManager.Instance.IsAllExecutingCollectablesDestroyed;
        Stage.Current.Log.Info($"Board Finish Check:{Board.IsAllPiecesOnGameBoardStill}/{Board.GameBoardInactivity}/{haveIconsLanded}");
    }

    private static bool IsBoardAtRest() =>
        Board.IsAllPiecesOnGameBoardStill && Board.GameBoardInactivity && MainGameUIManager.Instance.IsAllExecutingCollectablesDestroyed;

    /// <summary>Runs only once: the last move can both complete the goals and use up the moves.</summary>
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
            int powerupId = Stage!.Random.Float() switch
            {
                < 0.333f => Constants.PieceBombId,
                < 0.666f => Constants.PieceHRocketId,
                _ => Constants.PieceVRocketId,
            };
            flights.Add(ConsumeMoveToSpawnPowerup(powerupId));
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
        // Coins collected during play are included.
        MainGameUIManager.Instance.UpdateRewardDisplay(Constants.PieceCoinId, UserDataManager.NewCoin, forceSet: true, lockDisplay: false);
    }

    /// <summary>Flies one leftover move to the board and turns it into a powerup.</summary>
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
        comet.WorldPosition = MainGameUIManager.Instance.MovesPosition;
        await comet.FlyTo(slot.WorldPosition, endSetting.moveParticleSpeed, cancel);
        AudioManager.PlayAudio("g_steps_toPowerUp");
        var spawn = SpawnPowerup(slot, powerupId, SpawnTypeEnum.NormalSpawn);
        Board.ShowCollectEventVFX(slot.GridPosition, LightningPerMove, TokenKind.Duel);
        await spawn;
    }

    /// <summary>Skips the celebration and pays <see cref="CoinsLeft"/> at once.</summary>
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

    /// <summary>
    /// The coins not yet paid: the level's base reward plus the value of the powerups on the board and of the leftover moves.
    /// </summary>
    public int CoinsLeft()
    {
        var powerups = Board.GetGameBoardUnclaimedPowerupCountDic();
        int bombs = moves / 3;
        return (earnedBasicCoin ? 0 : basicEarnCoin)
            + powerups.Sum(kind => kind.Value * CoinValue(kind.Key))
            + bombs * CoinValue(Constants.PieceBombId)
            + (moves - bombs) * CoinValue(Constants.PieceHRocketId);

        static int CoinValue(int powerup) => Pieces.allRegisteredPieces[powerup].pieceRewardReference.rewardClearCoin;
    }
}
