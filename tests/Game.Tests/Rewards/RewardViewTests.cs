/*
 * Checks the texts and icons that the reward views produce for a given type and value. Amount sets
 * the reward, makes the view the sole child of the stage root and joins the texts found there, so
 * a view that shows its amount in two labels fails as well as one that shows the wrong amount.
 */
using Gemvault.Player;

namespace Gemvault.Rewards.Tests;

/// <summary>What a reward looks like wherever it is shown.</summary>
public sealed class RewardViewTests
{
    private readonly Driver driver = new();

    [Theory]
    [InlineData(RewardType.coin, 1500, false, "1,500")]
    [InlineData(RewardType.dice, 3, false, "×3")]
    [InlineData(RewardType.lifeTime, 90, false, "1h 30m")]
    [InlineData(RewardType.dice, 3, true, "")]
    [InlineData(RewardType.cardPack_2star, 1, false, "")]
    public void A_reward_shows_its_amount_once(RewardType type, int value, bool noNum, string amount) =>
        Assert.Equal(amount, Amount(new CommonRewardCom(new(RewardType.rocket, 7)), new(type, value), noNum));

    [Fact]
    public void Single_offers_and_days_show_every_amount()
    {
        // The flag that hides the number is set here, yet these views show it, even for a single
        // card pack.
        Assert.Equal("×1", Amount(new CommonRewardDailyBonusCom(), new(RewardType.cardPack_2star, 1), true));
        Assert.Equal("2h", Amount(new CommonRewardEndlessSingleCom(), new(RewardType.bombTime, 120), true));
    }

    [Theory]
    [InlineData(RewardType.coin, 1500, "1,500", true)]
    [InlineData(RewardType.cardPack_2star, 1, "×1", true)]
    [InlineData(RewardType.bundle, 3, "×2", false)]
    public void An_endless_item_shows_amounts_but_never_the_id_of_a_bundle(RewardType type, int value, string amount, bool hasIcon)
    {
        var view = new CommonRewardEndlessCom();
        view.SetRewardData(new(RewardType.gun, 2));
        // Amount is evaluated first and sets the reward, so the icon is read afterwards. The value
        // 3 of a bundle is an id: the text must not become "×3", and the icon has no picture.
        Assert.Equal((amount, hasIcon), (Amount(view, new(type, value), true), view.rewardIcon.Picture is not null));
    }

    [Fact]
    public void A_day_takes_its_icons_from_its_own_table()
    {
        // The view's own table maps the coin to the star picture, which shows that it takes
        // precedence over the common icon.
        var view = new CommonRewardDailyBonusCom { spritesConfigSO = new() { propIcons = { [RewardType.coin] = new("ui/star") } } };
        Assert.Equal("50", Amount(view, new(RewardType.coin, 50), false));
        Assert.Equal(("ui/star", true), (view.rewardIcon.Picture, view.rewardNumType2.IsActive));
    }

    [Fact]
    public void A_box_hides_the_reward_until_the_next_one()
    {
        var view = new CommonRewardEndlessCom();
        view.SetBoxReward("chests/chest_gold", new(RewardType.bundle, 2), 3);
        Assert.Equal((true, false), (view.GetSkeletonGraphic().IsActive, view.rewardIcon.IsActive));
        // Setting an ordinary reward has to undo the box: the skeleton goes off and the icon comes
        // back on.
        Assert.Equal("×2", Amount(view, new(RewardType.gun, 2), false));
        Assert.Equal((false, true), (view.GetSkeletonGraphic().IsActive, view.rewardIcon.IsActive));
    }

    private string Amount(CommonRewardCom view, CommonReward reward, bool noNum)
    {
        view.SetRewardData(reward, noNum);
        // Clears the root first, so texts of other objects cannot mix into the result.
        driver.Stage.Root.Children.Clear();
        driver.Stage.Root.Children.Add(view);
        return string.Join(" | ", driver.Texts);
    }
}
