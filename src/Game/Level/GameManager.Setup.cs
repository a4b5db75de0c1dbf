using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Level;

// How a level begins, and how it is left.
public sealed partial class GameManager
{
    private readonly GameContextSettings gameContextSettings = new();
    private bool isLeaving;

    protected override void OnStart() => SetGameContext();

    public static CancellationToken InitSceneCancellation()
    {
        instance.GameSceneCancellation = new();
        return instance.GameSceneCancellation.Token;
    }

    private void SetGameContext()
    {
        var (board, hud, store) = (Board, MainGameUIManager.Instance, UserDataManager.Instance);
        board.dropStyleAlter = FirebaseSdk.GetIntRemoteConfig("Drop_Match_Style") != 0;
        InitSceneCancellation();
        store.InitCheck(false);
        store.OnEnterGameSceneInitializeGameData();

        var record = UserDataManager.GameLevel ?? GameLevel.Plain(UserDataManager.NextLevelID);
        (level, levelType, moves) = (UserDataManager.LevelFileID, record.levelType, record.steps);
        basicEarnCoin = BasicCoins(levelType);
        levelTarget = new LevelTarget(record.targetInfo, Pieces);
        levelSpawnerRule = new LevelSpawnerRule(record.spawnerRuleInfo, record.spawnerRuleAllocation);
        SpawnerInit();

        hud.GameUIInit(levelType, levelTarget, moves);
        CaveVentureEvent.Instance.ActiveCheck();
        board.SetGameBoardEssentials(gameContextSettings.pieceAnimationSetting, gameContextSettings.powerupSetting, store.OnReleasePieceRecordData);
        board.SetGridAndTargetGrid(record);
        AudioManager.PlayBGM("BGM_level");
        OnMoveConsumed += MainGameUIManager.SetMoveCount;
        FollowHintSetting();
        Flow.Run(ActivateGameBoard());
    }

    private static int BasicCoins(int levelType) => levelType switch
    {
        1 => UserDataManager.GameConfigSO.hardLevelExtraCoin,
        2 => UserDataManager.GameConfigSO.superHardLevelExtraCoin,
        RewardLevel => 0,
        _ => UserDataManager.GameConfigSO.levelExtraCoin,
    };

    private static void FollowHintSetting() => Board.gameBoardHintEntity.HintOn = UserDataManager.HintOn;

    /// <summary>Lets the board fly in, and then the player play.</summary>
    private async Flow ActivateGameBoard()
    {
        // A new player comes here straight from the first scene, which still covers all.
        await Flow.Until(() => !Stage!.Scenes.Standing.Any(scene => scene.Name == SimpleSceneLoader.SceneName));
        AudioManager.PlayAudio("g_board_flyIn");
        await MainGameUIManager.TweenInBoardUI();
        inputSystem = Scene?.Find<CanvasInputSystem>();
        ReceivePlayerInputOnGameBoard();
        levelProgress = LevelProgress.Playing;
        await Flow.Until(() => !GuideManagerInGame.IsGuiding);
        await Flow.Until(() => Board.GameBoardInactivity);
        if (level is 2 or 3) Board.QuickHint();
        UserDataManager.LevelLog.LevelStartInit();
    }

    /// <summary>Back to the home screen, once: a second wish to leave changes nothing.</summary>
    public void SwitchSceneBack()
    {
        if (isLeaving) return;
        isLeaving = true;
        Flow.Run(Flow.OnStage(() => GoHome(Scene!)));
    }

    private async Flow GoHome(Scene scene)
    {
        ButtonBase.Lock();
        AudioManager.StopAllAudio();
        (UserDataManager.HomeSceneLoadingCount, UserDataManager.HomeSceneSwitchFlag) = (1, false);
        scene.Deafness++;
        GameSceneCancellation.Cancel();
        var scenes = Stage!.Scenes;
        _ = scenes.LoadBeside("HomeScene");
        await Flow.Until(() => UserDataManager.HomeSceneLoadingCount <= 0);
        await Flow.Frame();
        UserDataManager.HomeSceneSwitchFlag = true;
        await scenes.Unload(scene.Name);
    }
}
