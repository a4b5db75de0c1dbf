/*
 * Plays matches, falls, damage and collecting on small boards that are drawn as text. A test makes
 * a BoardFixture, swaps pieces or calls the board directly, lets time pass, and compares the
 * remaining rows, the damage or the goals. Score, goals and progress are read through static
 * members of GameManager, so they are checked after the fixture has been made. The tests of whole
 * swaps end with AssertNothingIsLeftOver, which shows that the board has come to rest.
 */
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Board.Tests;

public class MatchTests
{
    /// <summary>
    /// In the first case the lower R goes up, RRR is cleared, and the Y stays where the R was. A
    /// powerup appears in the cell of the swap and then falls: in the third case it is made at (0,
    /// 2) and ends as | one row lower. The last case makes no line, so the pieces go back.
    /// </summary>
    [Theory]
    [InlineData("RYR GRB", 1, 1, "... GYB")]
    [InlineData("RRYR BGRG", 2, 1, "..-. BGYG")]
    [InlineData("RG RB YR RB", 1, 2, ".G .B .Y |B")]
    [InlineData("RRYR BGRB YBRG", 3, 0, "...Y BG.B YBxG")]
    [InlineData("RRG RYR", 2, 1, "..G .oY")]
    [InlineData("RRYRR GBRBG", 2, 1, "..*.. GBYBG")]
    [InlineData("RYG GRB", 1, 1, "RYG GRB")]
    public void A_swap_clears_a_line_or_makes_a_powerup(string before, int x, int y, string after)
    {
        var board = new BoardFixture(before.Replace(' ', '\n'));
        // Sideways where the piece lies in the top row or beside a column, upwards otherwise.
        bool isSideways = y == 0 || before.StartsWith("RG") || before.StartsWith("RRG");
        board.Swap(x, y, isSideways ? GridPosition.Left : GridPosition.Up);
        Assert.Equal(after.Replace(' ', '\n'), board.Rows);
        AssertNothingIsLeftOver(board);
    }

    [Fact]
    public void What_falls_together_matches_again_and_is_worth_more()
    {
        var board = new BoardFixture(
            """
            BGGB
            RYRG
            YRBY
            """,
            goals:
            [
                [4, 2],
                [1, 9],
            ]
        );
        // The swap makes RRR in the middle row. When it is gone, B, G and G fall beside the G at
        // the right and make GGG, and after that the last B falls as well.
        board.Swap(1, 2, GridPosition.Up);
        Assert.Equal("....\nB..B\nYYBY", board.Rows);
        // The first three pieces bring 10 each, and the three of the following match count double.
        Assert.Equal(30 + 2 * 30, GameManager.CurrentScore);
        // Three greens meet a goal of 2, which stops at 0, and three reds lower 9 to 6.
        Assert.Equal([0, 6], GameManager.LevelTarget.TargetDic.Values);
        AssertNothingIsLeftOver(board);
    }

    /// <summary>
    /// Holds only for a settled board: during a swap or a fall, locks are held and lists are
    /// filled.
    /// </summary>
    private static void AssertNothingIsLeftOver(BoardFixture fixture)
    {
        var board = fixture.Board;
        Assert.Empty(fixture.Driver.Errors);
        Assert.Equal((0, 0), (board.MoveLock, board.LateMoveLock));
        // No count can be negative, so a sum of 0 means that each list is empty.
        Assert.Equal(
            0,
            board.MatchesAndDamage.Count
                + board.MatchesToExecute.Count
                + board.ActivatedActions.Count
                + board.PositionsToCheckMatch.Count
                + board.NewEmptyPositions.Count
        );
        // The expected value takes in the slot's own nextPiece, so this also checks that the
        // current and the next piece are the same, that is, that no move is half done.
        Assert.All(
            board.slotGrid,
            slot => Assert.Equal((false, false, slot.nextPiece), (slot.HasMoveConstrain, slot.PowerupSpawnFlag, slot.currentPiece))
        );
    }

    [Fact]
    public void A_match_that_cannot_be_carried_out_fails_once()
    {
        var board = new BoardFixture("RYR\nGRB");
        // The cell (7, 7) lies outside the board of 3 by 2 cells. Over three steps only one error
        // may appear, so the bad match must be dropped and not tried again, and the swap
        // afterwards must work as usual.
        board.Board.CreateMatch(new(1, 1)).MatchingPositions.Add(new(7, 7));
        board.Step(3);
        Assert.Contains("Error when executing match: Invalid Match", Assert.Single(board.Driver.Errors));
        board.Swap(1, 1, GridPosition.Up);
        Assert.Equal("...\nGYB", board.Rows);
    }

    /// <summary>A piece that records its damage and is never destroyed.</summary>
    private sealed class DamageRecorder(string name, List<string> seen, bool passesOn = false) : Piece
    {
        public readonly List<GridDamage> Damages = [];

        /// <summary>
        /// A leading minus in the name makes the piece refuse damage, so the name must not be
        /// empty.
        /// </summary>
        public override bool CanReceiveDamage => name[0] != '-';

        /// <summary>
        /// Takes only pieces with the id 1, which is what the collector test relies on.
        /// </summary>
        public override bool CollectCheck(int pieceID) => pieceID == 1;

        /// <summary>
        /// Writes its name into a list that the layers of a cell share, which gives the order of
        /// the hits. Returning true lets the damage go on to the layer below.
        /// </summary>
        public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
        {
            Damages.Add(damage);
            seen.Add(name);
            return passesOn;
        }
    }

    /// <summary>
    /// The layers are asked from top to bottom, and the first that can take damage is hit. In the
    /// third case the piece passes the damage on, and the bottom is hit although it says that it
    /// cannot receive any; in the last case the same refusal is respected.
    /// </summary>
    [Theory]
    [InlineData("upper", "piece", "bottom", "upper")]
    [InlineData("-upper", "piece", "bottom", "piece")]
    [InlineData("-upper", "piece passes", "-bottom", "piece passes, -bottom")]
    [InlineData("-upper", "-piece passes", "bottom", "bottom")]
    [InlineData("-upper", "-piece", "-bottom", "")]
    public void Damage_hits_the_uppermost_layer_that_can_take_it(string upper, string piece, string bottom, string hit)
    {
        var board = new BoardFixture(".");
        var seen = new List<string>();
        var slot = board[0, 0];
        slot.upperPiece = new DamageRecorder(upper, seen);
        slot.currentPiece = new DamageRecorder(piece, seen, piece.EndsWith("passes"));
        slot.bottomPiece = new DamageRecorder(bottom, seen);
        board.Board.DamageSlot(GridDamage.NewDamage(true, true), new(0, 0));
        Assert.Equal(hit, string.Join(", ", seen));
    }

    [Fact]
    public void Matches_of_one_moment_are_one_major_damage_for_what_stands_between_them()
    {
        var board = new BoardFixture("RRR\nB.B\nGGG");
        var recorder = new DamageRecorder("witness", []);
        // Both references are set, as for any piece at rest; the witness then touches the red row
        // above and the green row below.
        board[1, 1].currentPiece = board[1, 1].nextPiece = recorder;
        board.Step(2);
        Assert.Equal([PieceColors.Red, PieceColors.Green], recorder.Damages.Select(damage => damage.color).Order());
        Assert.Single(recorder.Damages.Select(damage => (damage.majorID, damage.type)).Distinct());
        // Each match keeps its own id, while the major id is shared, so a piece can tell two
        // matches of one moment from two separate blows.
        Assert.Equal(2, recorder.Damages.Select(damage => damage.id).Distinct().Count());

        // A negative size reaches backwards, here from (2, 2) to (0, 0). The cell (1, 1) lies
        // inside and is hit once, with a newer major id than that of the matches.
        board.Board.DamageArea(new GridArea(2, 2, -2, -2), new(1, 1));
        Assert.Equal((3, GridDamageType.Powerup), (recorder.Damages.Count, recorder.Damages[^1].type));
        Assert.True(recorder.Damages[^1].majorID > recorder.Damages[0].majorID);
    }

    [Fact]
    public void A_collector_takes_its_colour_before_any_goal_does()
    {
        var board = new BoardFixture(
            "RYR\nGRB",
            goals:
            [
                [1, 3],
                [2, 1],
                [1003, 0],
            ]
        );
        // The recorder takes id 1, so that goal stays at 3. Of the two pieces with id 2 the first
        // fulfils the goal and the second must not push it below 0; id 3 has no goal and changes
        // nothing.
        board.Board.CollectList.Add(new DamageRecorder("curtain", []));
        foreach (int id in new[] { 1, 2, 2, 3, 1003 })
            board.Board.CollectPiece(id, default, 0);
        Assert.Equal([3, 0, 0], GameManager.LevelTarget.TargetDic.Values);
        board.Board.CollectList.Clear();
        // With the collector gone, the same piece lowers its goal from 3 to 2.
        board.Board.CollectPiece(1, default, 0);
        Assert.Equal(2, GameManager.LevelTarget.TargetDic[1]);
        Assert.Throws<InvalidOperationException>(() => board.Board.CollectPiece(77, default, 0));
    }

    [Fact]
    public void A_piece_is_replaced_in_the_middle_of_its_fall()
    {
        var board = new BoardFixture(
            "Y\n.\n.\nB",
            goals:
            [
                [2, 5],
            ]
        );
        // Asks the board to plan the falls. After 8 steps the Y is still on its way, and it is
        // found through the nextPiece of the cell that it is heading for.
        board.Board.moveUpdateFlag = true;
        board.Step(8);
        var cell = board.Board.slotGrid.First(slot => slot.nextPiece?.id == Constants.PieceYellowId);
        Assert.Equal(Piece.State.Moving, cell.nextPiece!.CurrentState);
        var position = cell.nextPiece.WorldPosition;
        // The bomb must take over both the place and the motion, or it would jump. It then lands
        // above the B, and the replaced yellow piece still counts for its goal, which goes from 5
        // to 4.
        var bomb = board.Board.ReplacePiece(cell.GridPosition, Constants.PieceBombId, SpawnTypeEnum.RainbowSpawn);
        Assert.Equal((position, Piece.State.Moving), (bomb.WorldPosition, bomb.CurrentState));
        board.Settle();
        Assert.Equal(".\n.\nx\nB", board.Rows);
        Assert.Equal(4, GameManager.LevelTarget.TargetDic[2]);
    }

    [Fact]
    public void In_the_payout_a_new_powerup_brings_coins_and_goes_off_by_itself()
    {
        var board = new BoardFixture("BGYB\nRRRR\nGBYG");
        // Must be set before the first step, because RRRR already lies on the board and is matched
        // without a swap.
        GameManager.LevelProgress = LevelProgress.Rewarding;
        int worth = board.Board.pieceConfigSO.allRegisteredPieces[Constants.PieceHRocketId].pieceRewardReference.rewardClearCoin;
        board.Driver.Until(() => board.Rows.Contains('-'));
        Assert.Equal(worth, UserDataManager.Instance.gameData.newCoins);
        board.Driver.Until(() => !board.Rows.Contains('-'));
        // Each coin is shown as an icon of its own, so the number of icons equals the worth of the
        // rocket.
        Assert.Equal(worth, board.Driver.Shown().OfType<Collectable>().Count(icon => icon.collectId == Constants.PieceCoinId));
        board.Settle();
        Assert.Empty(board.Board.MatchesAndDamage);
    }
}
