/*
 * Checks that coming home from a level pays its star and coins once and ends with a usable screen,
 * also after early closing, errors, drags and key presses. Player and Winner write a saved player
 * into a memory folder, and ComeHome starts a game over it with events switched off and loads the
 * home scene. Most tests then run the game until IsAtRest and compare the player's data. Using the
 * same folder for a second game plays a restart.
 */
using Gemvault.App;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>The arrival sequence of the home screen, including interruptions and errors.</summary>
public class ArrivalTests
{
    private const int Stars = 6;
    /// <summary>
    /// The balance of a new player. Winner does not set it, so the two must agree.
    /// </summary>
    private const int Coins = 2000;
    private const int Won = 95;

    [Fact]
    public void A_won_level_brings_its_star_and_its_coins()
    {
        var game = ComeHome(Winner());
        game.Until(IsAtRest);
        AssertPaid(game);
        Assert.Contains("7", game.Texts);
        Assert.Contains("2,095", game.Texts);
    }

    /// <summary>Quits at many moments of the arrival sequence and restarts.</summary>
    [Fact]
    public void However_early_the_game_is_closed_everything_is_given_once()
    {
        // Tries every second step in the first 60, where a step matters most to this test, and
        // then every eleventh up to 300.
        for (int steps = 0; steps < 300; steps += steps < 60 ? 2 : 11)
        {
            var disk = Winner();
            var game = ComeHome(disk, propUnlockLevel: 8);
            game.Step(steps);
            // The first game is dropped without saving, so the new one sees only what it had
            // written by itself.
            game = ComeHome(disk, propUnlockLevel: 8);
            game.Until(() => IsAtRest() || game.Find("NewPropPopup") is not null);
            // The popup for the new prop may come in this run or may have been dealt with before
            // the closing, so both endings are accepted.
            if (!IsAtRest())
                Collect(game);
            game.Until(IsAtRest);
            game.Seconds(1);
            AssertPaid(game, $"closed after {steps} steps");
            // One gift of three hammers, whichever of the two runs granted it.
            Assert.Equal(3, UserDataManager.PropCount(0));
        }
    }

    [Fact]
    public void A_page_that_can_not_be_shown_keeps_nobody_from_playing()
    {
        var game = ComeHome(Player(player => player.nextLevel = 8), propUnlockLevel: 8);
        // Registered after ComeHome, whose RegisterAll would otherwise put the real page back, and
        // before the first step of the arrival.
        PopupPages.Instance.Register("NewPropPopup", () => throw new InvalidOperationException("It can't be made."));
        game.Until(IsAtRest);
        game.Tap(HomeSceneUIManager.LevelBtn!);
        game.WaitFor("StartPopup", 2);
    }

    [Fact]
    public void A_level_that_was_left_by_closing_the_game_costs_one_life()
    {
        var disk = Player(player =>
        {
            player.nextLevel = 5;
            player.safeFinishFlag = false;
            player.winStreak = 4;
        });
        // The first start takes one of five lives for the unfinished level and ends the streak.
        // The second start on the same folder must still show 4, not 3.
        foreach (int lives in (int[])[4, 4])
        {
            var game = ComeHome(disk);
            game.Until(IsAtRest);
            Assert.Equal((lives, 0), (UserDataManager.Life, UserDataManager.Instance.userData.winStreak));
            Assert.Contains("4", game.Texts);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Nobody_is_kept_waiting_by_a_drag_that_turns_the_pages_too_early(float secondsHeld)
    {
        var game = ComeHome(Winner());
        game.Step(3);
        // Presses and drags 700 units to the left after only three steps, before the arrival is
        // over. The two cases let go at once or hold on for two seconds.
        game.Stage.Input.Send(new(InputKind.Down, new(300, 0)));
        game.Stage.Input.SendMove(new(-400, 0));
        game.Step();
        game.Seconds(secondsHeld);
        game.Stage.Input.Send(new(InputKind.Up, new(-400, 0)));
        game.Until(IsAtRest);
        Assert.Equal(PageManager.HomePage, HomeSceneUIManager.Instance!.Pages.CurrentPage);
        AssertPaid(game);
    }

    /// <summary>Clicks at every moment of an arrival with events, some of whose flights lock the screen after it has taken clicks.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_that_has_begun_opens_the_level(bool isWon)
    {
        bool hasArrived = false;
        // Builds a fresh player for each moment, one step later than the last, because the click
        // changes the screen. The loop ends after the first pass that reaches the end of the
        // arrival.
        for (int steps = 0; !hasArrived; steps++)
        {
            var player = new EventPlayer(level: 5);
            EventPlayer.SkipTutorials();
            player.CloseAllPopups();
            if (isWon)
                player.Win();
            else
                player.Lose();
            player.Game.Until(() => EventPlayer.CanClick);
            player.Game.Step(steps);
            hasArrived = HomeSceneManager.HasArrived;
            // A flight may have locked the screen again at this moment, and then no click can
            // begin.
            if (!EventPlayer.CanClick)
                continue;
            var button = HomeSceneUIManager.LevelBtn!.WorldPosition;
            player.Game.Stage.Input.Send(new(InputKind.Down, button));
            // Five steps lie between press and release, so a lock that sets in meanwhile must not
            // swallow the click.
            player.Game.Step(5);
            player.Game.Stage.Input.Send(new(InputKind.Up, button));
            player.Game.Seconds(1);
            // The step count stands on both sides only to appear in the message of a failure.
            Assert.Equal((steps, "StartPopup"), (steps, EventPlayer.Top));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_back_key_opens_nothing_behind_what_still_covers_the_screen(bool comesFromLevel)
    {
        var game = new Driver(data: Player(player => player.nextLevel = 8));
        if (comesFromLevel)
        {
            LevelPlayer.Enter(game);
            game.Seconds(3);
            GameManager.instance.SwitchSceneBack();
        }
        else
        {
            Boot.Start(game.Stage);
        }
        // A missing home screen counts as not shown. The loop has no step of its own, so Press is
        // also what moves the game on.
        while (HomeSceneUIManager.Instance?.Pages.IsShown != true || !ButtonBase.CanClick())
        {
            game.Press(Key.Back);
            Assert.False(PopupManager.IsOpen || PopupManager.IsBusy);
        }
        game.Until(IsAtRest);
        game.Tap(HomeSceneUIManager.LevelBtn!);
        game.WaitFor("StartPopup", 2);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(10, true, true)]
    [InlineData(10, false, false)]
    [InlineData(9, true, false)]
    public void Who_has_no_name_yet_learns_at_level_ten_where_to_choose_one(int level, bool hasDefaultName, bool showsTutorial)
    {
        var game = ComeHome(
            Player(player =>
            {
                player.nextLevel = level;
                player.defaultName = hasDefaultName;
            })
        );
        game.Until(() => HomeSceneUIManager.Instance is { } home && ButtonBase.CanClick() && home.CanClick());
        game.Seconds(1);
        // Both conditions are needed: level 10 with a chosen name shows nothing, and neither does
        // level 9 with the default name.
        Assert.Equal(showsTutorial, GuideManager.IsGuiding);
        Assert.Equal(showsTutorial, game.Find("Guide_Profile") is not null);
        if (!showsTutorial)
            return;
        game.Tap(HomeSceneUIManager.AvatarTrans!);
        game.Seconds(1);
        Assert.Equal(["popup_view", "tutorial_complete"], Analytics.Log.Events.TakeLast(2).Select(entry => entry.Name));
        Assert.NotNull(game.Find("NameEditPopup"));
    }

    [Fact]
    public void A_thousand_levels_are_celebrated_once()
    {
        var disk = Player(player =>
        {
            // Next level 1,001 means that 1,000 are done. The rating is marked as given so that
            // its question stays away.
            player.nextLevel = 1001;
            player.rateUsData.hasRate = true;
        });
        var game = ComeHome(disk);
        game.WaitFor("CommonRewardPopup");
        // The 1,000 coins are already booked when the popup shows, before any tap. The second
        // start must not add them again.
        Assert.Equal(3000, UserDataManager.Coin);
        game.Seconds(3);
        game.Tap(Vector2.Zero);
        game.Until(IsAtRest);
        game = ComeHome(disk);
        game.Until(IsAtRest);
        Assert.Equal(3000, UserDataManager.Coin);
    }

    /// <summary>
    /// A clickable screen without popups is not enough, since the arrival can take clicks while it
    /// still runs, so firstEnterHome is asked as well. False as long as there is no home screen.
    /// </summary>
    private static bool IsAtRest() =>
        HomeSceneUIManager.Instance is { } home
        && ButtonBase.CanClick()
        && home.CanClick()
        && !PopupManager.IsOpen
        && UserDataManager.Instance.firstEnterHome;

    [Theory]
    [InlineData(8, 3)]
    [InlineData(9, 0)]
    public void The_prop_popup_opens_itself_only_at_its_level(int unlockLevel, int gift)
    {
        var game = ComeHome(Player(player => player.nextLevel = 8));
        game.Until(IsAtRest);
        // Changed only after the arrival, which ran with level 99 and so left the hammers alone.
        // The page is then made by hand and asked to check itself.
        UserDataManager.GameConfigSO.PropUnlockLevel[0] = unlockLevel;
        int hammers = UserDataManager.PropCount(0);
        var page = new PropUnlockPopupDisplayer { IsActive = false };
        PopupManager.Instance!.Children.Add(page);
        page.PopupCheck();
        game.Seconds(1);
        Assert.Equal((gift > 0, hammers + gift), (PopupManager.IsNeedAwaitClose(), UserDataManager.PropCount(0)));
    }

    private static void AssertPaid(Driver game, string when = "")
    {
        // Stars go from 6 to 7 and coins from 2,000 to 2,095, with nothing left to pay. The text
        // only labels a failure.
        Assert.Equal(
            (when, Stars + 1, Coins + Won, 0, false),
            (when, UserDataManager.Stars, UserDataManager.Coin, UserDataManager.NewCoinToAdd, UserDataManager.WinFlag)
        );
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The state between winning and being paid: the flag is up and the coins wait in newCoin.
    /// </summary>
    private static MemoryFolder Winner() =>
        Player(player =>
        {
            player.nextLevel = 8;
            player.stars = Stars;
            player.winFlag = true;
            player.newCoin = Won;
        });

    /// <summary>A data folder with a saved player.</summary>
    private static MemoryFolder Player(Action<UserDataManager.UserData> change)
    {
        var disk = new MemoryFolder();
        _ = new Driver(data: disk);
        UserDataManager.Instance.InitCheck(false);
        // Must come after InitCheck, which sets up the player, and before the save that puts the
        // change on the disk.
        change(UserDataManager.Instance.userData);
        UserDataManager.SaveToFile();
        return disk;
    }

    private static void Collect(Driver game)
    {
        game.Seconds(0.5f);
        game.Tap("Common_Claim_Button");
    }

    private static Driver ComeHome(IDataFolder disk, int propUnlockLevel = 99)
    {
        var game = new Driver(data: disk);
        // Events and the prop's level are set before the scene loads, so the arrival already goes
        // by them. The default of 99 matches no level used here, which keeps the prop's popup
        // away.
        Foundation.Configs.Get<Events.EventOrder>().events = [];
        UserDataManager.GameConfigSO.PropUnlockLevel[0] = propUnlockLevel;
        Boot.RegisterAll();
        game.Stage.Scenes.Load("HomeScene");
        return game;
    }
}
