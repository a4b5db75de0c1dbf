/*
 * Plays the home screen's restoration from a prepared save: buying building stages with stars,
 * finishing an area, unlocking the next and visiting an old one. Start writes the player's record
 * to an in-memory disk and calls Restart, which boots a new Driver from that same disk, so what a
 * test sees at home has passed through saving and loading. Tests then tap nodes by name, let game
 * time run and compare UserDataManager, the screen, the sounds and the analytics log. A few tests
 * build a Driver themselves because they need a champions season or only the area data.
 */
using Gemvault.App;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Restoration.Tests;

/// <summary>Spending stars, finishing an area, and visiting one.</summary>
public class AreaTests
{
    /// <summary>
    /// Start never sets the coins, so this has to equal the balance of a new player; finishing an
    /// area is expected to add 200 to it.
    /// </summary>
    private const int Coins = 2000;

    /// <summary>
    /// Outlives the Driver: Restart replaces the game but hands it this folder again, which is how
    /// closing and reopening the game is played.
    /// </summary>
    private readonly MemoryFolder disk = new();
    private Driver game = null!;

    [Fact]
    public void The_tutorial_leads_to_the_first_building_and_then_ends()
    {
        Start(area: 1, [0, 0, 0, 0, 0], stars: 1, level: 2);
        Assert.True(GuideManager.IsGuiding);
        Tap(game.Find<HomeButtons>()!.Build, 1.5f);
        // While the guide points at Build0, a tap on another building must buy nothing. The same
        // tap at the end of the test, with the guide over and no stars left, opens the star hint
        // instead.
        Tap("Build1");
        Assert.Equal(1, UserDataManager.Stars);

        Tap("Build0", 2);
        Assert.Equal([1, 0, 0, 0, 0], UserDataManager.BuildStage);
        Assert.Equal((0, false), (UserDataManager.Stars, GuideManager.IsGuiding));
        Assert.Equal(2, UserDataManager.Instance.GetCurGuideStep(GuideModelKey.BuildHome));
        Assert.Contains("1/15", game.Texts);

        Tap("Build1");
        Assert.NotNull(game.Find("StarHint"));
        Assert.Single(Analytics.Log.Events, entry => entry.Name == "tutorial_complete");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Two stages are left and cost 3 stars each, so 7 stars leave 1. The second tap comes 0.15 s
    /// after the first, while that building is still under way, and the screen is then closed. The
    /// area's finish and reward must still be logged once, after both build_finish entries.
    /// </summary>
    [Fact]
    public void Overlapping_purchases_finish_the_area_once_and_lead_to_the_next()
    {
        Start(area: 1, [3, 3, 3, 2, 2], stars: 7);
        OpenBuildScreen();
        Tap("Build3", 0.15f);
        Tap("Build4", 0.15f);
        Tap("Close");
        Assert.Equal((2, 1), (BuildUIManager.BuildingCount, UserDataManager.Stars));
        game.WaitFor("CommonRewardPopup");
        Assert.Equal(0, BuildUIManager.BuildingCount);
        game.Seconds(3);
        game.Tap(Vector2.Zero);
        game.WaitFor("NewAreaPopup");
        game.Seconds(0.5f);
        Tap("NewAreaPopup_Unlock_Button", 1);

        Assert.Equal((2, 0, Coins + 200), (UserDataManager.CurrentSceneID, UserDataManager.totBuildStage, UserDataManager.Coin));
        Assert.Equal(
            ["build_finish", "build_finish", "build_area_finish", "build_reward_get", "build_area_unlock"],
            Analytics.Log.Events.Select(entry => entry.Name).Where(name => name.StartsWith("build_"))
        );
        Assert.Equal(["area_02"], LoadedAreas());
        Assert.True(IsPictureShown("areas/area_02_b1_0"));
        Assert.Equal("BGM_common", game.Speaker.Track);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The first row of owned cards is filled beforehand, so the pack from the area's reward finds
    /// that deck complete. Its celebration may open only after the reward and the pack have closed
    /// and home has been on top.
    /// </summary>
    [Fact]
    public void A_deck_that_the_areas_pack_completes_waits_until_the_celebration_is_over()
    {
        Start(area: 2, [3, 3, 3, 3, 2], stars: 30);
        Array.Fill(CardSeason.Start().ownedCards[0], 1);
        OpenBuildScreen();
        Tap("Build4");
        game.WaitFor("CommonRewardPopup");
        List<string> seen = [];
        // Gives up after 60 turns of half a second. Taps are sent only while a popup is open, so
        // that none lands on the home screen.
        for (int i = 0; i < 60 && EventPlayer.Top != "CardDeckCompletePopup"; i++)
        {
            if (PopupManager.IsOpen)
                game.Tap(Vector2.Zero);
            game.Seconds(0.5f);
            seen.Add(EventPlayer.Top);
        }
        // Distinct keeps the order of first appearance, so this compares the sequence of screens
        // and not how long each stayed.
        Assert.Equal(["CommonRewardPopup", "DrawCardPopup", "Home", "CardDeckCompletePopup"], seen.Distinct());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The steps are the frames played between the tap and the closing: none, some, and many. Even
    /// with none, the purchase must already be on disk, and the reward must be paid exactly once by
    /// the time home is up again.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    [InlineData(150)]
    public void The_last_purchase_and_the_reward_survive_closing_the_game(int steps)
    {
        Start(area: 1, [3, 3, 3, 3, 2], stars: 3);
        OpenBuildScreen();
        game.Tap("Build4");
        game.Step(steps);
        Restart();
        Assert.Equal((15, 0, Coins + 200), (UserDataManager.totBuildStage, UserDataManager.Stars, UserDataManager.Coin));
    }

    [Fact]
    public void A_pan_stops_at_the_edge_of_the_background_and_returns()
    {
        Start(area: 1, [0, 0, 0, 0, 0]);
        var camera = new InverseCameraTweener(new(1000, 2000), new(1000, 2000));
        HomeSceneUIManager.Instance!.Children.Add(camera);
        // The zoom takes 0.2 s and holds for 0.4 s, so the check at 0.4 s falls into the hold and
        // the one at 0.9 s comes after the return to zero.
        camera.CameraZoomIn(camera.ToWorld(new(400, -100)), time: 0.2f, delaytime: 0.4f);
        game.Seconds(0.4f);
        Assert.InRange(Vector2.Distance(camera.Position, new(-150, 130)), 0, 0.01f);
        game.Seconds(0.5f);
        Assert.Equal(Vector2.Zero, camera.Position);
    }

    [Fact]
    public void A_pulse_that_is_restarted_still_ends_at_the_normal_size()
    {
        Start(area: 1, [0, 0, 0, 0, 0]);
        var button = new SimpleBuildButton();
        HomeSceneUIManager.Instance!.Children.Add(button);
        button.ZoomIn();
        game.Seconds(0.15f);
        Assert.InRange(button.UniformScale, 1.07f, 1.081f);
        // Restarted while the button is still enlarged. If the pulse took the current scale as its
        // base, it would end near 1.08 instead of 1.
        button.ZoomIn();
        game.Seconds(0.4f);
        Assert.Equal(1, button.UniformScale);
    }

    /// <summary>
    /// SetTransparent acts at once, while TweenTransparent has to be awaited; the fade must bring
    /// the background from 0 back to full alpha.
    /// </summary>
    [Fact]
    public void A_transparent_area_fades_back_in()
    {
        Start(area: 1, [0, 0, 0, 0, 0]);
        var view = game.Shown().OfType<BuildScene>().Last();
        var background = view.SelfAndDescendants().OfType<Puppet>().First();
        view.SetTransparent(0);
        Assert.Equal(0, background.Alpha);
        game.Await(view.TweenTransparent(0.3f));
        Assert.Equal(1, background.Alpha);
    }

    [Fact]
    public void The_long_style_takes_one_purchase_at_a_time()
    {
        Start(area: 3, [0, 0, 0, 0, 0], stars: 30);
        OpenBuildScreen();
        // The position is taken before the first purchase, so the second tap can be sent to that
        // point whether or not the button can still be found by name.
        var second = game.Find("Build1")!.WorldPosition;
        Tap("Build0", 0.12f);
        game.Tap(second);
        game.Seconds(0.6f);
        Assert.Equal([1, 0, 0, 0, 0], UserDataManager.BuildStage);
        Assert.DoesNotContain("e_housefix_single_complete", game.Speaker.Played);
        // The first build is still unfinished 0.72 s after its tap, as the silent completion sound
        // shows. After another 0.6 s the second building can be bought.
        game.Seconds(0.6f);
        Tap("Build1", 3);
        Assert.Equal([1, 1, 0, 0, 0], UserDataManager.BuildStage);
        Assert.True(IsPictureShown("areas/area_03_b2_1_sails"));
        Assert.Contains("2/15", game.Texts);
    }

    [Fact]
    public void A_stage_without_a_price_is_built_with_the_next_and_not_counted()
    {
        // Prices lie in one flat list, three per building, so index 3 is the first stage of
        // Build1. One tap therefore takes Build1 from stage 0 to 2 for 2 stars, 9 down to 7, and
        // counts as 1 of 14 instead of 15.
        Start(area: 1, [0, 0, 0, 0, 0], stars: 9, configure: areas => areas.areaGameInfos[0].buildCost[3] = -1);
        OpenBuildScreen();
        Tap("Build1", 2);
        Assert.Equal((2, 7), (UserDataManager.BuildStage[1], UserDataManager.Stars));
        Assert.Equal((1, 14), (BuildManager.SceneBuildCount, BuildManager.SceneBuildTotalCount));
        Assert.Contains("1/14", game.Texts);
    }

    /// <summary>
    /// The current area already becomes 3 at the first, failing unlock. Tapping again must retry
    /// that area and not move on to 4, and the popup stays open until a load succeeds.
    /// </summary>
    [Fact]
    public void Trying_again_after_a_failed_load_skips_no_area()
    {
        Start(area: 2, [3, 3, 3, 3, 3], configure: areas => areas.areaInfos[2].abName = "missing");
        Tap("Home_NewArea_Button", 0.5f);
        Tap("NewAreaPopup_Unlock_Button");
        Tap("NewAreaPopup_Unlock_Button");
        Assert.Equal((3, true), (UserDataManager.CurrentSceneID, PopupManager.IsOpen));

        BuildManager.AreaInfo.areaInfos[2].abName = "area_03";
        Tap("NewAreaPopup_Unlock_Button", 1);
        Assert.Equal((3, false), (UserDataManager.CurrentSceneID, PopupManager.IsOpen));
        Assert.True(IsPictureShown("areas/area_03_back"));
    }

    [Fact]
    public void Without_its_bundle_home_appears_with_the_saved_progress()
    {
        // The progress must come from the save alone: stages 1 and 2 add up to 3 of 15. A loading
        // count of 0 shows that the failed load has been closed off as well.
        Start(area: 1, [1, 2, 0, 0, 0], configure: areas => areas.areaInfos[0].abName = "missing");
        Assert.Contains("3/15", game.Texts);
        Assert.Equal(0, UserDataManager.HomeSceneLoadingCount);
        OpenBuildScreen();
        Tap("Close", 1);
        Assert.NotNull(game.Find<LevelButton>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_visit_shows_the_finished_area_through_a_resize_and_frees_it_afterwards()
    {
        Start(area: 2, [1, 0, 0, 0, 0]);
        Tap("Home_Areas_Tab", 1);
        HomeSceneUIManager.Instance!.Find<AreaListManager>()!.GoBottom();
        Tap("AreaPage_Visit_Button", 1);
        // Resizing during the visit lays the scene out anew; the visited area must still be the
        // one on show, with its background centred.
        game.Stage.Screen.Resize(540, 1070);
        game.Step();
        var back = game.Shown().OfType<Sprite>().Last(sprite => sprite.Picture?.EndsWith("_back") == true);
        Assert.Equal(("areas/area_01_back", 0), (back.Picture, back.WorldPosition.X));
        Assert.True(IsPictureShown("areas/area_01_b5_3"));

        HomeSceneUIManager.ExitReviewView();
        // Leaving must free the visited bundle and keep the player's own, and the finished look of
        // area 1 must not have leaked into the saved stages of area 2.
        Assert.Equal(["area_02"], LoadedAreas());
        Assert.Equal([1, 0, 0, 0, 0], UserDataManager.BuildStage);
    }

    [Fact]
    public void A_visit_that_can_not_be_loaded_shows_the_spinner_and_then_gives_the_list_back()
    {
        Start(area: 2, [1, 0, 0, 0, 0]);
        Tap("Home_Areas_Tab", 1);
        // With no asset path from the device kit the visit can't load. The spinner turns while the
        // loader waits, and six seconds later the list is back and clicks are accepted again.
        game.AttachKit().Answers["getAssetPath"] = null;
        HomeSceneUIManager.EnterReviewView(1);
        game.Seconds(1);
        Assert.NotEqual(0, game.Find<Spinner>()!.Rotation);
        game.Seconds(5);
        Assert.Null(game.Find<Spinner>());
        Assert.NotNull(game.Find<AreaListManager>());
        Assert.True(ButtonBase.CanClick());
    }

    /// <summary>
    /// The same failed visit, entered from the champions hall: the hall is hidden while the load is
    /// tried and has to be shown again after it fails.
    /// </summary>
    [Fact]
    public void A_visit_that_can_not_be_loaded_leaves_the_hall_of_the_champions_standing()
    {
        game = new Driver();
        Testing.Samples.Champions.Season(game);
        var hall = game.Find<Events.ChampionsHall>()!;
        game.AttachKit().Answers["getAssetPath"] = null;
        HomeSceneUIManager.EnterReviewView(1);
        game.Seconds(1);
        Assert.False(hall.IsShown);
        game.Seconds(5);
        Assert.True(hall.IsShown);
    }

    [Fact]
    public void A_visit_during_the_intro_of_the_champions_league_is_not_covered_by_the_home_screen()
    {
        game = new Driver();
        Testing.Samples.Champions.Season(game);
        // The visit begins while this intro is still running. When the intro ends it must not
        // bring up the home tabs over the visited area; they return with ExitReviewView.
        HomeSceneUIManager.Instance!.OnChampionsStart();
        HomeSceneUIManager.EnterReviewView(1);
        game.Seconds(2);
        Assert.Null(game.Find("Home_Home_Tab"));
        HomeSceneUIManager.ExitReviewView();
        game.Seconds(1);
        Tap("Home_Home_Tab", 1);
        Assert.True(HomeSceneUIManager.Instance.Pages.IsAtHome);
    }

    [Fact]
    public void A_layout_whose_buildings_belong_elsewhere_gives_way_to_the_default()
    {
        game = new Driver();
        // The buildings still belong to area 5 while the asset name says 012, so the check
        // replaces them with the default ones for 012. The copy made by "with" is itself left
        // unchanged for the two checks below.
        var layout = BuildManager.DefaultBuildSceneInfo(5) with { assetName = "building_012_SkeletonData" };
        var building = BuildManager.CheckBuildSceneInfo(layout).buildings[0];
        Assert.Equal(("build_scene012_01_SkeletonData", "Part[1]"), (building.assetName, building.transformParent));
        Assert.False((layout with { assetName = "short" }).IsComplete);
        Assert.False((layout with { buildings = [] }).IsComplete);
    }

    [Fact]
    public void Every_area_has_its_layout_its_clips_and_prices_that_add_up()
    {
        game = new Driver();
        // Runs on across the areas, because totalStar holds the stars needed up to and including
        // an area. Stages with a price of zero or less add nothing.
        int total = 0;
        foreach (var (i, area) in BuildManager.AreaInfo.areaInfos.Index())
        {
            total += BuildManager.AreaInfo.areaGameInfos[i].buildCost.Where(cost => cost > 0).Sum();
            Assert.Equal(total, BuildManager.AreaInfo.areaGameInfos[i].totalStar);
            var bundle = game.Await(BuildAssetBundleManager.LoadAssetBundleFromFile(area.abName))!;
            // Index counts from 0, while LoadSceneInfo takes area numbers from 1.
            foreach (var building in BuildManager.LoadSceneInfo(i + 1).buildings)
            {
                Assert.NotEqual(default, building.ButtonOffset);
                var clips = new Puppet(bundle.LoadAsset(building.assetName)).Data.Clips;
                Assert.All([1, 2, 3], stage => Assert.Contains($"ani_build_{stage}_appear", clips));
                Assert.All([1, 2, 3], stage => Assert.Contains($"ani_build_{stage}_idle", clips));
            }
        }
    }

    [Theory]
    [InlineData(RewardUIType.BuildFinish)]
    [InlineData(RewardUIType.BuildFinish2)]
    [InlineData(RewardUIType.BuildEventReward)]
    public void A_reward_is_shown_claimed_and_leaves_no_lock(RewardUIType type)
    {
        Start(area: 1, [0, 0, 0, 0, 0]);
        PopupManager.ShowCommonRewardPopup(new() { type = type, rewards = BuildManager.AreaCompleteRewards() });
        game.Seconds(2.5f);
        Assert.Contains("200", game.Texts);
        game.Tap(Vector2.Zero);
        // The popup being gone is not enough: a click lock left behind by the reward would keep
        // CanClick false.
        game.Until(() => !PopupManager.IsOpen && ButtonBase.CanClick());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Other bundles, such as the one for the cards, may be loaded too, so only names of areas are
    /// compared.
    /// </summary>
    private static IEnumerable<string> LoadedAreas() =>
        AssetBundles.Instance.Loaded.Select(bundle => bundle.name).Where(name => name.StartsWith("area_"));

    private bool IsPictureShown(string picture) => game.Shown().OfType<Sprite>().Any(sprite => sprite.Picture == picture);

    /// <summary>
    /// Stages holds one number per building, from 0 to 3. The first Driver serves only to write the
    /// record; configure is passed on, because changes to the area data have to be made on the
    /// Driver that boots the home screen.
    /// </summary>
    private void Start(int area, int[] stages, int stars = 0, int level = 3, Action<AreaInfoListSO>? configure = null)
    {
        game = new Driver(data: disk);
        UserDataManager.Instance.InitCheck(false);
        var player = UserDataManager.Instance.userData;
        player.nextLevel = level;
        player.currentScene = area;
        player.buildStage = stages;
        player.buildSceneVersion = 1;
        player.stars = stars;
        UserDataManager.SaveToFile();
        Restart(configure);
    }

    /// <summary>
    /// The order matters: the new Driver comes first, then configure changes the area data, and
    /// only then is the home scene loaded, which reads it. The wait ends once home has been
    /// entered, plus a moment for it to come to rest.
    /// </summary>
    private void Restart(Action<AreaInfoListSO>? configure = null)
    {
        game = new Driver(data: disk);
        configure?.Invoke(BuildManager.AreaInfo);
        Boot.RegisterAll();
        game.Stage.Scenes.Load("HomeScene");
        game.Until(() => UserDataManager.Instance.firstEnterHome);
        game.Seconds(0.3f);
    }

    private void OpenBuildScreen() => Tap(game.Find<HomeButtons>()!.Build, 1);

    /// <summary>
    /// Fails if no node has that name. The time after the tap is part of a test's meaning: a short
    /// one lets the next tap fall into a running animation.
    /// </summary>
    private void Tap(string what, float seconds = 0.2f) => Tap(game.Find(what)!, seconds);

    private void Tap(Node node, float seconds)
    {
        game.Tap(node);
        game.Seconds(seconds);
    }
}
