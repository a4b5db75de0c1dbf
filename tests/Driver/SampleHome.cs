using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Testing;

/// <summary>The home screen at rest, with nothing that comes by itself.</summary>
public static class SampleHome
{
    /// <summary>The pages that can be opened over it. Those of a level need one, and the first scene shows two of its own, which nobody closes.</summary>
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
                    Children = { new MainClock(), new HomeSceneUIManager(), new RewardManager(), new PopupManager(), new GuideManager() },
                }
        );
        driver.Stage.Scenes.Load("SampleHome");
        driver.Step();
        HomeSceneUIManager.Instance!.InitMe();
        HomeSceneUIManager.Instance.InitAreaContentPos();
        HomeSceneUIManager.ReleaseInputLocks();
        driver.Step();
    }
}
