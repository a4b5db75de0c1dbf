using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Gallery.Shows;

/// <summary>The popups of the home screen.</summary>
public static class HomePages
{
    /// <summary>The counter of lives while some are gone.</summary>
    public static void Lives(Driver driver) => AtHome(driver, LoseLives(3));

    public static void BuyLife(Driver driver) => AtHome(driver, LoseLives(5), "BuyLifePopup");

    /// <summary>The free refill has to rest.</summary>
    public static void BuyLifeLater(Driver driver)
    {
        var page = (BuyLifePopupDisplayer)AtHome(driver, data =>
        {
            LoseLives(3)(data);
            data.lifeFreeCooldownTime.ResetTime(14000);
        }, "BuyLifePopup")!;
        page.SetHomeTitle();
    }

    [Film(12, 10)]
    public static void FreeLifeFilm(Driver driver)
    {
        var page = (GetFreeLifeTimePopup)AtHome(driver, LoseLives(5), "GetFreeLifeTimePopup")!;
        page.SetReward(new(RewardType.lifeTime, 30), UserDataManager.GetFreeLiveCurDay);
        driver.Seconds(1.2f);
        driver.Tap(Vector2.Zero);
    }

    public static void FreeLife(Driver driver)
    {
        var page = (GetFreeLifeTimePopup)AtHome(driver, LoseLives(5), "GetFreeLifeTimePopup")!;
        page.SetReward(new(RewardType.lifeTime, 30), UserDataManager.GetFreeLiveCurDay);
        driver.Seconds(1.2f);
    }

    private static Action<UserDataManager.UserData> LoseLives(int count) => _ =>
    {
        for (int i = 0; i < count; i++) UserDataManager.Instance.UseLife();
    };

    /// <summary>Opens a page at home, for a player of some experience.</summary>
    private static PopupPage? AtHome(Driver driver, Action<UserDataManager.UserData>? change = null, string? page = null)
    {
        Boot.OpenRooms();
        UserDataManager.Instance.InitCheck(false);
        var data = UserDataManager.Instance.userData;
        (data.nextLevel, data.coins, data.stars) = (24, 2450, 12);
        change?.Invoke(data);
        driver.Stage.Scenes.Load("HomeScene");
        driver.Seconds(1);
        var shown = page is null ? null : driver.Await(PopupManager.ShowPopPageAsync(page));
        driver.Seconds(1);
        return shown;
    }
}
