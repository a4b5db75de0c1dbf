/*
 * Checks how the game bends the chances of new pieces, by asking GetPieceIdFromSpawner directly
 * instead of playing moves. Each kind of help has a level from which it is active, so a test turns
 * it on with 0 or off with Never through Configs.Set, and then enters a level. After the board has
 * come to rest, the tests write the static state of GameManager that the help depends on. Results
 * are read from counted draws, from the strategy counters in the level log, or from the
 * disappointment that ConsumeMove leaves.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>How dynamic difficulty changes the spawn weights.</summary>
public class SpawnChoiceTests
{
    /// <summary>
    /// Enough draws for the tolerance of 3 points: a share of 25 % scatters by about 0.56 points
    /// over 6000 draws, so chance alone practically never fails a row.
    /// </summary>
    private const int Draws = 6000;
    /// <summary>
    /// Above 350, the highest level number set here, so help with this threshold stays off.
    /// </summary>
    private const int Never = 1000;

    private readonly Driver game = new();

    // The share of the least and of the most frequent colour, in percent. Four have the weight 50 in the file, and the fifth has 0.
    [Theory]
    [InlineData("file", 25.0, 25.0)]
    [InlineData("favour", 8.3, 41.7)]
    [InlineData("favour, veteran", 15.6, 34.4)]
    [InlineData("last three", 25.0, 25.0)]
    [InlineData("disappointed", 15.0, 38.0)]
    public void Help_changes_the_weights(string help, double least, double most)
    {
        // Each row switches on one kind of help at most; both favour rows share a setting, and
        // "file" switches on none, which leaves 50 of 200, or 25 %, for each colour.
        Configs.Set(
            new DynamicDifficultySetting
            {
                basicActivateSinceLevel = help.StartsWith("favour") ? 0 : Never,
                inGameActivateSinceLevel = help == "disappointed" ? 0 : Never,
                closeEndActivateSinceLevel = help == "last three" ? 0 : Never,
                closeEndLastFiveActivateSinceLevel = Never,
            }
        );
        // Pairs of piece id and weight. Piece 5 has the weight 0 and must never be drawn, however
        // the help shifts the others.
        List<int> rule = [1, 50, 2, 50, 3, 50, 4, 50, 5, 0];
        LevelPlayer
            .Enter(
                game,
                change: level =>
                {
                    level.spawnerRuleInfo = [new SpawnerRule(0, rule)];
                    // Only the level number differs from the plain favour row, so it alone
                    // accounts for the weaker effect.
                    if (help == "favour, veteran")
                        level.level = 350;
                }
            )
            .Wait();
        // Set after the board is at rest. No move is made during the draws, so they share the same
        // number of moves and the same disappointment.
        UserDataManager.RecentlyWeight = 60;
        GameManager.Moves = 3;
        GameManager.LevelTarget = new LevelTarget(
            [
                [101, 1],
            ],
            GameBoardManager.instance.pieceConfigSO
        );
        GameManager.Disappointment = 30;
        GameManager.ThisMoveNewScore = 200;

        var spawner = GameManager.LevelSpawnerRule.SpawnerRuleDic.Keys.First();
        // Indexed by piece id, so place 0 stays unused and 1..5 below covers the pieces 1 to 4.
        int[] counts = new int[6];
        for (int i = 0; i < Draws; i++)
            counts[GameManager.instance.GetPieceIdFromSpawner(spawner)]++;
        Assert.Equal(0, counts[5]);
        var found = counts[1..5].Select(count => 100.0 * count / Draws);
        Assert.InRange(found.Min(), least - 3, least + 3);
        Assert.InRange(found.Max(), most - 3, most + 3);
        Assert.Equal(rule, GameManager.LevelSpawnerRule.SpawnerRuleDic[spawner].Peek().rule);
    }

    [Theory]
    [InlineData(6, 0)]
    [InlineData(5, 1)]
    public void The_help_near_the_end_begins_with_the_last_five_moves(int moves, int helped)
    {
        Configs.Set(new DynamicDifficultySetting { closeEndActivateSinceLevel = 0, closeEndLastFiveActivateSinceLevel = 0 });
        LevelPlayer.Enter(game).Wait();
        GameManager.LevelTarget = new LevelTarget(
            [
                [1, 10],
            ],
            GameBoardManager.instance.pieceConfigSO
        );
        // Comes before Moves is set, so that the draw sees exactly the number in the row.
        GameManager.instance.ConsumeMove();
        GameManager.Moves = moves;
        GameManager.instance.GetPieceIdFromSpawner(GameManager.LevelSpawnerRule.SpawnerRuleDic.Keys.First());
        Assert.Equal(helped, UserDataManager.LevelLog.level_strategy22_effect_counts);
    }

    // The score of a move, and the disappointment before and after it.
    [Theory]
    [InlineData(80, 0, 10)]
    [InlineData(250, 30, 30)]
    [InlineData(450, 30, 10)]
    [InlineData(450, 10, 0)]
    [InlineData(1200, 90, 0)]
    public void Poor_moves_disappoint_and_good_ones_comfort(int score, int before, int after)
    {
        // By the rows, a score of 80 adds 10, 250 changes nothing and 450 takes off 20, but never
        // below 0: 10 becomes 0, not -10. The score is reset as well, or it would count again for
        // the next move.
        LevelPlayer.Enter(game).Wait();
        GameManager.Disappointment = before;
        GameManager.ThisMoveNewScore = score;
        GameManager.instance.ConsumeMove();
        Assert.Equal((after, 0), (GameManager.Disappointment, GameManager.ThisMoveNewScore));
    }

    [Fact]
    public void A_move_is_logged_as_helped_once()
    {
        Configs.Set(new DynamicDifficultySetting { closeEndActivateSinceLevel = Never });
        LevelPlayer.Enter(game).Wait();
        var spawner = GameManager.LevelSpawnerRule.SpawnerRuleDic.Keys.First();
        GameManager.instance.ConsumeMove();
        // Set after ConsumeMove, which works out the disappointment anew. The three draws that
        // follow belong to one move and may raise the counter only once.
        GameManager.Disappointment = 100;
        for (int i = 0; i < 3; i++)
            GameManager.instance.GetPieceIdFromSpawner(spawner);
        Assert.Equal(1, UserDataManager.LevelLog.level_strategy1_effect_counts);
    }
}
