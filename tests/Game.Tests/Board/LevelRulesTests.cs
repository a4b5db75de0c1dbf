using Gemvault.Pieces;

namespace Gemvault.Board.Tests;

public class LevelRulesTests
{
    private readonly Driver driver = new();
    private readonly PieceConfigSO pieces = Json.Read<PieceConfigSO>(Assets.Open().ReadText("config/PieceConfigSO.json")!);

    [Fact]
    public void A_rule_spawns_by_weight_and_falls_back_to_the_default_when_it_is_used_up()
    {
        SpawnerRule[] info = [new(0, [1, 10, 2, 0, 3, 30]), new(7, [105, 5, 1, 0, 105, 2])];
        var level = new LevelSpawnerRule(
            info,
            [
                [0, 0, 7],
                [1, 0, 0],
                [2, 0, 7],
                [2, 0, 7],
            ]
        );
        var special = level.SpawnerRuleDic[new(0, 0)];
        var plain = level.SpawnerRuleDic[new(1, 0)];
        var twice = level.SpawnerRuleDic[new(2, 0)];
        Assert.Equal([7, 0, 7, 0], twice.Select(rule => rule.index));

        level.DiscardSpawnerRuleByPieceID(1);
        Assert.Equal((7, 7, 40), (special.Peek().index, special.Peek().totalWeights, plain.Peek().totalWeights));
        level.DiscardSpawnerRuleByPieceID(105);
        Assert.Equal((0, 1, 3), (special.Peek().index, special.Count, twice.Count));
        Assert.Equal(5, info[1].rule[1]);

        // Here the default rule holds while a special one still waits behind it.
        level.DiscardSpawnerRuleByPieceID(1);
        Assert.Equal(10, plain.Peek().rule[1]);
        Assert.Throws<InvalidOperationException>(() => level.DiscardSpawnerRule(0));
    }

    [Fact]
    public void Goals_count_down_and_a_won_level_stays_won()
    {
        var target = new LevelTarget(
            [
                [141, 2],
                [0, 0],
                [102, 1],
                [1003, 0],
            ],
            pieces
        );
        Assert.True(target.IsThisPieceTarget(145, out int remaining));
        Assert.Equal(2, remaining);
        Assert.False(target.IsThisPieceTarget(1, out _));
        Assert.Equal([102, 141, 142, 143, 144, 145], target.GetRemainTargetPiecesId());

        Assert.False(target.UpdateTargetPieces(141));
        Assert.Equal(1 - 2 / 3f, target.TargetProgression, 5);
        Assert.True(target.AddTargetPiece(102));
        Assert.False(target.AddTargetPiece(123));
        Assert.False(target.UpdateTargetPieces(141) || target.UpdateTargetPieces(102));
        Assert.True(target.UpdateTargetPieces(102));
        Assert.False(target.AddTargetPiece(102));
        Assert.True(target.IsAllTargetsCompleted);
    }

    [Fact]
    public void A_level_survives_its_file()
    {
        var level = GameLevel.Plain(12);
        level.pieceInfo![0] = [0, 0, 141, 2, 0, 0, 1, 5];
        var read = GameLevel.Read(Json.Write(level), 12, pieces);
        Assert.Equal(Json.Write(level), Json.Write(read));
        Assert.Empty(driver.Errors);
        read.GetDataByGridPositon(new(0, 0), out _, out int[]? piece, out int[]? upper);
        Assert.Equal([0, 0, 141, 2, 0, 0, 1, 5], piece!);
        Assert.Equal([0, 0, 0, -1, -1], upper!);
    }

    public static TheoryData<string, Action<GameLevel>> BrokenLevels =>
        new()
        {
            { "Game level config is invalid", level => level.slotInfo = null },
            { "(0, 0) is missing in slotInfo", level => level.slotInfo = level.slotInfo![1..] },
            { "(0, 0) is missing in a layer", level => level.upperInfo = level.upperInfo![1..] },
            { "the row [0, 3, 101] of pieceInfo", level => level.pieceInfo![3] = [0, 3, 101] },
            {
                "Game level config is invalid",
                level =>
                    level.pieceLinkInfo = [
                        [4, 4, 0, 1],
                    ]
            },
            { "Game level config is invalid", level => level.emptyFillRule = [1, 0] },
            { "Game level config is invalid", level => level.emptyFillRule = [1, 100, 9, 100] },
            { "Game level config is invalid", level => level.pieceInfo![3] = [0, 3, 101, 1, 0, 3, 6] },
            { "the number of moves is 0", level => level.steps = 0 },
            {
                "Game level config is invalid",
                level =>
                    level.targetInfo = [
                        [1, int.MaxValue],
                        [2, int.MaxValue],
                    ]
            },
            { "Game level config is invalid", level => level.spawnerRuleInfo![0].rule = [1, int.MaxValue, 2, 100] },
            { "Game level config is invalid", level => level.upperInfo![3] = [0, 3, 1002, 1, 0, 3] },
            { "the Grass at (0, 3) has no hits", level => level.bottomInfo![3] = [0, 3, 102, 0, 0, 3] },
            { "the Lawn at (0, 8) reaches off the board", level => level.pieceInfo![8] = [0, 8, 109, 3, 0, 8] },
            { "the level number", level => level.level = int.MinValue },
            { "the Crate at (0, 3) has 5 hits", level => level.pieceInfo![3] = [0, 3, 101, 5, 0, 3] },
            { "is not entered in its cell (0, 4)", level => level.pieceInfo![3] = [0, 3, 109, 3, 0, 3] },
            { "(0, 3) belongs to a piece at (5, 5)", level => level.pieceInfo![3] = [0, 3, 0, 5, 5] },
            { "lies over the hole at (1, 1)", level => PlaceLawn(level).slotInfo![10][2] = 0 },
            { "no colour to fill it with", level => WallOff(level).fillType = 1 },
            { "no colour to fill it with", level => WallOff(level).pieceInfo![0] = [0, 0, 1, 1, 0, 0] },
            { "nothing on the board counts for goal 101", level => level.targetInfo![2] = [101, 1] },
            { "yields only 9", level => WallOff(level).targetInfo![2] = [101, 10] },
            { "has the Crate, which cannot fall", level => level.spawnerRuleInfo![0].rule.AddRange([101, 5]) },
            { "Game level config is invalid", level => level.pieceInfo![3] = [0, 3, 141, 3, 0, 3] },
            { "Unregistered Piece while initializing", level => level.pieceInfo![3] = [0, 3, 77, 1, 0, 3] },
            {
                "Error occurs when setting level targets: duplicate targets or exceed limits",
                level =>
                    level.targetInfo = [
                        [1, 5],
                        [1, 5],
                    ]
            },
            {
                "Error occurs when setting level targets: duplicate targets or exceed limits",
                level =>
                    level.targetInfo = [
                        [1, 5],
                        [2, 5],
                        [3, 5],
                        [4, 5],
                        [5, 5],
                    ]
            },
            { "Spawn rule is null or empty", level => level.spawnerRuleInfo = null },
            { "Default spawn rule is null", level => level.spawnerRuleInfo![0].index = 3 },
            { "Spawn rule allocation config is invalid", level => level.spawnerRuleAllocation = [] },
            { "Spawn rule is null", level => level.spawnerRuleAllocation![0][2] = 4 },
            { "Spawner at (8, 0) does not have any SpawnerRule", level => level.spawnerRuleAllocation = level.spawnerRuleAllocation![..8] },
            { "Rule is null", level => level.spawnerRuleInfo![0].rule = [] },
        };

    [Theory]
    [MemberData(nameof(BrokenLevels), DisableDiscoveryEnumeration = true)]
    public void A_broken_level_is_logged_and_replaced(string error, Action<GameLevel> breakIt)
    {
        var level = GameLevel.Plain(12);
        breakIt(level);
        var played = GameLevel.Read(Json.Write(level), 12, pieces);
        Assert.Contains(error, Assert.Single(driver.Errors));
        LevelValidator.EnsurePlayable(played, pieces);
        Assert.Equal(12, played.level);
    }

    [Fact]
    public void Unusual_levels_are_accepted()
    {
        var trailingId = GameLevel.Plain(1);
        trailingId.spawnerRuleInfo![0].rule = [1, 100, 3, 100, 2];
        trailingId.spawnerRuleInfo![0].rule = [1, 100, 2];
        foreach (var level in new[] { trailingId, PlaceLawn(GameLevel.Plain(1)), WallOff(GameLevel.Plain(1)) })
            LevelValidator.EnsurePlayable(level, pieces);
    }

    private static GameLevel PlaceLawn(GameLevel level)
    {
        level.pieceInfo![0] = [0, 0, 109, 3, 0, 0];
        foreach (int cell in new[] { 1, 9, 10 })
            level.pieceInfo[cell] = [cell / 9, cell % 9, 0, 0, 0];
        return level;
    }

    /// <summary>Crates in all spawners, and no fill colour for the cells that they cut off.</summary>
    private static GameLevel WallOff(GameLevel level)
    {
        level.fillType = 0;
        level.emptyFillRule = [];
        for (int x = 0; x < 9; x++)
            level.pieceInfo![x * 9] = [x, 0, 101, 4, x, 0];
        return level;
    }

    [Fact]
    public void A_file_that_is_no_level_at_all_is_replaced_too()
    {
        foreach (string text in new[] { "", "[]", "{\"slotInfo\": 3}", "{\"slotInfo\": [[0, 0, 1" })
            LevelValidator.EnsurePlayable(GameLevel.Read(text, 1, pieces), pieces);
        Assert.Equal(4, driver.Errors.Count());
    }
}
