/*
 * Checks the level files that ship with the game, the way level numbers lead to them, and how the
 * reader and validator treat odd data. Read loads a file through the current Stage, so a Driver
 * must exist first. Some tests then enter the level through LevelPlayer, which gets it by way of
 * UserDataManager's nextLevel. Others compare the files with the configs or replay an opening swap
 * on a BoardFixture.
 */
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.LevelDrawing;
using Gemvault.Pieces;
using Gemvault.Player;

namespace Gemvault.Board.Tests;

public class LevelFileTests
{
    private readonly Driver driver = new();

    /// <summary>
    /// The level number is cut from the file name: u_level12 gives 12. A name without a number
    /// after the prefix makes the parse throw.
    /// </summary>
    private static GameLevel Read(string file) =>
        GameLevel.Read(
            Stage.Current.Platform.Assets.ReadText($"levels/{file}.json")!,
            int.Parse(file["u_level".Length..]),
            Configs.Get<PieceConfigSO>()
        );

    [Fact]
    public void Every_level_can_be_played_and_won()
    {
        foreach (string file in Stage.Current.Platform.Assets.List("levels"))
        {
            var level = Read(file);
            // The builder of a path and the content must agree, so the number in the level has to
            // lead back to the same name.
            Assert.Equal(file, $"u_level{level.level}");
            var game = new Driver(hasDisplay: false);
            Assert.True(LevelPlayer.Enter(game, change: _ => UserDataManager.Instance.nextLevel = level).Wait(), file);
            // A level must open with at least one possible swap.
            Assert.NotEmpty(GameBoardManager.instance.PossibleSwaps.UnorderedItems);
            Assert.Empty(game.Errors);
        }
        Assert.Empty(driver.Errors);
    }

    [Fact]
    public void Every_number_leads_to_a_board_and_only_its_own_gives_a_tutorial()
    {
        UserDataManager.Instance.InitCheck(false);
        // Maps each level number to the number of its file. In a span from 100 to 110 with a delta
        // of 5, level 103 leads to file 108. A level outside every span keeps its own number, and
        // two overlapping spans make SingleOrDefault throw.
        var files = Enumerable
            .Range(1, 2500)
            .ToDictionary(
                level => level,
                level =>
                    Configs
                        .Get<LevelReorderConfigSO>()
                        .ReorderInfo.Where(unit => level >= unit.startLevel && level <= unit.endLevel)
                        .Select(unit => level + unit.levelDelta)
                        .SingleOrDefault(level)
            );
        // Gifts, tutorials and obstacle introductions depend on the number of the file.
        int[] props = Configs.Get<GameConfigSO>().PropUnlockLevel;
        Assert.Equal(props, props.Select(level => files[level]));
        HashSet<int> tutorials = [.. props, .. Configs.Get<InGameGuideConfigSO>().allGuideInfo.Select(tutorial => tutorial.level)];
        // A file with a tutorial may be reached only by its own number, or the tutorial would turn
        // up a second time at another level.
        Assert.All(files, level => Assert.True(level.Value == level.Key || !tutorials.Contains(level.Value)));
        // Compares the game's own loader with the map at chosen numbers.
        foreach (int level in (int[])[1, 24, 25, 35, 36, 221, 235, LevelPlan.LastLevel, 2495, 2500])
            Assert.Equal(files[level], UserDataManager.LoadGameLevelById(level, false)!.level);
        var types = files.Values.Distinct().ToDictionary(file => file, file => Read($"u_level{file}").levelType);
        Assert.All(files, level => Assert.Equal(LevelPlan.TypeOf(level.Key), types[level.Value]));

        var league = Configs.Get<ChampionsLeagueLevelListSO>();
        int[][] listsByType = [league.normalLevelList, league.hardLevelList, league.veryHardLevelList];
        foreach (var (type, list) in listsByType.Index())
        {
            // The place in the outer array is the expected type. An empty list fails as well,
            // since it yields no type at all.
            Assert.Equal([type], list.Select(level => types[files[level]]).Distinct());
            Assert.DoesNotContain(list, tutorials.Contains);
        }
    }

    [Theory]
    [InlineData(0, Constants.PieceGreenId, 81, true)]
    [InlineData(0, Constants.PieceGreenId, 82, false)]
    [InlineData(0, Constants.PieceCoinId, 1, false)]
    [InlineData(GameLevel.Reward, Constants.PieceGreenId, 82, true)]
    [InlineData(GameLevel.Reward, Constants.PieceCoinId, 1, true)]
    public void Only_a_reward_level_may_ask_for_more_than_there_is(int type, int goal, int count, bool isPlayable)
    {
        var level = GameLevel.Plain(1);
        level.levelType = type;
        level.targetInfo =
        [
            [goal, count],
        ];
        // Green is left out of what falls, so the 81 cells of the plain board are the most it can
        // yield. Coins do fall, and still a normal level may not ask for them.
        level.spawnerRuleInfo = [new(0, [Constants.PieceRedId, 1, Constants.PieceBlueId, 1, Constants.PieceCoinId, 1])];
        var problem = Record.Exception(() => LevelValidator.EnsurePlayable(level, Configs.Get<PieceConfigSO>()));
        Assert.Equal(isPlayable, problem is null);
    }

    [Fact]
    public void A_spawner_without_a_rule_in_a_hole_and_a_repeated_cell_do_no_harm()
    {
        var level = GameLevel.Plain(1);
        // Cell (0, 0) becomes a hole but stays a spawner, and the next line takes its rule away.
        level.slotInfo![0] = [0, 0, 0, 1];
        level.spawnerRuleAllocation = [.. level.spawnerRuleAllocation!.Skip(1)];
        level.slotInfo = [.. level.slotInfo, [4, 4, 1, 0]];
        // The extra entry for (4, 4) comes first, so the reader meets the same cell twice in the
        // pieces as well as in the slots.
        level.pieceInfo =
        [
            [4, 4, 101, 1, 4, 4],
            .. level.pieceInfo!,
        ];

        // Written out and read back, so the odd data passes through the same reader as a real
        // file.
        level = GameLevel.Read(Json.Write(level), 1, Configs.Get<PieceConfigSO>());
        var player = LevelPlayer.Enter(driver, change: _ => UserDataManager.Instance.nextLevel = level);
        player.PlayToEnd();

        Assert.Empty(driver.Errors);
        // 81 cells less the hole. The repeated cell must not be counted twice.
        Assert.Equal(80, GameBoardManager.instance.ActiveGrids);
    }

    [Theory]
    [InlineData(1, 3, 3, 3, 2, '.')]
    [InlineData(2, 3, 3, 3, 2, '-')]
    [InlineData(3, 4, 3, 3, 3, 'o')]
    [InlineData(4, 3, 4, 3, 3, 'x')]
    [InlineData(5, 3, 3, 3, 2, '*')]
    public void The_first_levels_teach_what_they_promise(int number, int fromX, int fromY, int toX, int toY, char made)
    {
        var level = Read($"u_level{number}");
        // The pieces are stored column by column, seven to each, and the third number is the
        // colour: 1 becomes R, 2 becomes Y. A 0 becomes a question mark, which the test below
        // rules out.
        var rows = Enumerable
            .Range(0, 7)
            .Select(y => string.Concat(Enumerable.Range(0, 7).Select(x => "?RYBGP"[level.pieceInfo![x * 7 + y][2]])));
        var board = new BoardFixture(string.Join('\n', rows));
        Assert.DoesNotContain('?', board.Rows);
        Assert.Empty(board.Board.MatchesToExecute);
        board.Board.QueueSwap(new(fromX, fromY), new(toX, toY));
        // The board starts with letters only, so the sign must come from the swap. For level 1 an
        // emptied cell is enough, while the others must show their own sign.
        board.Driver.Until(() => board.Rows.Contains(made));
        Assert.Empty(board.Driver.Errors);
    }
}
