/*
 * Checks the conditions under which the home screen shows its popups, and the player's data behind
 * buildings, opponents and sound switches. The tests set fields of the shared UserDataManager
 * directly, move the Driver's clock and ask again. The NeedPop methods just answer; the matching
 * Show or Submit call records that the popup is done with.
 */
using Gemvault.Foundation;
using static Gemvault.Player.UserDataManager;

namespace Gemvault.Player.Tests;

public class HomeConditionTests
{
    private readonly Driver driver = new();
    private readonly UserDataManager player = Instance;

    public HomeConditionTests() => player.InitCheck(false);

    [Fact]
    public void The_question_for_a_rating_comes_ever_more_rarely()
    {
        player.userData.nextLevel = 42;
        Assert.False(player.NeedPopRatePopup());
        player.userData.nextLevel = 43;
        // The wait grows from 3 to 28 days; 28 stands twice because it grows no further.
        foreach (int days in (int[])[3, 7, 14, 28, 28])
        {
            player.curSessionWinStreak = 0;
            // The first question needs no winning streak. Later ones do, so with a streak of 0 the
            // answer is no even though the wait is over.
            Assert.Equal(player.userData.rateUsData.popTimes == 0, player.NeedPopRatePopup());
            player.ShowRatePopup();
            player.curSessionWinStreak = 3;
            // Asks an hour before and an hour after the time is up: for 3 days, at 71 and at 73
            // hours.
            driver.Clock.Skip(TimeSpan.FromHours(days * 24 - 1));
            Assert.False(player.NeedPopRatePopup());
            driver.Clock.Skip(TimeSpan.FromHours(2));
            Assert.True(player.NeedPopRatePopup());
        }
        player.SubmitRate();
        Assert.False(player.NeedPopRatePopup());
    }

    [Fact]
    public void New_props_and_thousand_levels_are_celebrated_once()
    {
        player.userData.nextLevel = 12;
        player.nextLevel = new() { level = 11 };
        Assert.False(player.NeedPopNewProp());
        // The sign of a level number is ignored, so -12 matches the player's level 12.
        player.nextLevel = new() { level = -12 };
        Assert.True(player.NeedPopNewProp());
        player.ShowNewPropPop();
        Assert.False(player.NeedPopNewProp());

        // The reward is due on reaching the level after a full thousand, so 1001 and 2001 count
        // but 1000 does not.
        foreach (var (level, due) in new[] { (1, false), (1000, false), (1001, true), (2001, true), (2002, false) })
        {
            player.userData.nextLevel = level;
            Assert.Equal(due, player.NeedPopThousandLevelRewardProp());
            if (due)
                player.ShowThousandLevelRewardPop();
            Assert.False(player.NeedPopThousandLevelRewardProp());
        }
    }

    [Fact]
    public void Buildings_grow_and_the_next_area_begins_empty()
    {
        player.userData.stars = 5;
        // With false as the last argument the stars are paid, 5 - 3 = 2, and the stage is set, but
        // the total stays at 0. The next call passes true, and the total becomes 2 + 1 = 3.
        CostStar(1, 2, 3, false);
        Assert.Equal((2, 2, 0), (Stars, BuildStage[1], totBuildStage));
        CostStar(0, 1, 1, true);
        Assert.Equal(3, totBuildStage);
        NextScene();
        Assert.Equal((2, 0, 0), (CurrentSceneID, totBuildStage, BuildStage.Sum()));

        // A version of 0 makes the update run. An area with 14 of 15 stages starts again from 0,
        // while a complete one keeps its 15.
        foreach (var (stages, kept) in new[] { (new[] { 3, 3, 3, 3, 2 }, 0), (new[] { 3, 3, 3, 3, 3 }, 15) })
        {
            player.userData.buildStage = stages;
            player.userData.buildSceneVersion = 0;
            totBuildStage = stages.Sum();
            UpdateBuildSceneVersion();
            Assert.Equal((kept, 1), (BuildStage.Sum(), player.userData.buildSceneVersion));
        }
    }

    [Fact]
    public void Opponents_come_from_one_list_after_the_other()
    {
        // Five lists are handed out in turn, so the sixth call returns to the first.
        string[] first = [.. Enumerable.Range(0, 6).Select(_ => player.GetRobotWareHouse()[0])];
        Assert.Equal(5, first.Distinct().Count());
        Assert.Equal(first[0], first[5]);
    }

    [Fact]
    public void Switches_reach_the_sounds()
    {
        AudioManager.PlayBGM("BGM_common");
        SetSound(false);
        AudioManager.PlayAudio("c_click");
        Assert.Empty(driver.Speaker.Played);
        SetMusic(false);
        SaveToFile();
        // Reads the player's data again after saving; both the switches and the mutes of
        // AudioManager must then still agree.
        player.InitCheck(true);
        Assert.Equal((false, false, true, true), (MusicOn, SoundOn, AudioManager.MuteBGM, AudioManager.MuteSE));
    }
}
