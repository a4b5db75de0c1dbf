using Gemvault.DeveloperTools;
using Gemvault.Editor;
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Restoration;
using Gemvault.Rewards;
using Gemvault.Shop;

namespace Gemvault.App;

/// <summary>The game's entry point: registers all scenes and popups and loads the first scene.</summary>
public static class Boot
{
    public static void Start(Stage stage)
    {
        stage.MakeCurrent();
        RegisterAll();
        DeviceBridge.Try(GameSDKConfig.Instance.Start);
        stage.Screen.Changed += CheckScreen;
        CheckScreen();
        stage.Scenes.Load(SimpleSceneLoader.SceneName);

        // The safe area is the whole logical screen, because a window never covers any of it.
        void CheckScreen() => SimpleSceneLoader.ScreenCheck(stage.Screen.Size, new Box(Vector2.Zero, stage.Screen.Size));
    }

    /// <summary>Starts the level editor in place of the game. The player's save is neither read nor written.</summary>
    public static void StartEditor(Stage stage)
    {
        stage.MakeCurrent();
        RegisterAll();
        stage.Scenes.Load(EditorScene.SceneName);
    }

    /// <summary>Registers every scene and popup with the current stage, without starting anything.</summary>
    public static void RegisterAll()
    {
        Stage.Current.Scenes.Register(SimpleSceneLoader.SceneName, () => new Scene { Children = { new SimpleSceneLoader() } });
        Stage.Current.Scenes.Register(HomeScene.SceneName, () => new HomeScene());
        Stage.Current.Scenes.Register(GameScene.SceneName, () => new GameScene());
        PopupPages.Instance.Register("LoadScenePopup", () => new LoadPopupDisplayer());
        PopupPages.Instance.Register("EUDealPopup", () => new EUDealPopupDisplayer());

        InterfacePages.Register();
        RewardPages.Register();
        LevelPages.Register();
        HomePages.Register();
        ShopPages.Register();
        AreaPages.Register();
        ChapterPages.Register();
        EditorPages.Register();
        DeveloperToolsPages.Register();

        EventPages.Register();
        CollectPages.Register();
        OneToOnePages.Register();
        BattlePassPages.Register();
        CaveVenturePages.Register();
        KartRacePages.Register();
        TrophyHuntPages.Register();
        DailyBonusPages.Register();
        ChampionsLeaguePages.Register();
        SuperRainbowPages.Register();
        WeeklyLeaderPages.Register();
        CardCollectPages.Register();
    }
}
