using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Gallery.Shows;

/// <summary>The home screen.</summary>
public static class Home
{
    public static void Screen(Driver driver) => Open(driver, 24);

    public static void New(Driver driver) => Open(driver, 2, [0, 0, 0, 0, 0]);

    private static void Open(Driver driver, int level, int[]? stages = null)
    {
        var player = UserDataManager.Instance;
        player.InitCheck(false);
        (player.userData.nextLevel, player.userData.buildStage, player.userData.stars) = (level, stages ?? [3, 3, 1, 3, 0], 12);
        UserDataManager.totBuildStage = player.userData.buildStage.Sum();
        SampleHome.Open(driver);
        driver.Seconds(1);
    }
}
