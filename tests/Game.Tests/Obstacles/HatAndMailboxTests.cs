/*
 * Tests magic hats and mailboxes, whose remaining supply is shared by all pieces of the kind
 * through a static globalClearNum. BoardWith builds a one-goal-under-test board and thereby sets
 * that supply, Hit strikes one cell, and the tests then read the rows, the supply, the goal or the
 * fly bomb score of the other piece. The last two tests enter real levels through LevelPlayer, to
 * check the end of a level and the reset of the static counters.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using static Gemvault.Obstacles.Tests.ObstacleAssert;

namespace Gemvault.Obstacles.Tests;

public class HatAndMailboxTests
{
    private const int MailboxLevel = 42;

    /// <summary>
    /// The second goal of 99 reds stays far from met on these small boards, so the target as a
    /// whole remains open even when the goal under test reaches 0.
    /// </summary>
    private static BoardFixture BoardWith(string rows, int goal, int count) =>
        new(
            rows,
            goals:
            [
                [goal, count],
                [Constants.PieceRedId, 99],
            ],
            legend: new() { ['H'] = new(nameof(MagicHat)), ['m'] = new(nameof(Mailbox)) }
        );

    private static void Hit(BoardFixture board, int x, int y, string script)
    {
        foreach (char letter in script)
            board.Board.DamageSlot(NewDamage(letter), new(x, y));
    }

    [Theory]
    [InlineData(6, 2)]
    [InlineData(7, 3)]
    public void Gems_come_in_batches_of_three(int gems, int batches)
    {
        BoardWith("H", Constants.PiecePurpleId, gems);
        // The number of batches is rounded up: 6 gems make 2, and 7 make 3, the last of them not
        // full.
        Assert.Equal(batches, MagicHat.globalClearNum);
    }

    [Fact]
    public void The_third_hit_sends_three_gems_and_the_last_batch_closes_all_hats()
    {
        var board = BoardWith("RHYHG", Constants.PiecePurpleId, 3);
        // The small s adds no hit, so the script makes two. The hat is then one hit short of
        // sending gems and scores 800, two more than the untouched hat, and the p further down is
        // its third.
        Hit(board, 1, 0, "SsS");
        Assert.Equal(800, board[1, 0].nextPiece!.FlyBombScore(false, default));
        Assert.Equal(798, board[3, 0].nextPiece!.FlyBombScore(false, default));
        Hit(board, 1, 0, "p");
        board.Settle();
        Assert.Equal("PHPHP", board.Rows);
        // This hat was never struck. It closes because the goal of 3 gems was a single batch,
        // which the other hat has used up.
        Assert.False(board[3, 0].nextPiece!.CanReceiveDamage);
        Assert.Equal(2, board.Driver.Shown().OfType<Sprite>().Count(sprite => sprite.Picture == "obstacles/hat_0"));
    }

    [Fact]
    public void A_full_hat_waits_for_three_pieces_without_keeping_the_board_busy()
    {
        var board = BoardWith("RHYH.", Constants.PiecePurpleId, 9);
        Hit(board, 1, 0, "PPPP");
        board.Settle();
        Assert.Equal("RHYH.", board.Rows);
        // One of the 3 batches is already taken although no gem has changed, since only R and Y
        // are there to be turned. The new green piece is the third one that the hat waits for.
        Assert.Equal(2, MagicHat.globalClearNum);
        board.Board.NewPieceAt(new(4, 0), Constants.PieceGreenId, SpawnTypeEnum.NormalSpawn);
        board.Settle();
        Assert.Equal("PHPHP", board.Rows);
    }

    [Fact]
    public void Mailboxes_share_the_mail_and_the_fly_bombs()
    {
        var board = BoardWith("mm", Mailbox.MailId, 3);
        Hit(board, 0, 0, "Ss");
        // The mail is on its way but not yet counted, so the goal still reads 3 although one of
        // the three is spoken for.
        Assert.Equal(3, GameManager.LevelTarget.TargetDic[Mailbox.MailId]);
        board[0, 0].nextPiece!.OnSelectedByFlyBomb(null);
        Assert.Equal(800, board[1, 0].nextPiece!.FlyBombScore(true, default));
        board[0, 0].nextPiece!.OnSelectedByFlyBomb(null);
        // One mail sent and two fly bombs under way account for all three, so even the mailbox
        // that nothing has aimed at can't be selected. Taking back one selection frees it again.
        Assert.Equal(Piece.UnselectableScore, board[1, 0].nextPiece!.FlyBombScore(true, default));
        board[0, 0].nextPiece!.OnUnselectedByFlyBomb();
        Assert.Equal(800, board[1, 0].nextPiece!.FlyBombScore(true, default));
        Hit(board, 1, 0, "PPP");
        board.Settle();
        Assert.Equal(0, GameManager.LevelTarget.TargetDic[Mailbox.MailId]);
        // Three mails at 10 points each make 30. Two were left when the three blasts came, so the
        // third blast earned nothing.
        Assert.Equal(30, GameManager.CurrentScore);
        board.Seconds(1);
        Assert.Equal(2, board.Driver.Shown().OfType<Sprite>().Count(sprite => sprite.Picture == "obstacles/mailbox_closed"));
    }

    [Fact]
    public void The_last_mail_of_the_last_move_wins()
    {
        var driver = new Driver();
        var player = LevelPlayer.Enter(
            driver,
            MailboxLevel,
            level =>
            {
                // A single step and a single mail make the rocket both the last move and the
                // winning one, so running out of steps must not end the level first.
                level.steps = 1;
                level.targetInfo =
                [
                    [Mailbox.MailId, 1],
                ];
            }
        );
        player.Wait();
        var board = GameBoardManager.instance;
        board.ReplacePiece(new(3, 3), Constants.PieceHRocketId, SpawnTypeEnum.BoardInitSpawn);
        driver.Tap(board.slotGrid[3, 3].WorldPosition);
        driver.Until(() => GameManager.LevelProgress != LevelProgress.Playing);
        Assert.Equal(LevelProgress.Rewarding, GameManager.LevelProgress);
    }

    [Fact]
    public void A_reward_level_forgets_the_hats_and_the_mail_of_the_level_before()
    {
        var driver = new Driver();
        MagicHat.AddGlobalGemRequirement(9);
        Mailbox.SetGlobalClearNum(9);
        LevelPlayer.Enter(driver, 50);
        // Both counters are static and outlive a board. The 9 set above stand for what an earlier
        // level left, and entering this level must replace them.
        Assert.Equal((-1, 0), (MagicHat.globalClearNum, Mailbox.globalClearNum));
    }
}
