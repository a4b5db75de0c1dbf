using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>The scene of the home screen. A new player passes through it without seeing it.</summary>
public sealed class HomeScene : Scene
{
    public const string SceneName = "HomeScene";

    public HomeScene()
    {
        bool isNewPlayer = UserDataManager.Instance.InitCheck(false);
        if (!isNewPlayer)
            Children.Add([new MainClock(), new HomeSceneUIManager(), new RewardManager(), new PopupManager(), new GuideManager()]);
        Children.Add(new HomeSceneManager(isNewPlayer));
    }
}
