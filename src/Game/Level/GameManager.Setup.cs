using Gemvault.App;
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// How a level begins, goes on after a revive, and is left.
public sealed partial class GameManager
{
    private readonly GameContextSettings gameContextSettings = new();
    private readonly StreakBox streakBox = new();

    /// <summary>The way home or into another try has begun.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>How far the board is raised to make room below it.</summary>
    public float BoardDelta { get; private set; }

    public static void SetBoardDelta(float delta) => instance.BoardDelta = delta;

    public static CancellationToken InitSceneCancellation()
    {
        instance.GameSceneCancellation = new();
        return instance.GameSceneCancellation.Token;
    }

    protected override void OnStart()
    {
        canvasInputSystem = Scene!.Find<CanvasInputSystem>();
        SetGameContext();
    }

    private void SetGameContext()
    {
        var (board, store) = (Board, UserDataManager.Instance);
        board.dropStyleAlter = FirebaseSdk.GetIntRemoteConfig("Drop_Match_Style") != 0;
        InitSceneCancellation();
        store.InitCheck(false);
        store.OnEnterGameSceneInitializeGameData();

        var record = UserDataManager.GameLevel ?? GameLevel.Plain(UserDataManager.NextLevelID);
        (level, levelType, moves, steps) = (UserDataManager.LevelFileID, record.levelType, record.steps, record.steps);
        basicEarnCoin = BasicCoins(levelType);
        levelTarget = new LevelTarget(record.targetInfo, Pieces);
        levelSpawnerRule = new LevelSpawnerRule(record.spawnerRuleInfo, record.spawnerRuleAllocation);
        SpawnerInit();

        MainGameUIManager.Instance.GameUIInit(levelType, levelTarget, moves);
        board.Y += BoardDelta;
        // The cave wants to know its run before its first level ends.
        CaveVentureEvent.Instance.ActiveCheck();
        board.SetGameBoardEssentials(
            gameContextSettings.pieceAnimationSetting,
            gameContextSettings.powerupSetting,
            store.OnReleasePieceRecordData
        );
        board.SetGridAndTargetGrid(record);
        board.Children.Add(streakBox);
        AudioManager.PlayBGM("BGM_level");
        OnMoveConsumed += MainGameUIManager.SetMoveCount;
        FollowHintSetting();
        Flow.Run(ActivateGameBoard());
        FindLessonsToGive();
    }

    private static int BasicCoins(int levelType) =>
        levelType switch
        {
            GameLevel.Hard => UserDataManager.GameConfigSO.hardLevelExtraCoin,
            GameLevel.SuperHard => UserDataManager.GameConfigSO.superHardLevelExtraCoin,
            GameLevel.Reward => 0,
            _ => UserDataManager.GameConfigSO.levelExtraCoin,
        };

    private static void FollowHintSetting() => Board.gameBoardHintEntity.HintOn = UserDataManager.HintOn;

    /// <summary>The board flies in; then comes the lesson, then the powerups that the player has brought, and he plays.</summary>
    private async Flow ActivateGameBoard()
    {
        // A new player comes here straight from the first scene, which still covers everything and then fades away.
        await MainGameUIManager.HideBoardUI();
        await Flow.Until(() => !Stage!.Scenes.Standing.Any(scene => scene.Name == SimpleSceneLoader.SceneName));
        AudioManager.PlayAudio("g_board_flyIn");
        await MainGameUIManager.TweenInBoardUI();
        inputSystem = canvasInputSystem;
        ReceivePlayerInputOnGameBoard();
        levelProgress = LevelProgress.Playing;

        UserDataManager.LevelLog.LevelStartInit();
        // The back key works before the board does, and what it has opened would lie under the lesson.
        await Flow.Until(() => !PopupManager.IsOpen && !PopupManager.IsBusy);
        Guide.InGameGuideCheck();
        await Flow.Until(() => !GuideManagerInGame.IsGuiding);
        await Flow.Until(() => Board.GameBoardInactivity);
        if (level is 2 or 3)
            Board.QuickHint();
        if (levelType == GameLevel.Reward)
            UserDataManager.ClearBoostPowerups();
        (AssignedBoostAndRetryPowerups, AssignedStreakPowerups, AssignedRevivePowerups) = (
            !HasBoosters,
            UserDataManager.WinStreak == 0,
            RevivePowerupIds.Count == 0
        );
        UserDataManager.LevelLog.level_start_bagoftricks = $"{UserDataManager.WinStreak}";
        Flow.Run(AssignPowerups());
        startFlag = true;
    }

    /// <summary>The level that seemed lost goes on, with more moves and perhaps powerups.</summary>
    public void Revive(uint newMoves, int[]? newPowerupIds)
    {
        AudioManager.PlayAudio("g_game_revive");
        levelProgress = LevelProgress.Playing;
        isOutOfMoves = false;
        FollowHintSetting();
        ReceivePlayerInputOnGameBoard();
        moves += (int)newMoves;
        OnMoveConsumed?.Invoke(moves);
        if (newPowerupIds is { Length: > 0 })
        {
            RevivePowerupIds = [.. newPowerupIds];
            (AssignedBoostAndRetryPowerups, AssignedStreakPowerups, AssignedRevivePowerups) = (true, true, false);
            Flow.Run(AssignPowerups());
        }
        MainGameUIManager.ReviveExpression();
    }

    /// <summary>Begins the same level anew.</summary>
    public void Restart()
    {
        if (!Leave())
            return;
        UserDataManager.LevelLog.start_type = "retry";
        Stage!.Scenes.Load(GameScene.SceneName);
    }

    /// <summary>Goes back to the home screen.</summary>
    public void SwitchSceneBack()
    {
        if (!Leave())
            return;
        (UserDataManager.HomeSceneLoadingCount, UserDataManager.HomeSceneSwitchFlag) = (1, false);
        Flow.Run(Flow.OnStage(() => GoHome(Stage!.Scenes)));
    }

    /// <summary>A level is left only once, however many buttons ask for it.</summary>
    private bool Leave()
    {
        if (IsLeaving)
            return false;
        IsLeaving = true;
        ButtonBase.Lock();
        AudioManager.StopAllAudio();
        Scene!.InputBlockCount++;
        GameSceneCancellation.Cancel();
        return true;
    }

    /// <summary>Behind clouds, home takes the place of the level.</summary>
    private static async Flow GoHome(Scenes scenes)
    {
        var clouds = await CloudCurtain.Close();
        _ = scenes.LoadBeside(HomeScene.SceneName);
        await Flow.Until(() => UserDataManager.HomeSceneLoadingCount <= 0);
        await Flow.Frame();
        UserDataManager.HomeSceneSwitchFlag = true;
        await scenes.Unload(GameScene.SceneName);
        await clouds.Open();
    }
}
