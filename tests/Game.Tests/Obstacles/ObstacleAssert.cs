using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Obstacles.Tests;

/// <summary>Assertions that the tests of all obstacle families share.</summary>
internal static class ObstacleAssert
{
    private const int HitScore = 10;

    /// <summary>Damages an obstacle and asserts its hits, the score, and that it leaves all its cells at 0.</summary>
    /// <param name="entry">The obstacle.</param>
    /// <param name="script">One letter of <see cref="NewDamage"/> for each damage; a + before a letter repeats the previous damage.</param>
    /// <param name="left">The expected hits afterwards.</param>
    public static void HitsLeft(LegendEntry entry, string script, int left)
    {
        var driver = new Driver();
        var (width, height) = entry.CellSize;
        var rows = Enumerable.Repeat(new string('X', width) + "?", height).Append(new string('?', width + 1));
        var board = new BoardFixture(string.Join('\n', rows), driver: driver, legend: new() { ['X'] = entry });
        var piece = board[0, 0].nextPiece!;
        int hits = piece.ClearNum;
        GridDamage? damage = null;
        for (int i = 0; i < script.Length; i++)
        {
            if (script[i] == '+')
                i++;
            else
                damage = NewDamage(script[i]);
            board.Board.DamageSlot(damage!, new(0, 0));
        }
        Assert.Equal(left, piece.ClearNum);
        Assert.Equal((hits - left) * HitScore, GameManager.CurrentScore);
        board.Settle();
        Assert.Equal(left > 0 ? width * height : 0, board.Board.slotGrid.Count(slot => slot.nextPiece == piece));
        Assert.Empty(board.Driver.Errors);
    }

    /// <summary>Clears a 2 x 2 obstacle with a bomb and asserts that the grass below it is not cut.</summary>
    public static void ShieldsGrass(int id)
    {
        var board = new BoardFixture(
            "RYBGR\nYXXBG\nGXXYR\nRYxGB\nBGYRG",
            bottom: ".....\n.gg..\n.gg..\n.....\n.....",
            goals:
            [
                [id, 1],
                [Constants.PieceGrassId, 4],
            ],
            legend: new()
            {
                ['X'] = new(id) { Hits = 1 },
                ['g'] = new(nameof(Grass)),
            }
        );
        board.Click(2, 3);
        Assert.Equal(0, GameManager.LevelTarget.TargetDic[id]);
        Assert.All(new[] { board[1, 1], board[2, 1], board[1, 2], board[2, 2] }, slot => Assert.Equal(2, slot.bottomPiece!.ClearNum));
        Assert.NotEqual(id, board[1, 1].nextPiece?.id);
        Assert.Empty(board.Driver.Errors);
    }

    /// <summary>s is the splash of a red match, b of a blue one, p a blast, m a match. A capital letter starts a new major id.</summary>
    public static GridDamage NewDamage(char letter) =>
        GridDamage.NewDamage(
            char.IsUpper(letter),
            true,
            char.ToLowerInvariant(letter) switch
            {
                'p' => GridDamageType.Powerup,
                'm' => GridDamageType.Match,
                _ => GridDamageType.Adjacnet,
            },
            char.ToLowerInvariant(letter) == 's' ? PieceColors.Red : PieceColors.Blue
        );
}
