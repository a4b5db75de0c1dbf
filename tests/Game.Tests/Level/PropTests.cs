/*
 * Tests the four props below the board from the button to the stock, the use counter and the
 * analytics log. The constructor enters a level, gives a stock of 3 2 0 5 and waits for the
 * player's turn, so each test starts from the same numbers. Take selects a prop by its button; a
 * tap on a cell, or a direct call to UsingPropClickPiece, then uses it. A prop is paid for when it
 * takes effect, not when it is selected, and most tests compare Stock before and after.
 */
using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Obstacles;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>Selecting, deselecting, using and buying the hammer, arrow, cannon and dice.</summary>
public class PropTests
{
    private readonly Driver game = new();
    private readonly LevelPlayer player;

    public PropTests()
    {
        player = LevelPlayer.Enter(game, change: level => level.level = 30);
        // In the order hammer, arrow, cannon, dice. The cannon is left at zero for the tests that
        // buy it.
        Own(3, 2, 0, 5);
        player.Wait();
    }

    private static GameBoardManager Board => GameBoardManager.instance;
    private static string Stock => string.Join(' ', UserDataManager.Instance.userData.gameItems);
    private static string Uses => UserDataManager.LevelLog.PropUseString;

    // What the player presses after selecting the hammer or the dice.
    [Theory]
    [InlineData(0, "the same button")]
    [InlineData(0, "another button")]
    [InlineData(0, "the gear")]
    [InlineData(0, "the back key")]
    [InlineData(0, "beside the board")]
    [InlineData(3, "the same button")]
    [InlineData(3, "beside the board")]
    public void A_prop_chosen_by_mistake_costs_nothing(int prop, string press)
    {
        Take(prop);
        // The enum runs one ahead of the buttons, since None is a value too: button 0 gives the
        // hammer.
        Assert.Equal((UsingProp)(prop + 1), GameManager.CurrentProp);
        switch (press)
        {
            case "the back key":
                game.Press(Key.Back);
                break;
            case "beside the board":
                game.Tap(new Vector2(0, -640));
                break;
            case "the gear":
                // Taps the place of the gear while a prop is selected. The tap must only drop the
                // prop, as the check for an open popup shows.
                game.Tap(new Vector2(400, -843));
                break;
            default:
                // Another prop's button also cancels and does not switch: the arrow is tapped, and
                // None is expected.
                game.Tap(Button(press == "another button" ? 1 : prop));
                break;
        }
        game.Seconds(0.3f);
        Assert.Equal(UsingProp.None, GameManager.CurrentProp);
        Assert.False(PopupManager.IsOpen);
        Assert.Equal(("3 2 0 5", "0_0_0_0"), (Stock, Uses));
        // A normal move shows that the board has gone back to matching.
        player.Move();
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0, "Hammer", "2 2 0 5", "1_0_0_0")]
    [InlineData(1, "Arrow", "3 1 0 5", "0_1_0_0")]
    [InlineData(3, "Dice", "3 2 0 4", "0_0_0_1")]
    public void A_used_prop_is_paid_and_counted_once_and_takes_no_move(int prop, string name, string stock, string uses)
    {
        int moves = GameManager.Moves;
        Take(prop);
        // A double tap must use the prop only once. The dice ignore taps on cells.
        var cell = Board.GetGridPositionWorldPosition(new(1, 1));
        game.Tap(cell);
        game.Tap(cell);
        // The taps on the cell must have left the dice unpaid; only the Shuffle button uses them.
        if (prop == 3)
        {
            game.Seconds(0.3f);
            Assert.Equal("3 2 0 5", Stock);
            game.Tap("Shuffle");
        }
        player.Wait();
        Assert.Equal((stock, uses, moves), (Stock, Uses, GameManager.Moves));
        var logged = Assert.Single(Analytics.Log.Events, logged => logged.Name == "props_use");
        Assert.Equal(name, logged["props_name"]);
        // Compares the names in their order, so a parameter added, dropped or moved fails the
        // test.
        Assert.Equal(
            "level level_name level_type start_type level_booster level_booster_ad level_start_bagoftricks "
                + "level_fail_times level_extra_weights props_name level_goal_steps_remain "
                + "level_goal1_remain level_goal2_remain level_goal3_remain level_goal4_remain level_relive_times user_type",
            string.Join(' ', logged.Parameters.Select(parameter => parameter.Key))
        );
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_curtain_keeps_a_prop_off_and_it_stays_selected()
    {
        Take(0);
        // Set straight into the slot, and the board is then called directly, so the outcome
        // depends on this piece and not on a tap.
        Board.slotGrid[2, 2].upperPiece = new Curtain();
        Board.UsingPropClickPiece(new(2, 2), UsingProp.Hammer);
        Assert.Equal((UsingProp.Hammer, "3 2 0 5"), (GameManager.CurrentProp, Stock));
        Assert.NotNull(Analytics.Log.Last("props_use"));
    }

    [Theory]
    [InlineData("")]
    [InlineData(nameof(Bird))]
    [InlineData(nameof(Helicopter))]
    [InlineData(nameof(Drill))]
    [InlineData(nameof(Cup_127))]
    [InlineData(nameof(MagicHat))]
    public void A_prop_is_not_wasted_where_it_can_hit_nothing(string kind)
    {
        Take(0);
        // Fills the row from edge to edge and not just the clicked cell, so that the second call,
        // with Gun, finds no other target in it either.
        for (int x = 0; x < Board.BoardWidth; x++)
            Fill(Board.slotGrid[x, 2], kind);
        Board.UsingPropClickPiece(new(2, 2), UsingProp.Hammer);
        Board.UsingPropClickPiece(new(2, 2), UsingProp.Gun);
        Assert.Equal((UsingProp.Hammer, "3 2 0 5"), (GameManager.CurrentProp, Stock));
        Assert.Null(Analytics.Log.Last("props_use"));

        // A tray shields what is below.
        Board.slotGrid[2, 2].bottomPiece = NewPiece(new(2, 2), nameof(Grass));
        // The same click now has something to hit under the piece, so the hammer is paid for, 3 to
        // 2, except above the cup.
        Board.UsingPropClickPiece(new(2, 2), UsingProp.Hammer);
        Assert.Equal(kind == nameof(Cup_127) ? "3 2 0 5" : "2 2 0 5", Stock);
    }

    /// <summary>A cup is broken, and a hat closed since the level wants no gems.</summary>
    private static void Fill(Slot slot, string kind)
    {
        // An empty kind takes the middle piece away, which makes a bare cell.
        slot.SetMiddlePiece(kind.Length > 0 ? NewPiece(slot.GridPosition, kind) : null);
        if (slot.nextPiece is Cup_127 cup)
            cup.ClearNum = 0;
    }

    /// <summary>
    /// Turns a class name into a piece: the legend entry gives the piece id, and the pool makes the
    /// piece for the cell.
    /// </summary>
    private static Piece NewPiece(GridPosition cell, string kind) =>
        Board.piecePool.NewPieceAt(new LegendEntry(kind).Kind.pieceId, Vector2.Zero, new PieceSpawn(cell));

    [Fact]
    public void A_prop_that_has_run_out_is_bought_and_selected_at_once()
    {
        // Exactly the price, so that one purchase leaves 0.
        UserDataManager.Instance.userData.coins = 1200;
        Take(2);
        game.WaitFor("BuyItemPopup");
        game.Seconds(0.5f);
        game.Press(Key.Back);
        game.Until(() => !PopupManager.IsOpen);
        // Closing the popup must leave no prop selected and no coin spent.
        Assert.Equal((UsingProp.None, 1200, "3 2 0 5"), (GameManager.CurrentProp, UserDataManager.Coin, Stock));

        game.Seconds(0.5f);
        Take(2);
        game.WaitFor("BuyItemPopup");
        game.Seconds(0.5f);
        // Finds the price label in the last text button shown and keeps its position, so that both
        // taps hit the same place even if the popup has begun to close.
        var buy = game.Shown()
            .OfType<TextButton>()
            .Last()
            .SelfAndDescendants()
            .OfType<Label>()
            .Single(label => label.Text == "1,200")
            .WorldPosition;
        game.Tap(buy);
        game.Tap(buy);
        game.Until(() => !PopupManager.IsOpen);
        // The double tap bought once: 1200 coins for three cannons, with the cannon selected
        // without another press.
        Assert.Equal((UsingProp.Cannon, 0, "3 2 3 5"), (GameManager.CurrentProp, UserDataManager.Coin, Stock));
        game.Seconds(0.5f);
        game.Tap(Board.GetGridPositionWorldPosition(new(3, 3)));
        player.Wait();
        Assert.Equal("3 2 2 5", Stock);
        var logged = Analytics.Log.Last("popup_item_buy_confirm")!;
        Assert.Equal(("props", "Cannon", 3, 1200), (logged["item_type"], logged["item_name"], logged["item_count"], logged["item_coins"]));
        Assert.Equal("buyprops", Analytics.Log.Last("coins_use")!["coins_use_scene"]);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Without_the_coins_nothing_is_bought()
    {
        // One coin short of the price.
        UserDataManager.Instance.userData.coins = 1199;
        Take(2);
        game.WaitFor("1,200");
        game.Seconds(0.5f);
        game.Tap("1,200");
        game.Seconds(1);
        Assert.Equal((1199, "3 2 0 5"), (UserDataManager.Coin, Stock));
        // The player comes back from the shop with enough.
        UserDataManager.PurchaseComplete = true;
        UserDataManager.Instance.userData.coins = 5000;
        game.Press(Key.Back);
        game.Until(() => !PopupManager.IsOpen);
        // The purchase goes through on the return without a second tap on the price: 5000 - 1200 =
        // 3800.
        Assert.Equal((3800, "3 2 3 5", UsingProp.Cannon), (UserDataManager.Coin, Stock, GameManager.CurrentProp));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_pause_has_its_switches_and_the_way_out()
    {
        game.Tap(game.Find<Game_SettingButton>()!);
        game.Seconds(0.5f);
        // The nodes are all looked up before the first tap. Each tap flips one setting, and all
        // four are expected to end up off.
        foreach (var node in new[] { game.Find("Music")!, game.Find("Sound")!, game.Find("Vibration")!, game.Find<SettingSlider>()! })
        {
            game.Tap(node);
            game.Seconds(0.3f);
        }
        Assert.Equal(
            (false, false, false, false),
            (UserDataManager.MusicOn, UserDataManager.SoundOn, UserDataManager.VibrationOn, UserDataManager.HintOn)
        );
        // The same button that opened the pause closes it.
        game.Tap(game.Find<Game_SettingButton>()!);
        game.Seconds(0.5f);
        Assert.False(PopupManager.IsOpen);

        game.Tap(game.Find<Game_SettingButton>()!);
        game.Seconds(0.5f);
        game.Tap("GameSettingPopup_Leave_Button");
        game.WaitFor("QuitPopup");
        game.Seconds(0.5f);
        game.Press(Key.Back);
        // Backing out of the quit popup has to lead to a playable board, not to a lost level.
        player.Move();
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Writes the stock directly into the user data, so the buttons have to be told to redraw.
    /// </summary>
    private static void Own(params int[] props)
    {
        UserDataManager.Instance.userData.gameItems = props;
        MainGameUIManager.UpdatePropButtonDisplay();
    }

    /// <summary>
    /// Numbers the buttons from left to right by their X, so the index matches the order in the
    /// stock.
    /// </summary>
    private PropButton Button(int prop) => game.Shown().OfType<PropButton>().OrderBy(button => button.X).ElementAt(prop);

    private void Take(int prop)
    {
        game.Tap(Button(prop));
        game.Seconds(0.3f);
    }
}
