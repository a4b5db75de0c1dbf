using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>The home scene. For a new player it has no UI and goes straight to the first level.</summary>
public sealed class HomeScene : Scene
{
    public const string SceneName = "HomeScene";

    public HomeScene()
    {
        bool isNewPlayer = UserDataManager.Instance.InitCheck(false);
        if (!isNewPlayer)
            Children.Add([
                new MainClock(),
                new HomeSceneUIManager(),
                new RewardManager(),
                new PopupManager(),
                new GuideManager(),
                new EventControlCenter(),
            ]);
        Children.Add(new HomeSceneManager(isNewPlayer));
    }
}
