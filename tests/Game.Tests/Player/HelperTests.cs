/*
 * Tests small helpers one by one: curves, vectors, icon lookup, texts, boosters, level events and
 * lives. A new Driver and InitCheck before each test give the static player data a fresh start.
 */
using Gemvault.Foundation;

namespace Gemvault.Player.Tests;

/// <summary>The general helpers and lookups around the player's data.</summary>
public class HelperTests
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the game exists when InitCheck
    /// needs it.
    /// </summary>
    private readonly Driver game = new();

    public HelperTests() => UserDataManager.Instance.InitCheck(false);

    [Fact]
    public void A_curve_reaches_from_its_first_key_to_its_last()
    {
        var curve = new Curve(new(0.25f, 0), new(2, 1));
        Assert.Equal((0.25f, 2f), Util.GetRangeX(curve));
        // Both ends belong to the range: 0.25 and 2 are inside, 0.2 and 2.1 are not.
        Assert.Equal([false, true, true, false], new[] { 0.2f, 0.25f, 2, 2.1f }.Select(x => Util.WithinRangeX(curve, x)));
    }

    [Fact]
    public void Vectors_colours_and_arrays()
    {
        // The axis has length 5 to show that its length must not affect the result; X turned by 90
        // degrees around Z gives Y.
        Assert.True(Vector3.Distance(Vector3.UnitY, Util.RotateAroundAxis(Vector3.UnitX, new(0, 0, 5), 90)) < 1e-5f);
        // With all bits set, -1 still gives 5, so five bits count. Of the three bits set in
        // 0b100101, two are among them.
        Assert.Equal([0, 2, 5], new[] { 0, 0b100101, -1 }.Select(Util.CountSelectedColors));
        Assert.Equal("1, 2, ", Util.PrintArray(new[] { 1, 2 }));
        Assert.InRange(Util.GetRandomValue(3, 4), 3, 4);
        Assert.Equal(3, CommonReward.NiceArray(3).Distinct().Count());
    }

    [Fact]
    public void A_missing_coloured_bar_logs_an_error()
    {
        var icons = new PropBaseConfigSO { propIcons = { [RewardType.dice] = new("dice", "bar") } };
        Assert.Equal(("dice", "bar"), (icons.FindSpriteByID(RewardType.dice), icons.FindColorbarIconByID(RewardType.dice)));
        Assert.Null(icons.FindColorbarIconByID(RewardType.gun));
        // Single also proves that the two successful lookups logged nothing.
        Assert.EndsWith("Can't Find Sprite!", Assert.Single(game.Errors));
    }

    [Fact]
    public void The_main_text_table_is_found_by_its_name() =>
        Assert.Equal(game.Stage.Texts.Get("Quit_Button"), LocalizationUtil.GetTableStringByTableName("Quit_Button", "Text"));

    [Fact]
    public void A_retry_booster_waits_as_its_powerup_until_the_board_has_taken_it()
    {
        UserDataManager.RetryPowerup = 2;
        Assert.Equal(Constants.PieceRainbowId, UserDataManager.retryAdPowerup);
        UserDataManager.ClearBoostPowerups();
        Assert.Equal(0, UserDataManager.retryAdPowerup);
    }

    [Fact]
    public void A_level_event_is_due_once()
    {
        Assert.False(UserDataManager.LevelEventCheck());
        UserDataManager.Instance.userData.nextLevel = 2;
        // The calls run from left to right: the first reports the new level and uses it up, so the
        // second gives false.
        Assert.Equal((true, false), (UserDataManager.LevelEventCheck(), UserDataManager.LevelEventCheck()));
    }

    [Fact]
    public void Lives_above_the_maximum_last_until_the_next_one_is_due()
    {
        UserDataManager.Instance.userData.life.value = 7;
        UserDataManager.Instance.userData.lifeRegenTime.ResetTime(100);
        UserDataManager.UpdateTick();
        Assert.Equal(7, UserDataManager.Life);

        // One second past the 100 set above. The 7 lives then fall to 5 instead of growing to 8.
        game.Clock.Skip(TimeSpan.FromSeconds(101));
        UserDataManager.UpdateTick();
        Assert.Equal(5, UserDataManager.Life);
    }
}
