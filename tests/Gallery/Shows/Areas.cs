/*
 * Stages the home screen's building views for the gallery. Show finds the public static methods of
 * this class by reflection, so a new public one becomes a gallery entry, while the private helpers
 * stay out. Open sets up the player and the home scene, OpenBuild goes on to the build view, and
 * Buy then taps a build button. The shows build on these or on each other and wait until the
 * wanted moment is on screen.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Rewards;

namespace Gemvault.Gallery.Shows;

/// <summary>The build screen, the area list and the end of an area.</summary>
public static class Areas
{
    public static void Build(Driver driver) => OpenBuild(driver, 3, [3, 1, 2, 0, 1], stars: 6);

    /// <summary>
    /// The method returns right after the tap, without waiting, so the frames can follow the
    /// building from its beginning. The same holds for the other shows that end with Buy.
    /// </summary>
    [Film(12, 7)]
    public static void ShortStyle(Driver driver) => Buy(driver, 1, [1, 1, 0, 1, 0], "Build3");

    [Film(12, 9)]
    public static void LongStyle(Driver driver) => Buy(driver, 3, [3, 1, 2, 0, 1], "Build1");

    public static void RewardTip(Driver driver)
    {
        Build(driver);
        driver.Tap("AreaReward");
        driver.Seconds(0.5f);
    }

    public static void Reward(Driver driver)
    {
        // Only the last of the five stages is below 3, so this purchase completes the area.
        Buy(driver, 1, [3, 3, 3, 3, 2], "Build4");
        driver.Seconds(5);
    }

    public static void Congratulation(Driver driver)
    {
        Reward(driver);
        driver.Tap(Vector2.Zero);
        driver.Seconds(1.7f);
    }

    public static void ChapterReward(Driver driver) => ShowReward(driver, RewardUIType.BuildEventReward);

    public static void PlainReward(Driver driver) => ShowReward(driver, RewardUIType.BuildFinish);

    public static void Tutorial(Driver driver)
    {
        Open(driver, 1, [0, 0, 0, 0, 0], stars: 1);
        // The guide is requested for the Build button before the build view is entered.
        GuideManager.Instance!.ShowGuide(GuideModelKey.BuildHome, 0, driver.Find<HomeButtons>()!.Build);
        HomeSceneUIManager.EnterBuildView();
        driver.Seconds(1.5f);
    }

    public static void NewArea(Driver driver)
    {
        Open(driver, 3, [3, 3, 3, 3, 3]);
        PopupManager.Show("NewAreaPopup");
        driver.Seconds(1);
    }

    public static void List(Driver driver)
    {
        Open(driver, 3, [3, 1, 2, 0, 1]);
        driver.Tap("Home_Areas_Tab");
        driver.Seconds(1);
    }

    public static void ListTop(Driver driver)
    {
        List(driver);
        driver.Drag(new(0, 600), new(0, -600));
        driver.Seconds(1.5f);
    }

    /// <summary>
    /// Each number from 1 to 4 arrives as the area argument and gives a show of its own, such as
    /// "areas-review02". The player is in area 4.
    /// </summary>
    [Each(1, 4)]
    public static void Review(Driver driver, int area)
    {
        Open(driver, 4, [3, 3, 3, 3, 3]);
        HomeSceneUIManager.EnterReviewView(area);
        driver.Seconds(4.5f);
    }

    [Film(12, 20)]
    public static void Carousel(Driver driver) => Open(driver, 4, [1, 3, 1, 1, 1]);

    [Film(12, 9)]
    public static void CarouselBuilt(Driver driver) => Buy(driver, 4, [0, 1, 0, 0, 0], "Build1");

    /// <summary>A visit waits for a store that does not answer.</summary>
    public static void Loading(Driver driver)
    {
        List(driver);
        // A null answer stands for a call that gets no reply. It has to be set before the review
        // is entered, which needs the asset path.
        driver.AttachKit().Answers["getAssetPath"] = null;
        HomeSceneUIManager.EnterReviewView(2);
        driver.Seconds(1);
    }

    private static void ShowReward(Driver driver, RewardUIType type)
    {
        Open(driver, 1, [1, 1, 0, 0, 0]);
        PopupManager.ShowCommonRewardPopup(new() { type = type, rewards = BuildManager.AreaCompleteRewards() });
        driver.Seconds(2.5f);
    }

    private static void Buy(Driver driver, int area, int[] stages, string button)
    {
        OpenBuild(driver, area, stages, stars: 12);
        driver.Tap(button);
    }

    private static void OpenBuild(Driver driver, int area, int[] stages, int stars)
    {
        Open(driver, area, stages, stars);
        HomeSceneUIManager.EnterBuildView();
        driver.Seconds(1.5f);
    }

    /// <summary>
    /// The user data is initialised first and then overwritten, and the home scene opens last so
    /// that it shows these values. The total must match the stages: [3, 1, 2, 0, 1] gives 7.
    /// </summary>
    private static void Open(Driver driver, int area, int[] stages, int stars = 0)
    {
        UserDataManager.Instance.InitCheck(false);
        var player = UserDataManager.Instance.userData;
        player.nextLevel = 24;
        player.currentScene = area;
        player.buildStage = stages;
        player.stars = stars;
        UserDataManager.totBuildStage = stages.Sum();
        SampleHome.Open(driver);
        driver.Seconds(1);
    }
}
