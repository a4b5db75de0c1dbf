using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Testing;

/// <summary>A home screen with nothing but the places that rewards fly to.</summary>
public static class SampleHome
{
    /// <summary>Loads it for a new player, with popups and all.</summary>
    public static void Open(Driver driver)
    {
        Boot.OpenRooms();
        UserDataManager.Instance.InitCheck(false);
        driver.Stage.Scenes.Register("SampleHome", () => new Scene { Children = { Screen(), new RewardManager(), new PopupManager(), new MainClock() } });
        driver.Stage.Scenes.Load("SampleHome");
        driver.Step();
        HomeSceneUIManager.UpdateCoinCount();
    }

    private static HomeSceneUIManager Screen()
    {
        var coins = new Counter("ui/coin", hasPlus: true) { Size = new(290, 72), Position = Place.At(574, 56) };
        var lives = new LifeDisplayer { Position = Place.At(285, 56) };
        var play = new SimpleButton { Position = Place.At(540, 1578), Children = { new Sprite("ui/level_button"), new LightText(66, null, Hue.Green) { Text = "Level 24" } } };
        return new HomeSceneUIManager
        {
            coinTrans = coins,
            lifeTrans = lives,
            lifeHomeIcon = lives.Icon,
            levelButton = play,
            Children = { new Sprite("areas/area_01_back"), coins, lives, play },
        };
    }
}
