using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Testing;

/// <summary>The home screen at rest, with nothing that comes by itself.</summary>
public static class SampleHome
{
    /// <summary>Loads it for a new player, or for the one that was loaded before.</summary>
    public static void Open(Driver driver)
    {
        Boot.OpenRooms();
        UserDataManager.Instance.InitCheck(false);
        driver.Stage.Scenes.Register("SampleHome", () => new Scene
        {
            Children = { new MainClock(), new HomeSceneUIManager(), new RewardManager(), new PopupManager(), new GuideManager() },
        });
        driver.Stage.Scenes.Load("SampleHome");
        driver.Step();
        HomeSceneUIManager.Instance!.InitMe();
        HomeSceneUIManager.Instance.InitAreaContentPos();
        HomeSceneUIManager.FreeHands();
        driver.Step();
    }
}
