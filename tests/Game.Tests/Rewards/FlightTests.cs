/*
 * Runs coin, prop and token flights on a sample home screen, which the constructor opens anew for
 * each test. A test starts a flight through RewardManager or an icon's StartFly, lets the driver
 * run it, and then compares the stored amounts, the label texts, the click lock and what is left
 * on the stage.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards.Tests;

/// <summary>Reward and token flights on the home screen.</summary>
public sealed class FlightTests
{
    private readonly Driver driver = new();

    public FlightTests() => SampleHome.Open(driver);

    private static RewardManager Manager => RewardManager.Instance!;

    [Fact]
    public void A_won_level_is_paid_once()
    {
        var record = UserDataManager.Instance.userData;
        record.winFlag = true;
        record.newCoin = 95;
        var payout = Manager.LevelStdRewardCheck();
        // This must come before the driver runs: the coins are booked during the call, 2000 + 95 =
        // 2095, while the label still reads 2,000. Awaiting the payout brings the label up. The
        // second check adds nothing, because newCoin and winFlag were cleared by the first.
        Assert.Equal((2095, 0, false, "2,000"), (UserDataManager.Coin, record.newCoin, record.winFlag, HomeSceneUIManager.CoinText!.Text));
        driver.Await(payout);
        driver.Await(Manager.LevelStdRewardCheck());
        Assert.Equal((2095, "2,095"), (UserDataManager.Coin, HomeSceneUIManager.CoinText.Text));
    }

    [Fact]
    public void A_new_prop_flies_three_times_and_is_not_granted_here()
    {
        int props = UserDataManager.PropCount(0);
        int calls = 0;
        Manager.ClaimCallback = () => calls++;
        Manager.PropUnlockReward(RewardType.hammer);
        Assert.Equal(3, driver.Stage.Root.SelfAndDescendants().OfType<RewardUnit>().Count());
        Assert.False(ButtonBase.CanClick());
        driver.Until(ButtonBase.CanClick);
        // A claim after the flight must neither grant the prop nor raise the callback count above
        // 1, and it must not leave the click lock held.
        Manager.ClaimReward(null, false);
        driver.Step(2);
        Assert.Equal((props, 1, true), (UserDataManager.PropCount(0), calls, ButtonBase.CanClick()));
        Assert.Empty(driver.Stage.Root.SelfAndDescendants().OfType<RewardUnit>());
    }

    [Fact]
    public void Coins_arrive_however_slow_their_curve_is()
    {
        // With a speed of zero at its single key, the curve alone would never move a coin, so the
        // flight needs another way to finish.
        var zeroSpeed = new Curve(new CurveKey(0, 0));
        Configs.Set(
            new FlightSettings
            {
                BezierWalkerForUIComponent = new() { dropSpeedCurve = zeroSpeed, liftSpeedCurve = zeroSpeed },
            }
        );
        driver.Await(Manager.CollectGetCoin(10), 120);
        Assert.True(ButtonBase.CanClick());
    }

    [Theory]
    [InlineData(true, true, 1.87f, "+ 2", "+ 5")]
    [InlineData(false, true, 1.17f, "+ 5", "+ 5")]
    [InlineData(true, false, 1.17f, "+ 5", "+ 5")]
    public void A_token_counts_double_only_in_its_time(bool needShowDouble, bool inDoubleTime, float seconds, string first, string last)
    {
        UserDataManager.Instance.inDoubleTime = inDoubleTime;
        var token = new TempFlyToHomeIcon("events/token_key");
        Manager.Children.Add(token);
        string text = "";
        string landed = "";
        var flight = token.StartFly(
            new(200, 30),
            new(0, 35),
            5,
            default,
            needShowDouble,
            finishCall: () => landed = $"{token.Position.X}, {token.Position.Y}"
        );
        // The amount passed in is the full one. When both flags are true the label starts at half
        // of it, 5 / 2 = 2 in whole numbers, and the flight takes 0.7 seconds longer to reach "+
        // 5".
        string start = token.Find<Label>()!.Text;
        int steps = 0;
        for (; !flight.IsDone; steps++)
        {
            // Read before the step, because the token is destroyed by the end of the flight. The
            // last value read is the final label.
            text = token.Find<Label>()!.Text;
            driver.Step();
        }
        Assert.Equal((first, last, "0, 35", true), (start, text, landed, token.IsDestroyed));
        Assert.InRange(steps / 60f, seconds - 0.02f, seconds + 0.05f);
    }

    [Fact]
    public void A_cancelled_token_lies_still()
    {
        using var end = new CancellationTokenSource();
        var token = new TempFlyToHomeIcon("events/token_key");
        Manager.Children.Add(token);
        var flight = token.StartFly(default, default, 1, end.Token);
        // Cancelled before the first step. The flight still has to complete, but without the
        // landing sound and without destroying the token.
        end.Cancel();
        driver.Await(flight);
        Assert.False(token.IsDestroyed);
        Assert.DoesNotContain("e_prop_add", driver.Speaker.Played);
    }

    [Fact]
    public void One_prototype_serves_any_number_of_flights()
    {
        var prototype = new TempFlyingObject("ui/star");
        for (int i = 0; i < 2; i++)
            driver.Await(Manager.SimpleFlyingObject(prototype, HomeSceneUIManager.LevelBtn!));
        Assert.False(prototype.IsDestroyed);
        // The flying copies are gone, and the prototype itself was not put on the stage.
        Assert.Null(driver.Find<TempFlyingObject>());
    }
}
