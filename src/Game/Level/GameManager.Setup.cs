using Gemvault.App;
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// Starting, reviving, restarting and leaving a level.
public sealed partial class GameManager
{
    private readonly GameContextSettings gameContextSettings = new();
    private readonly StreakBox streakBox = new();

    /// <summary>True once a restart or the switch to the home screen has begun.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>How far the board is raised to leave free space below it.</summary>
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
        try
        {
            SetGameContext();
        }
        catch (Exception error)
        {
            // An earlier error, as of a configuration file, is the likelier cause.
            string cause = Stage!.Log.Lines.FirstOrDefault(line => line.Level == LogLevel.Error).Text ?? error.Message;
            Configs.StopGame($"The level can't be set up; the installation may be damaged.\n\n{cause.Split('\n')[0]}");
            throw;
        }
    }

    private void SetGameContext()
    {
        var board = Board;
        var store = UserDataManager.Instance;
        board.dropStyleAlter = DeviceBridge.GetOrDefault(() => FirebaseSdk.GetIntRemoteConfig("Drop_Match_Style")) != 0;
        InitSceneCancellation();
        store.InitCheck(false);
        store.OnEnterGameSceneInitializeGameData();

        var record = UserDataManager.GameLevel ?? GameLevel.Plain(UserDataManager.NextLevelID);
        level = UserDataManager.LevelFileID;
        levelType = record.levelType;
        moves = record.steps;
        steps = record.steps;
        basicEarnCoin = BasicCoins(levelType);
        levelTarget = new LevelTarget(record.targetInfo, Pieces);
        levelSpawnerRule = new LevelSpawnerRule(record.spawnerRuleInfo, record.spawnerRuleAllocation);
        SpawnerInit();

        MainGameUIManager.Instance.GameUIInit(levelType, levelTarget, moves);
        board.Y += BoardDelta;
        // The cave venture must register its run before its first level ends.
        CaveVentureDataMgr.Instance.ActiveCheck();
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
        LoadPowerupTutorialState();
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

    /// <summary>Slides the board in, runs the tutorial, and then places the powerups that the player has brought.</summary>
    private async Flow ActivateGameBoard()
    {
        // First, because a quit during the slide-in and the props of a tutorial already report these.
        UserDataManager.LevelLog.level_start_bagoftricks = $"{UserDataManager.WinStreak}";
        UserDataManager.LevelLog.LevelStartInit();
        // A new player comes here straight from the loading scene, which covers the level until it has faded out.
        await MainGameUIManager.HideBoardUI();
        await Flow.Until(() => !Stage!.Scenes.Loaded.Any(scene => scene.Name == SimpleSceneLoader.SceneName));
        AudioManager.PlayAudio("g_board_flyIn");
        await MainGameUIManager.TweenInBoardUI();
        inputSystem = canvasInputSystem;
        ReceivePlayerInputOnGameBoard();
        levelProgress = LevelProgress.Playing;

        // The back key works during the slide-in, and a popup that it has opened would end up under the tutorial.
        await PopupManager.UntilEmpty();
        Guide.InGameGuideCheck();
        await Flow.Until(() => !GuideManagerInGame.IsGuiding);
        await Flow.Until(() => Board.GameBoardInactivity);
        if (level is 2 or 3)
            Board.QuickHint();
        if (levelType == GameLevel.Reward)
            UserDataManager.ClearBoostPowerups();
        AssignedBoostAndRetryPowerups = !HasBoosters;
        AssignedStreakPowerups = UserDataManager.WinStreak == 0;
        AssignedRevivePowerups = RevivePowerupIds.Count == 0;
        Flow.Run(AssignPowerups());
        startFlag = true;
    }

    /// <summary>Continues a level that ran out of moves, with extra moves and optional powerups.</summary>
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
            AssignedBoostAndRetryPowerups = true;
            AssignedStreakPowerups = true;
            AssignedRevivePowerups = false;
            Flow.Run(AssignPowerups());
        }
        MainGameUIManager.ReviveExpression();
    }

    /// <summary>Reloads the same level.</summary>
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
        UserDataManager.HomeSceneLoadingCount = 1;
        UserDataManager.HomeSceneSwitchFlag = false;
        Flow.Run(Flow.OnStage(() => GoHome(Stage!.Scenes)));
    }

    /// <summary>Stops input, audio and pending work. Returns false if the level is already being left.</summary>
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

    /// <summary>Swaps the level for the home scene behind the <see cref="CloudCurtain"/>.</summary>
    private static async Flow GoHome(Scenes scenes)
    {
        var clouds = await CloudCurtain.Close();
        _ = scenes.LoadAdditive(HomeScene.SceneName);
        await Flow.Until(() => UserDataManager.HomeSceneLoadingCount <= 0);
        await Flow.Frame();
        UserDataManager.HomeSceneSwitchFlag = true;
        await scenes.Unload(GameScene.SceneName);
        await clouds.Open();
    }
}
