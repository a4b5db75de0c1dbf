/*
 * Drives a level to its end through LevelPlayer and a headless Driver, then checks what the static
 * UserDataManager has booked. A test enters a level, sets up a win or a loss, and steps the game
 * until a popup such as SuccessPopup shows. Coins of a running payout are read from NewCoin and
 * NewCoinToAdd, lives and progress from Life and NextLevelID. The game keeps its state in statics,
 * so a value has to be read before another Driver is created. Much of the checking is about things
 * happening once: payouts, popups, saves and the way home.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Powerups;

namespace Gemvault.Level.Tests;

/// <summary>The rewards of a win and the cost of a loss, each recorded exactly once.</summary>
public class LevelEndTests
{
    /// <summary>
    /// What a win pays: the first two for the level itself, the other two as the largest and
    /// smallest yield of one leftover move. The ranges below are built from them.
    /// </summary>
    private const int NormalCoins = 10;
    private const int HardCoins = 100;
    private const int BombCoins = 3;
    private const int RocketCoins = 2;

    /// <summary>
    /// Handed to the driver so that a test can read the raw save while the game runs.
    /// </summary>
    private readonly MemoryFolder data = new();
    private readonly Driver game;

    public LevelEndTests() => game = new Driver(data: data);

    [Fact]
    public void Leftover_moves_become_powerups_that_go_off_and_pay()
    {
        // With this type the level pays HardCoins instead of NormalCoins.
        var player = LevelPlayer.Enter(game, change: level => level.levelType = 1);
        player.Win(movesLeft: 7);
        game.Until(() => GameManager.LevelProgress == LevelProgress.Rewarding);
        Assert.Equal(0, GameManager.Moves);
        // The moves are already 0 when the rewarding begins, while the coins may still be coming
        // in: between 100 and 100 + 7 * 3 = 121.
        Assert.InRange(UserDataManager.NewCoin, HardCoins, HardCoins + 7 * BombCoins);
        game.WaitFor("SuccessPopup", 60);
        // Seven moves at two coins or more make at least 114. The upper bound is only a loose cap,
        // since powerups that go off can earn more.
        Assert.InRange(UserDataManager.NewCoinToAdd, HardCoins + 7 * RocketCoins, 400);
        Assert.Equal(UserDataManager.NewCoin, UserDataManager.NewCoinToAdd);
        Assert.Empty(game.Errors);
    }

    /// <summary>On a board that still falls, a move can reach a cell that holds the powerup of another.</summary>
    [Fact]
    public void A_move_that_lands_on_a_growing_powerup_does_not_stop_the_payout()
    {
        var player = LevelPlayer.Enter(game);
        player.Win(movesLeft: 3);
        var board = GameBoardManager.instance;
        // Waits for the short time in which all moves are spent but a powerup is still growing in
        // its cell.
        game.Until(() => GameManager.Moves == 0 && board.slotGrid.Any(IsGrowing));
        // Puts a bomb in place of the growing powerup, as another move landing there would. The
        // payout must not wait for the piece that has gone.
        board.ReplacePiece(board.slotGrid.First(IsGrowing).GridPosition, Constants.PieceBombId, SpawnTypeEnum.NormalSpawn);
        game.WaitFor("SuccessPopup", 60);
        Assert.Empty(game.Errors);

        static bool IsGrowing(Slot slot) => slot.nextPiece is Powerup { spawnFinishFlag: false };
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    [InlineData(90)]
    [InlineData(200)]
    public void Who_skips_the_payout_gets_it_at_once_and_only_once(int steps)
    {
        var player = LevelPlayer.Enter(game, change: level => level.levelType = 1);
        player.Win(movesLeft: 7);
        game.Until(() => game.Find<CongratsDisplayer>() is not null);
        game.Step(steps);
        // Has to be read before the skip, which turns what is left into booked coins. At step 0 at
        // least 100 + 2 * 3 + 5 * 2 = 116 are due, later at least 100, and 199 at most, so that
        // level coins paid twice would show.
        int due = GameManager.instance.CoinsLeft() + UserDataManager.NewCoin;
        // The level's own coins are paid once, and the powerups of seven moves are worth far less than those.
        Assert.InRange(due, steps == 0 ? HardCoins + 2 * BombCoins + 5 * RocketCoins : HardCoins, 2 * HardCoins - 1);
        GameManager.instance.OnCongratulateSkip();
        // Leaves time for a second payout or a second popup to turn up, if the skipped sequence
        // were still running.
        game.Seconds(5);
        Assert.NotNull(game.Find("SuccessPopup"));
        Assert.Equal(due, UserDataManager.NewCoinToAdd);
        Assert.Single(game.Shown().OfType<SuccessGamePopupDisplayer>());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void Whenever_the_game_is_killed_the_level_counts_once(int movesLeft)
    {
        var player = LevelPlayer.Enter(game);
        player.Wait();
        List<(string Save, bool IsWon)> saves = [];
        // Keeps a save only if it differs from the one before, together with whether the level was
        // already won at that moment.
        void Remember()
        {
            string save = data.Read("UserData")!;
            if (saves.Count == 0 || saves[^1].Save != save)
                saves.Add((save, UserDataManager.NextLevelID == 2));
        }

        // Taken before the win is set up, so that the list begins with a save of a level still in
        // play.
        Remember();
        player.Win(movesLeft);
        while (game.Find("SuccessPopup") is null)
        {
            game.Step();
            Remember();
        }
        // Without saves of both kinds the loop below would prove only half of the rule.
        Assert.Contains(saves, save => save.IsWon);
        Assert.Contains(saves, save => !save.IsWon);
        // Read before the loop, whose drivers load other saves into the same static data.
        int earned = UserDataManager.NewCoinToAdd;
        foreach (var (save, isWon) in saves)
        {
            var folder = new MemoryFolder();
            // The save must be in the folder before the driver is made, for that is the start that
            // loads it.
            folder.Write("UserData", save);
            _ = new Driver(data: folder);
            UserDataManager.Instance.InitCheck(false);
            // Reports a loss after every restart. It may cost a life only if the save was made
            // before the win: 4 lives on level 1, against 5 on level 2.
            UserDataManager.LevelFailed();
            // Books the coins that the save still holds as new. With four moves left, a won save
            // ends at least 10 + 4 * 2 = 18 above 2000, and an unwon one at exactly 2000.
            UserDataManager.AddNewCoins();
            Assert.Equal((isWon ? 2 : 1, isWon ? 5 : 4), (UserDataManager.NextLevelID, UserDataManager.Life));
            // The payout for leftover moves is partly random.
            Assert.InRange(UserDataManager.Coin - 2000, isWon ? NormalCoins + movesLeft * RocketCoins : 0, isWon ? earned + movesLeft : 0);
        }
    }

    [Fact]
    public void The_last_move_can_still_win()
    {
        var player = LevelPlayer.Enter(game);
        player.Win(movesLeft: 0);
        game.WaitFor("SuccessPopup");
        // A revive popup that came late, because the moves are at 0, would show within this time.
        game.Seconds(5);
        Assert.Null(game.Find("RevivePopup"));
        Assert.True(ButtonBase.CanClick());
        Assert.Equal(2, UserDataManager.NextLevelID);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_counter_that_missed_a_piece_does_not_keep_the_level_from_its_end()
    {
        var player = LevelPlayer.Enter(game);
        player.Win(movesLeft: 0);
        // Sets the displayed counts to 3 after the win is set up, so the popup comes only if the
        // ending does not wait for the display.
        foreach (int goal in GameManager.LevelTarget.TargetDic.Keys)
            MainGameUIManager.Instance.UpdateLevelTargetDisplay(goal, 3);
        game.WaitFor("SuccessPopup");
    }

    [Fact]
    public void A_reward_level_is_won_when_its_moves_are_used_up()
    {
        var player = LevelPlayer.Enter(
            game,
            change: level =>
            {
                level.levelType = GameLevel.Reward;
                level.targetInfo =
                [
                    [1, 500],
                ];
            }
        );
        player.Wait();
        // One move is left and the goal of 500 is far off, so only the end of the moves can bring
        // the win.
        GameManager.Moves = 1;
        player.Move();
        game.WaitFor("SuccessPopup");
        game.Seconds(3);
        Assert.Single(game.Shown().OfType<SuccessGamePopupDisplayer>());
        // Stays below the 10 coins of a normal level, which a reward level does not pay.
        Assert.InRange(UserDataManager.NewCoinToAdd, 0, 9);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_ending_closes_what_is_open_and_the_back_key_cannot_disturb_it()
    {
        var player = LevelPlayer.Enter(game);
        player.RunOut();
        game.Press(Key.Back);
        // The popup that the back key opened has to be closed by the ending itself, as nothing
        // here closes it.
        game.Until(() => GameManager.instance.IsEnding && !PopupManager.IsOpen);
        // Has no step of its own and relies on Press to move the game on.
        while (game.Find("RevivePopup") is null)
        {
            game.Press(Key.Back);
            Assert.Null(game.Find("QuitPopup"));
        }
        game.Seconds(1);
        Assert.Null(game.Find("QuitPopup"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_gives_up_in_the_midst_of_his_last_cascade_has_lost()
    {
        var player = LevelPlayer.Enter(game);
        player.Win(movesLeft: 5);
        // Gives up while the winning cascade is set up but not finished. The loss must hold: still
        // level 1, and one life gone.
        MainGameUIManager.OnLevelFailed(quitEvent: true);
        game.Seconds(8);
        Assert.NotNull(game.Find("RetryPopup"));
        Assert.Null(game.Find("SuccessPopup"));
        Assert.Equal((1, 4), (UserDataManager.NextLevelID, UserDataManager.Life));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(4)]
    [InlineData(18)]
    public void A_double_click_on_the_way_out_does_not_begin_the_level_anew(int steps)
    {
        LevelPlayer.Enter(game).Wait();
        game.Press(Key.Back);
        game.WaitFor("QuitPopup");
        game.Seconds(0.5f);
        // Kept as a position because the button may be gone by the second tap, which then hits
        // whatever lies there.
        var leave = game.Find("QuitPopup_Leave_Button")!.WorldPosition;
        game.Tap(leave);
        game.Step(steps);
        game.Tap(leave);
        game.Seconds(2);
        Assert.NotNull(game.Find("RetryPopup"));
    }

    [Fact]
    public void A_level_is_left_only_once()
    {
        var player = LevelPlayer.Enter(game);
        player.Win(movesLeft: 0);
        game.WaitFor("SuccessPopup");
        int homes = 0;
        // Puts an empty scene in place of home and counts how often it is made, which is how often
        // the level was left.
        game.Stage.Scenes.Register(
            "HomeScene",
            () =>
            {
                homes++;
                UserDataManager.HomeSceneLoadingCount = 0;
                return new Scene();
            }
        );
        for (int i = 0; i < 5; i++)
            game.Press(Key.Back);
        game.Seconds(1);
        Assert.Equal(1, homes);
        Assert.Equal("HomeScene", game.Stage.Scenes.ActiveName);
    }
}
