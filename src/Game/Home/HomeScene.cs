using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The scene of the home screen.</summary>
public sealed class HomeScene : Scene
{
    public const string SceneName = "HomeScene";

    public HomeScene()
    {
        bool isNewPlayer = UserDataManager.Instance.InitCheck(false);
        var coins = new Counter("ui/coin") { Anchor = new(0.5f, 1), Position = new(34, -56), Width = 290 };
        var lives = new LifeDisplayer { Anchor = new(0.5f, 1), Position = new(-255, -56) };
        var level = new LevelButton { Anchor = new(0.5f, 0), Y = 342 };
        Children.Add([
            new Backdrop($"areas/area_{UserDataManager.CurrentSceneID:00}_back"),
            new HomeSceneUIManager { Fill = Vector2.Zero, coinTrans = coins, lifeTrans = lives, lifeHomeIcon = lives.Icon, levelButton = level, Children = { coins, lives, level } },
            new RewardManager(),
            new PopupManager(),
            new MainClock(),
            new HomeSceneManager(isNewPlayer),
        ]);
    }
}
