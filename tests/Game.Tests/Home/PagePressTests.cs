/*
 * Lets a RandomPlayer press on the home screen while pages open and lives, coins and time change
 * underneath. Before runs ahead of a press: it checks the balance, sometimes changes something,
 * and returns a text for it or null. Play also receives a test of whether the screen still takes
 * input, so a lock that stays is noticed.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>Random input on the home screen's popups while lives and coins change.</summary>
public sealed class PagePressTests : HomePageFixture
{
    private static UserDataManager.UserData Player => UserDataManager.Instance.userData;

    [Fact]
    public void No_page_fails_loses_coins_or_locks_the_screen() => Press(400);

    [Fact, Trait("Speed", "Slow")]
    public void No_page_ever_fails_loses_coins_or_locks_the_screen() => Press(20_000);

    private void Press(int presses)
    {
        string[] pages = SampleHome.Pages;
        // A level has its own input, so being in one counts as not locked. On the home screen,
        // both the buttons and the touch lock must be free.
        new RandomPlayer(driver, () => IsInLevel || ButtonBase.CanClick() && HomeSceneUIManager.Instance is { } home && home.CanClick())
        {
            Before = random =>
            {
                // Levels are covered by other tests.
                if (IsInLevel)
                    SampleHome.Open(driver);
                Assert.True(UserDataManager.Coin >= 0 && UserDataManager.Life <= UserDataManager.MaxLife);
                // One draw decides: below 0.1 the player's state changes, from there to 0.3 a page
                // opens, and in the remaining 70 percent nothing is added to the press.
                float kind = random.Float();
                if (kind < 0.1f)
                    return Change(random);
                return kind < 0.3f ? Show(random, pages) : null;
            },
        }.Play(presses);
    }

    private bool IsInLevel => driver.Stage.Scenes.ActiveName == Level.GameScene.SceneName;

    private string Change(RandomSource random)
    {
        // Coins are replaced only with no popup open, so that a purchase under way is not mixed up
        // with a new balance.
        if (!PopupManager.IsOpen)
            Player.coins = random.Int(2500);
        if (random.Chance(0.3f))
            driver.Clock.Skip(TimeSpan.FromMinutes(random.Int(90)));
        else
            for (int i = random.Int(6); i > 0; i--)
                UserDataManager.UseLife_Test();
        return $"{UserDataManager.Life} lives, {Player.coins} coins";
    }

    private static string Show(RandomSource random, string[] pages)
    {
        var id = random.Pick(pages);
        var jumpTo = random.Chance(0.3f);
        var overlap = random.Chance(0.3f);
        // Not awaited, so the presses go on while the page is still opening.
        Flow.Run(Open());
        return $"Show {id} {(jumpTo ? "in place" : "")} {(overlap ? "over" : "")}";

        async Flow Open()
        {
            // The gift page is given its reward here, as its caller has to supply it; other pages,
            // or a null result, need nothing more.
            if (await PopupManager.ShowPopPageAsync(id, jumpTo, overlap) is GetFreeLifeTimePopup gift)
                gift.SetReward(new(RewardType.lifeTime, 30), UserDataManager.GetFreeLiveCurDay);
        }
    }
}
