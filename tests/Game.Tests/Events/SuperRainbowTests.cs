/*
 * Plays the super rainbow from its unlock through ten counted wins to the loss that ends it, and
 * checks the saved model, the home button and the level against each other. Simulated wins and
 * losses change the model, and the running game then presents the change through popups and the
 * button's progress bar. Flags such as needShowIconDecrease stay set until that presentation has
 * been played, so the tests step the game before they expect them cleared. The remaining cases
 * cover play inside a level and the repair of a saved record.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Powerups;

namespace Gemvault.Events.Tests;

/// <summary>The super rainbow, played at the home screen.</summary>
public sealed class SuperRainbowTests
{
    /// <summary>
    /// Looked up anew on each use, so a test that restarts the game never holds on to an earlier
    /// instance.
    /// </summary>
    private static SuperRainbowDataMgr Model => SuperRainbowDataMgr.Instance;

    [Fact]
    public void The_unlocking_win_brings_the_button_and_its_two_tutorials()
    {
        // The unlock comes at user level 292. The first win from 290 reaches only 291, so the
        // button must still be missing then.
        var player = new EventPlayer(290, EventType.SuperRainbow);
        player.Win();
        player.CloseAllPopups();
        Assert.Null(player.Game.Find<SuperRainbowHomeDisplayer>());

        player.Win();
        player.CloseAllPopups();
        Assert.True(GuideManager.IsGuiding);
        Assert.Equal(292, Analytics.Log.Last("SR_unlock")!["user_level"]);
        player.Game.Tap("0/10");
        player.WaitFor(SuperRainbowPages.Main);
        Assert.Contains("Wins still needed: 10", player.Game.Texts);
        player.Game.Tap("Info");
        player.WaitFor(SuperRainbowPages.Rules);
        player.Game.Tap(Vector2.Zero);
        player.WaitFor(SuperRainbowPages.Main);
        Assert.False(GuideManager.IsGuiding);
        player.Game.Tap("Common_Play_Button");
        player.WaitFor("StartPopup");
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void The_tenth_counted_win_switches_it_on_until_the_next_loss()
    {
        // Nine counted wins are one short of the switch. The loss here must not reset them,
        // because the single win that follows has to reach 10/10.
        var player = WithWins(9);
        player.Lose();
        player.CloseAllPopups();
        player.Game.Seconds(0.3f);
        Assert.Equal(0.82f, Button(player).Progress, 3);

        player.Win();
        player.Game.WaitFor("SuperRainbow_Unlock_Title");
        // The presentation ends on a tap and not by itself, so five idle seconds must leave the
        // home scene still not arrived.
        player.Game.Seconds(5);
        Assert.False(HomeSceneManager.HasArrived);
        player.Game.Tap(Vector2.Zero);
        player.CloseAllPopups();
        Assert.Contains("10/10", player.Game.Texts);
        Assert.True(HomeSceneUIManager.Instance!.Pages.IsDraggable);

        // A further win while it is active leaves the count at 10, and the restart shows that both
        // values were saved.
        player.Win();
        player.Restart();
        player.CloseAllPopups();
        Assert.Equal((true, 10), (Model.BSuperRainbowActive, Model.CurWinCount));

        player.Lose();
        player.CloseAllPopups();
        player.Game.Step(2);
        Assert.Equal((false, 0, false), (Model.BSuperRainbowActive, Model.CurWinCount, Model.needShowIconDecrease));
        // An empty count still shows a bar of 0.15, not 0.
        Assert.Equal(0.15f, Button(player).Progress, 3);
        Assert.NotNull(Analytics.Log.Last("SR_ineffective"));
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void Its_loss_ignores_no_click_on_the_page_that_starts_the_next_level()
    {
        var player = new EventPlayer(300);
        EventPlayer.SkipTutorials();
        player.CloseAllPopups();
        for (int i = 0; i <= SuperRainbowDataMgr.WinsNeeded; i++)
            EventPlayer.RecordWin();
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();

        player.Lose();
        // The other events' work comes first, and takes clicks.
        player.Game.Seconds(0.6f);
        player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor("StartPopup");
        // Makes sure the decrease is still to come. Without this the loop below could end before
        // its first check and prove nothing.
        Assert.True(Model.needShowIconDecrease);
        for (; Model.needShowIconDecrease; player.Game.Step())
            Assert.True(HomeSceneUIManager.Instance!.CanClick());
    }

    [Fact]
    public void The_presentation_takes_its_click_while_another_popup_waits_for_its_turn()
    {
        var player = WithWins(9);
        // Set before the win, so that the other popup is already waiting when the presentation
        // opens.
        BattlePassDataMgr.Instance.bNeedShowBuySuccess = true;
        player.Win();
        player.Game.WaitFor("SuperRainbow_Unlock_Title");
        player.Game.Seconds(1.5f);
        player.Game.Tap(Vector2.Zero);
        player.Game.Until(() => !Model.needShowUnlockSuperRainbow, seconds: 2);
    }

    [Theory]
    [InlineData("RevivePopup", "Close")]
    [InlineData("QuitPopup", "QuitPopup_Leave_Button")]
    public void A_level_gets_super_rainbows_and_warns_of_their_loss(string popup, string button)
    {
        var driver = new Driver();
        EventPlayer.LoadAtLevel(SuperRainbowDataMgr.UnlockLevel);
        for (int i = 0; i <= SuperRainbowDataMgr.WinsNeeded; i++)
            EventPlayer.RecordWin();
        var level = LevelPlayer.Enter(driver, 37);
        level.Wait();
        Assert.True(Rainbow.SuperRainbowActive);
        // Running out of the level brings up the revive popup through play, while the quit popup
        // is opened directly. Both must lead to the same warning when they are closed.
        if (popup == "RevivePopup")
            level.RunOut();
        else
            PopupManager.Show(popup);
        driver.WaitFor(popup);
        driver.Seconds(1);
        driver.Tap(button);
        driver.Until(() => driver.Texts.Any(text => text.Contains("lose your super rainbow")), seconds: 3);
    }

    /// <summary>
    /// A count of 99 with the unknown state 7 becomes UnAchieved with 9, the highest count below
    /// the switch. An Effective record shows 10 whatever its count says, here -4. Text that cannot
    /// be parsed falls back to Locked with 0, even at level 300.
    /// </summary>
    [Theory]
    [InlineData("{\"winStreakPro\":99,\"state\":7}", ESuperRainbowState.UnAchieved, 9)]
    [InlineData("{\"winStreakPro\":-4,\"state\":2}", ESuperRainbowState.Effective, 10)]
    [InlineData("{\"winStr", ESuperRainbowState.Locked, 0)]
    public void A_damaged_record_is_repaired(string record, ESuperRainbowState state, int wins)
    {
        _ = new Driver();
        EventPlayer.LoadAtLevel(300);
        UserDataManager.SaveEventData((int)EventType.SuperRainbow, record);
        // Reads the record again, since the broken text was saved after the game had loaded.
        Model.Initialize();
        Assert.Equal((state, wins), (Model.activityState, Model.CurShowCount));
    }

    private static SuperRainbowHomeDisplayer Button(EventPlayer player) => player.Game.Find<SuperRainbowHomeDisplayer>()!;

    private static EventPlayer WithWins(int wins)
    {
        var player = new EventPlayer(300, EventType.SuperRainbow);
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.SuperRainbowIconGuide, 0);
        // Runs one time more than asked, because the first win only unlocks the event and is not
        // counted. WithWins(9) records ten wins and leaves the count at 9.
        for (int i = 0; i <= wins; i++)
            EventPlayer.RecordWin();
        return player;
    }
}
