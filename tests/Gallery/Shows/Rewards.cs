/*
 * Shows the reward popup in its kinds and moments, and rewards flying to their place on the home
 * page. The popup shows go through Open, which loads the home, grants the rewards and shows them,
 * then waits for as long as the show needs. With no wait the film has the opening, and with a few
 * seconds the rewards are laid out. Coins and Tokens start the flights on the home page directly.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Gallery.Shows;

/// <summary>How rewards are celebrated, and how they fly home.</summary>
public static class Rewards
{
    /// <summary>
    /// One array serves all the popup shows, so nothing should change it. Eleven spreads it twice
    /// and adds three more: 4 + 4 + 3 = 11.
    /// </summary>
    private static readonly CommonReward[] Four =
    [
        new(RewardType.coin, 1000),
        new(RewardType.lightball, 3),
        new(RewardType.hammer, 2),
        new(RewardType.lifeTime, 60),
    ];

    [Film(10, 10)]
    public static void Opening(Driver driver) => Open(driver, new() { rewards = Four });

    [Film(10, 14)]
    public static void Claim(Driver driver)
    {
        // The three seconds let the rewards come to rest, so that the tap at the centre collects
        // them and the film begins with the claim.
        Open(driver, new() { rewards = Four }, 3);
        driver.Tap(Vector2.Zero);
    }

    public static void Laid(Driver driver) => Open(driver, new() { rewards = Four }, 3);

    public static void Eleven(Driver driver) =>
        Open(
            driver,
            new()
            {
                rewards = [.. Four, .. Four, new(RewardType.cardPack_3star, 1), new(RewardType.dice, 4), new(RewardType.rocketTime, 90)],
            },
            4
        );

    [Film(10, 12)]
    public static void Thousand(Driver driver) => Open(driver, new() { type = RewardUIType.LevelReward, rewards = Four });

    [Film(10, 16)]
    public static void Purchase(Driver driver) => Open(driver, new() { type = RewardUIType.PurchaseComplete, rewards = Four });

    public static void Bought(Driver driver) => Open(driver, new() { type = RewardUIType.PurchaseComplete, rewards = Four }, 6);

    /// <summary>The coins of a won level.</summary>
    [Film(10, 14)]
    public static void Coins(Driver driver)
    {
        // The home is opened first, and the win and its coins are entered before the check that
        // reads them.
        SampleHome.Open(driver);
        UserDataManager.Instance.userData.winFlag = true;
        UserDataManager.Instance.userData.newCoin = 95;
        Flow.Run(RewardManager.Instance!.LevelStdRewardCheck());
    }

    /// <summary>Doubled tokens fly to their event's button.</summary>
    [Film(12, 9)]
    public static void Tokens(Driver driver)
    {
        SampleHome.Open(driver);
        UserDataManager.Instance.inDoubleTime = true;
        var home = HomeSceneUIManager.Instance!;
        var button = new IconButton("events/event_pass") { Size = new(138, 138), Position = FromTopLeft.OfScreen(92, 270) };
        var token = new TempFlyToHomeIcon("events/token_key");
        var count = new DoubleJumpToHomeIcon();
        var pieces = new CollectFlyingObject("events/token_red_piece");
        // The parts join the tree before their flights start. The token and the count are children
        // of the button, so their flights are measured from it and end at zero, its centre. The
        // pieces belong to the home instead and are given the button as their target.
        home.Children.Add([button, pieces]);
        button.Children.Add([token, count]);
        Flow.Run(token.StartFly(new(200, 30), Vector2.Zero, 4, default, needShowDouble: true));
        Flow.Run(count.StartFly(new(450, 0), Vector2.Zero, 12, default));
        Flow.Run(pieces.StartShow(button, 24));
    }

    private static void Open(Driver driver, CommonRewardParams rewards, float seconds = 0)
    {
        SampleHome.Open(driver);
        UserDataManager.Instance.userData.nextLevel = 2001;
        // The rewards are credited to the player before the popup appears, which then receives the
        // same list to show.
        UserDataManager.Instance.ObtainReward(rewards.rewards, LogEventRewardItemGetSource.none);
        PopupManager.ShowCommonRewardPopup(rewards);
        driver.Seconds(seconds);
    }
}
