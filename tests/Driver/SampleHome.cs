using Gemvault.App;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Rewards;

namespace Gemvault.Testing;

/// <summary>The home screen without its arrival sequence and automatic popups.</summary>
public static class SampleHome
{
    /// <summary>
    /// The popups that can open over it: all but those of a level and the two of the loading scene, which can't be closed.
    /// </summary>
    public static string[] Pages =>
        [
            .. PopupPages
                .Instance.Ids.Where(id =>
                    id is not ("LoadScenePopup" or "EUDealPopup")
                    && PopupPages.Instance.Make(id).GetType().Namespace != typeof(GameManager).Namespace
                )
                .Order(StringComparer.Ordinal),
        ];

    /// <summary>Loads it for a new player, or for the one that was loaded before.</summary>
    public static void Open(Driver driver)
    {
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        driver.Stage.Scenes.Register(
            "SampleHome",
            () =>
                new Scene
                {
                    Children =
                    {
                        new MainClock(),
                        new HomeSceneUIManager(),
                        new RewardManager(),
                        new PopupManager(),
                        new GuideManager(),
                        new EventControlCenter(),
                    },
                }
        );
        driver.Stage.Scenes.Load("SampleHome");
        driver.Step();
        var bundles = new AssetBundleManager();
        HomeSceneUIManager.Instance!.Children.Add(bundles);
        driver.Await(bundles.LoadAssets());
        driver.Await(BuildManager.Instance.LoadScene(UserDataManager.CurrentSceneID));
        HomeSceneUIManager.Instance.InitMe();
        EventControlCenter.Instance!.EventInit();
        HomeSceneUIManager.Instance.InitAreaContentPos();
        HomeSceneUIManager.ReleaseInputLocks();
        driver.Step();
    }
}
