/*
 * Checks the level drawings and their rules on two sets of files: the real assets, and a temporary
 * copy of the game that gets the config files but no levels. The constructor builds that copy,
 * Draw or a direct file write puts levels into it, and CopiedAssets opens it for a LevelFolder,
 * which LevelRules then judges. A level must be on disk before the LevelFolder that should list it
 * is made. xUnit makes a new instance of the class for each test, so tests share no copy, and
 * Dispose removes it.
 */
using Gemvault.Foundation;
using Gemvault.LevelDrawing;
using Gemvault.Obstacles;

namespace Gemvault.Board.Tests;

public sealed class LevelRulesTests : IDisposable
{
    /// <summary>
    /// Semicolons stand for line breaks, which Draw puts in. The cases of A_broken_rule_is_named
    /// find their fragments here by exact text: if one is no longer contained, Replace changes
    /// nothing and the case draws the unbroken level.
    /// </summary>
    private const string Sound = "// An idea.;moves 20;goals crate;c = crate;pieces;#...;c...;....";

    private readonly Assets assets = Assets.Open();

    /// <summary>A copy of the game that has no levels yet.</summary>
    private readonly DirectoryInfo copy = Directory.CreateTempSubdirectory("game");

    /// <summary>
    /// Both level folders are made here although they stay empty, because writing a file into a
    /// missing folder throws.
    /// </summary>
    public LevelRulesTests()
    {
        copy.CreateSubdirectory("tools/levels");
        copy.CreateSubdirectory("assets/levels");
        string config = copy.CreateSubdirectory("assets/config").FullName;
        foreach (string file in Directory.GetFiles(assets.PathOf("config"), "*.json"))
            File.Copy(file, Path.Combine(config, Path.GetFileName(file)));
    }

    private Assets CopiedAssets => new(Path.Combine(copy.FullName, "assets"));

    /// <summary>
    /// The true deletes the contents too; without it, deleting a folder that is not empty throws.
    /// </summary>
    public void Dispose() => copy.Delete(true);

    [Fact]
    public void The_drawn_levels_keep_the_rules()
    {
        var folder = new LevelFolder(assets);
        var rules = new LevelRules(folder);
        Assert.All(folder.Numbers, number => Assert.Empty(rules.ProblemsOf(number)));
        Assert.Empty(rules.ProblemsOfKinds());
    }

    /// <summary>
    /// Where the second value is empty, Sound is drawn unchanged and the number alone breaks the
    /// rule. The level 26 case that names level 60 draws that level turned by half: ##.. c... ....
    /// becomes .... ...c ..## and still counts as the same board. The case of level 61 keeps only
    /// the outline of level 60 and moves the crate, which is already too much for direct
    /// neighbours.
    /// </summary>
    [Theory]
    [InlineData(7, "", "", "crate is not introduced before level 8")]
    [InlineData(11, "", "", "it introduces grass, but has none")]
    [InlineData(25, "", "", "its type does not fit")]
    [InlineData(26, "moves 20", "moves 41", "its moves must lie")]
    [InlineData(26, "// An idea.;", "", "must be a comment")]
    [InlineData(26, "pieces;#...", "v = vase;b = ball;r = redcrate;L = lawn;pieces;vbLL;r.LL", "more than 4 kinds")]
    [InlineData(26, "#...;c...;....", "....;...c;..##", "outline and obstacles of level 60")]
    [InlineData(61, "#...;c...", "##..;.c..", "outline of the level before")]
    [InlineData(
        201,
        "crate;c = crate;pieces;#...",
        "purple 9;colours red blue green;c = hat;d = drill 6 purple left;pieces;#.dd",
        "not both"
    )]
    public void A_broken_rule_is_named(int number, string old, string changed, string problem)
    {
        // Level 60 is drawn in all cases, as the board that two of them are compared with. Its
        // first row differs from that of Sound, so that the other cases do not break a second rule
        // by resembling it.
        Draw(60, Sound.Replace("#...", "##.."));
        // The empty text is handled apart because string.Replace throws on an empty search text.
        Draw(number, old == "" ? Sound : Sound.Replace(old, changed));
        var rules = new LevelRules(new LevelFolder(CopiedAssets));
        // Assert.Single also demands that nothing else is wrong, so a new case must break exactly
        // one rule.
        Assert.Contains(problem, Assert.Single(rules.ProblemsOf(number)));
    }

    [Fact]
    public void A_level_that_only_looks_wrong_can_be_played()
    {
        var pieces = new LevelFolder(assets).Pieces;
        GameLevel[] shipped = [.. assets.List("levels").Select(file => Json.Read<GameLevel>(assets.ReadText($"levels/{file}.json")!))];
        Assert.All(shipped, file => Assert.Empty(LevelRules.ProblemsOfLooks(new(file, pieces))));

        // Finds a row with 6 values before those of the box and copies the first of these over the
        // last, which gives both fuses one colour. ProblemsOfLooks must complain, while
        // EnsurePlayable must accept the same level; an exception from it would fail the test.
        var level = shipped.Single(file => file.level == 212);
        int[] box = level.pieceInfo!.First(row => row.Length == 6 + BombBox.Capacity);
        box[^1] = box[6];
        Assert.Contains("one colour for both fuses", Assert.Single(LevelRules.ProblemsOfLooks(new(level, pieces))));
        LevelValidator.EnsurePlayable(level, pieces);
    }

    /// <summary>The level editor makes such files.</summary>
    [Fact]
    public void A_level_file_without_a_drawing_is_taken_as_it_is()
    {
        // The level goes straight into assets/levels, with no drawing in tools/levels, and must
        // still be listed and built unchanged.
        var level = GameLevel.Plain(61);
        string file = CopiedAssets.PathOf("levels/u_level61.json");
        File.WriteAllText(file, Json.Write(level));
        var folder = new LevelFolder(CopiedAssets);

        Assert.Equal([61], folder.Numbers);
        Assert.Equal(Json.Write(level), Json.Write(folder.Build(61)!));
        Assert.Empty(new LevelRules(folder).ProblemsOf(61));
        // The assignment inside the call also changes the level at hand, so the next line can
        // compare the rewritten file with it. TrimEnd leaves white space at the end of the file
        // out of the comparison.
        folder.SetMoves(61, level.steps = 33);
        Assert.Equal(Json.Write(level), File.ReadAllText(file).TrimEnd());

        // Only the name changes: the file is now called 62, but its content still says 61, and
        // Read must refuse the mismatch.
        File.Move(file, CopiedAssets.PathOf("levels/u_level62.json"));
        Assert.Contains("saved as level 61", Assert.Throws<DrawingException>(() => folder.Read(62)).Message);
    }

    [Fact]
    public void Only_level_files_with_a_wrong_number_are_refused_by_their_names()
    {
        // macOS puts such a file into every folder that it shows.
        File.WriteAllText(CopiedAssets.PathOf("levels/.DS_Store"), "");
        Assert.Empty(new LevelFolder(CopiedAssets).Numbers);
        // The leading zero makes the name wrong, and the constructor of LevelFolder already
        // throws.
        File.WriteAllText(CopiedAssets.PathOf("levels/u_level061.json"), "");
        Assert.Contains("u_level061", Assert.Throws<InvalidDataException>(() => new LevelFolder(CopiedAssets)).Message);
    }

    [Fact]
    public void The_levels_after_the_last_repeat_the_later_ones_by_type_without_tutorials()
    {
        var plan = new LevelPlan(assets);
        int last = LevelPlan.LastLevel;
        var order = new LevelOrder([.. Enumerable.Range(1, last)], plan);
        // Each unit covers its start to its end level, both included, and adds its delta to get
        // the file to play: a unit from 5 to 7 with delta -3 would play 2 to 4. ToDictionary
        // throws when two units cover the same level.
        var files = (
            from unit in Json.Read<LevelReorderConfigSO>(order.ToReorderConfig()).ReorderInfo
            from level in Enumerable.Range(unit.startLevel, unit.endLevel - unit.startLevel + 1)
            select (level, level + unit.levelDelta)
        ).ToDictionary();

        // Together the units must cover each level after the last drawn one up to 2500, in order
        // and without a gap.
        Assert.Equal(Enumerable.Range(last + 1, 2500 - last), files.Keys);
        int first = files.Values.Min();
        Assert.InRange(first, 71, 71 + LevelPlan.TypeInterval);
        // From the lowest repeated level on, each one without a tutorial is used at least once,
        // and none with a tutorial.
        Assert.Equal(Enumerable.Range(first, last - first + 1).Where(level => !plan.HasTutorial(level)), files.Values.Distinct().Order());
        Assert.All(files, level => Assert.Equal(LevelPlan.TypeOf(level.Key), LevelPlan.TypeOf(level.Value)));
        // Chunk cuts the sequence into separate blocks of 20, and within a block no file may come
        // twice.
        Assert.All(files.Values.Chunk(20), neighbours => Assert.Distinct(neighbours));
    }

    /// <summary>An order that was written before a level was drawn hides that level behind another board.</summary>
    [Fact]
    public void The_shipped_order_and_league_lists_are_written_for_all_levels()
    {
        // The whole texts are compared, apart from line endings, so a change to the plan or to
        // what LevelOrder writes means that both shipped files must be written again.
        var order = new LevelOrder([.. Enumerable.Range(1, LevelPlan.LastLevel)], new LevelPlan(assets));
        Assert.Equal(order.ToReorderConfig(), assets.ReadText("config/LevelReorderConfigSO.json"), ignoreLineEndingDifferences: true);
        Assert.Equal(
            order.ToChampionsConfig(),
            assets.ReadText("config/ChampionsLeagueLevelListSO.json"),
            ignoreLineEndingDifferences: true
        );
    }

    private void Draw(int number, string lines) =>
        File.WriteAllText(Path.Combine(copy.FullName, "tools/levels", $"{number}.txt"), lines.Replace(';', '\n'));
}
