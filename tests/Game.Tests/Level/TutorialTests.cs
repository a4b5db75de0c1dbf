/*
 * Plays the lessons inside levels to their end, interrupts them, and presses at random while they
 * run. Enter starts a level with its tutorial switched on; player.Wait then carries a lesson
 * through until the board is free, while waiting for IsGuiding stops at a lesson that is still
 * open. Press turns a letter into one input, so that rows can describe interruptions as short
 * strings. The outcome is read from the tutorial events in the analytics log, from the moves and
 * props left, and from whether another move can be made.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>Completing and dismissing the tutorials inside levels.</summary>
public class TutorialTests
{
    private readonly Driver game = new();

    /// <summary>
    /// Evaluated anew on each access, so it reflects the log at that moment. An entry reads like
    /// "tutorial_begin level1".
    /// </summary>
    private static IEnumerable<string> TutorialEvents =>
        Analytics
            .Log.Events.Where(logged => logged.Name.StartsWith("tutorial"))
            .Select(logged => $"{logged.Name} {logged["tutorial_name"]}");

    /// <summary>
    /// The second value is the number of moves that the lesson itself uses up: one in the levels 1
    /// to 5, none where a prop is taught or in level 8. An empty text means that no tutorial event
    /// may be logged.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "tutorial_begin level1, tutorial_complete level1")]
    [InlineData(2, 1, "")]
    [InlineData(3, 1, "")]
    [InlineData(4, 1, "")]
    [InlineData(5, 1, "")]
    [InlineData(8, 0, "")]
    [InlineData(12, 0, "tutorial_begin props_Hammer, tutorial_complete props_Hammer")]
    [InlineData(15, 0, "tutorial_begin props_Arrow, tutorial_complete props_Arrow")]
    [InlineData(18, 0, "tutorial_begin props_Cannon, tutorial_complete props_Cannon")]
    [InlineData(23, 0, "tutorial_begin props_Dice, tutorial_complete props_Dice")]
    public void A_tutorial_ends_with_what_it_shows_and_costs_nothing(int level, int moves, string events)
    {
        var player = Enter(level);
        int before = GameManager.Moves;
        player.Wait();
        Assert.Equal(before - moves, GameManager.Moves);
        Assert.Equal(events, string.Join(", ", TutorialEvents));
        // The prop used in the lesson is neither charged to the stock nor left over in it.
        Assert.Equal([0, 0, 0, 0], UserDataManager.Instance.userData.gameItems);
        // An ordinary move afterwards proves that the board is free again, and it costs one move
        // as usual.
        player.Move();
        player.Wait();
        Assert.Equal(before - moves - 1, GameManager.Moves);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(24, "de")]
    [InlineData(57, "fr")]
    [InlineData(212, "en")]
    [InlineData(212, "de")]
    public void The_text_above_a_tall_board_leaves_the_goals_free(int level, string language)
    {
        // Has to be set before the level is entered, so that the bubble is laid out in this
        // language from the start.
        game.Stage.Texts.Language = language;
        Enter(level);
        game.Until(() => GuideManagerInGame.IsGuiding);
        game.Seconds(0.5f);
        var text = game.Shown().OfType<GuideBubble>().Single();
        // Positions are centres and y grows upwards, so half the height is added for the upper
        // edge of the text and subtracted for the lower edge of a goal.
        float top = text.WorldPosition.Y + text.Height / 2;
        Assert.All(game.Shown().OfType<TargetCell>(), goal => Assert.True(top <= goal.WorldPosition.Y - goal.Height / 2));
    }

    [Fact]
    public void Every_lesson_about_an_obstacle_fits_above_its_board_in_every_language()
    {
        // The text may reach this far over the upper edge of the board.
        const float BoardFrame = 10;
        // Collects the failures instead of stopping at the first, so one run names all texts that
        // have to be shortened.
        List<string> tooTall = [];
        foreach (var lesson in Configs.Get<InGameGuideConfigSO>().allGuideInfo.Where(lesson => lesson.tinketType == TinketType.Nothing))
        {
            // Each lesson gets a driver of its own, because a level has to be entered afresh for
            // it.
            var driver = new Driver();
            Enter(driver, lesson.level);
            driver.Until(() => GuideManagerInGame.IsGuiding);
            driver.Step(2);
            var board = GameBoardManager.instance;
            float top = board.WorldPosition.Y + board.BoardHeight * GameBoardManager.CellSide / 2;
            var text = driver.Shown().OfType<GuideBubble>().Single();
            foreach (string language in driver.Stage.Texts.Languages)
            {
                driver.Stage.Texts.Language = language;
                // The bubble must be shown again after the language has changed, since its height
                // follows from the text it was given.
                text.Show(lesson.textKey);
                if (text.Height > MainGameUIManager.GoalsBottom - top + BoardFrame)
                    tooTall.Add($"{language} {lesson.textKey}");
            }
        }
        Assert.Empty(tooTall);
    }

    // Other input: b is the back key, o a press outside the board, g the gear, a a tap on another cell, d a drag of another piece.
    [Theory]
    [InlineData(1, "b o g a d", true)]
    [InlineData(3, "d a b", true)]
    [InlineData(8, "b", false)]
    [InlineData(8, "o", false)]
    [InlineData(8, "g", false)]
    [InlineData(8, "a", false)]
    [InlineData(8, "d", false)]
    [InlineData(12, "b o g a d", true)]
    [InlineData(15, "o g a d", true)]
    [InlineData(15, "b", false)]
    [InlineData(23, "b", false)]
    public void Some_tutorials_can_be_left_and_others_wait(int level, string presses, bool waits)
    {
        var player = Enter(level);
        game.Until(() => GuideManagerInGame.IsGuiding);
        game.Seconds(0.5f);
        // The spaces only separate the letters. A row that waits sends all its presses into the
        // same lesson and expects it to be open still; the other rows leave it with a single
        // press.
        foreach (char press in presses.Where(press => press != ' '))
            Press(press);
        Assert.Equal(waits, GuideManagerInGame.IsGuiding);
        // Finishes a lesson that is still open; after one that was left, it only waits for the
        // board. Either way a move must be possible.
        player.Wait();
        player.Move();
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(15, "b")]
    [InlineData(15, "o")]
    [InlineData(18, "g")]
    [InlineData(23, "a")]
    public void A_prop_that_is_put_away_in_its_tutorial_stays_free(int level, string presses)
    {
        var player = Enter(level);
        game.Until(() => GuideManagerInGame.IsGuiding);
        // Takes one step of the lesson, which picks up the prop without using it yet. Only then is
        // there something to put away.
        player.FollowTutorial();
        Assert.NotEqual(UsingProp.None, GameManager.CurrentProp);
        game.Seconds(0.3f);
        Press(presses[0]);
        game.Until(() => player.CanMove);
        Assert.Equal(UsingProp.None, GameManager.CurrentProp);
        // Putting the prop away must not use up the free try.
        Assert.NotNull(game.Find("Free"));

        player.Win(0);
        game.Until(() => GameManager.LevelProgress == LevelProgress.Finished);
        // Looked at only after the level is over: a lesson that was broken off without using the
        // prop ends as skipped, not as completed.
        Assert.StartsWith("tutorial_skip", TutorialEvents.Last());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Without a press, player.Wait follows the lesson and completes it; dragging another piece or
    /// pressing back skips it.
    /// </summary>
    [Theory]
    [InlineData("", "tutorial_complete")]
    [InlineData("d", "tutorial_skip")]
    [InlineData("b", "tutorial_skip")]
    public void A_powerup_that_lies_unused_brings_a_tutorial_only_once(string press, string end)
    {
        // Plays the board of level 6 under the number 9.
        var player = Enter(6, level => level.level = 9);
        player.Wait();
        GameManager.Moves -= 5;
        Put(4, 4, Constants.PieceBombId);
        // A move elsewhere leaves the bomb lying, and that is what brings the lesson up.
        player.Move();
        game.Until(() => GuideManagerInGame.IsPowerupGuiding);
        game.Seconds(0.5f);
        if (press.Length > 0)
            Press(press[0]);
        player.Wait();
        // Exactly one beginning and one end: the bomb must not start the lesson again. It counts
        // as complete even when it was skipped.
        Assert.Equal(["tutorial_begin click_powerUp", $"{end} click_powerUp"], TutorialEvents);
        Assert.True(UserDataManager.Instance.IsGuideComplete(GuideModelKey.PowerupClickGuide, 0));
        Assert.Empty(game.Errors);
    }

    // The expected corner masks of cell (0, 0). Bits: 1 top right, 2 bottom right, 4 bottom left, 8 top left.
    [Theory]
    [InlineData("X", 0, 0)]
    [InlineData("XX/XX", 7, 0)]
    [InlineData("XX/X.", 7, 2)]
    public void Highlighted_cells_are_joined(string rows, int joints, int bends)
    {
        // The rows run from top to bottom, so y grows downwards here. In "XX/X." the neighbours to
        // the right and below join three corners, 1 + 2 + 4 = 7, and the missing diagonal cell
        // makes the bottom right one a bend, 2.
        var field = rows.Split('/')
            .SelectMany((row, y) => row.Select((cell, x) => (cell, x, y)))
            .Where(cell => cell.cell == 'X')
            .Select(cell => new GridPosition(cell.x, cell.y))
            .ToHashSet();
        Assert.Equal((joints, bends), GuideManagerInGame.CornersOf(new(0, 0), field));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(8)]
    [InlineData(12)]
    [InlineData(15)]
    [InlineData(18)]
    [InlineData(23)]
    [InlineData(31)]
    public void No_press_ever_locks_a_tutorial_or_a_prop(int level) => PressAtRandom(level, 8, 25);

    /// <summary>
    /// The same check as above with 300 seeds instead of 8 and 60 presses instead of 25, kept apart
    /// by its trait so that quick runs can leave it out.
    /// </summary>
    [Theory, Trait("Speed", "Slow")]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(12)]
    [InlineData(15)]
    [InlineData(18)]
    [InlineData(23)]
    [InlineData(31)]
    public void No_press_ever_locks_any_of_many_tutorials(int level) => PressAtRandom(level, 300, 60);

    /// <summary>Enters a level many times, presses at random, and verifies that it is still playable afterwards.</summary>
    private static void PressAtRandom(int level, int tries, int presses)
    {
        // The seed feeds both the driver and the random player, so a failing try can be repeated
        // with its number.
        for (ulong seed = 1; seed <= (ulong)tries; seed++)
        {
            var game = new Driver(seed);
            var player = Enter(game, level);
            // One prop is out of stock on purpose, so the presses can also reach the way of buying
            // it; the coins below make that affordable.
            UserDataManager.Instance.userData.gameItems = [3, 2, 0, 5];
            UserDataManager.Instance.userData.coins = 5000;
            // The stock was written past the game, so the buttons have to be told.
            MainGameUIManager.UpdatePropButtonDisplay();
            game.Until(() => GuideManagerInGame.IsGuiding || player.CanMove);
            new RandomPlayer(game, () => ButtonBase.CanClick(), seed) { Before = player.MaybeFollowTutorial }.Play(presses);
            game.Seconds(3);
            // Every popup that was opened must be closable.
            for (int left = 20; PopupManager.IsOpen && !HomeSceneUIManager.Exist; left--)
            {
                // Twenty presses of the back key must be enough to close everything; if not, the
                // message gives the seed and the texts on screen. The loop also ends at home,
                // where backing out of a level may lead.
                Assert.True(left > 0, $"Seed {seed}: {string.Join(" | ", game.Texts)}");
                game.Press(Key.Back);
                game.Seconds(1);
            }
            // At home there is no board left to wait for.
            if (!HomeSceneUIManager.Exist)
                player.Wait();
            Assert.Empty(game.Errors);
        }
    }

    private LevelPlayer Enter(int level, Action<GameLevel>? change = null) => Enter(game, level, change);

    /// <summary>
    /// The tutorial has to be asked for; the tests of other subjects enter their levels without
    /// this argument.
    /// </summary>
    private static LevelPlayer Enter(Driver game, int level, Action<GameLevel>? change = null) =>
        LevelPlayer.Enter(game, level, change, withTutorial: true);

    /// <summary>
    /// Works out the cells at the moment of the press. Letters other than b, d, a and g fall
    /// through to the fixed point below the board, so a mistyped letter does not fail but acts like
    /// o.
    /// </summary>
    private void Press(char how)
    {
        var board = GameBoardManager.instance;
        var (corner, beside) = (board.GetGridPositionWorldPosition(new(0, 0)), board.GetGridPositionWorldPosition(new(1, 0)));
        if (how == 'b')
            game.Press(Key.Back);
        else if (how == 'd')
            game.Drag(corner, beside);
        else
            game.Tap(
                how switch
                {
                    'a' => corner,
                    'g' => game.Find<Game_SettingButton>()!.WorldPosition,
                    _ => new(0, -640),
                }
            );
        game.Seconds(0.2f);
    }

    /// <summary>
    /// Replaces the piece in a cell by a powerup and also enters it into the board's list of new
    /// powerups, so that it counts as one that has just been made.
    /// </summary>
    private static void Put(int x, int y, int powerup)
    {
        var board = GameBoardManager.instance;
        board.newPowerupList.Add(board.ReplacePiece(new(x, y), powerup, SpawnTypeEnum.NormalSpawn));
    }
}
