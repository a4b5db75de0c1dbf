/*
 * Checks what the level editor does with files and unsaved work: which levels it writes, which it
 * refuses, and when it warns before changes are lost. A Designer works the editor through a Driver
 * whose data folder is a FailingFolder in memory, so a test can read back what was saved or make
 * the write of level 1 fail. The usual path is to change the board, save or load, then compare the
 * message and the JSON. xUnit builds the class anew for each test case, so cases share neither
 * folder nor board.
 */
using System.Text.RegularExpressions;
using Gemvault.Board;

namespace Gemvault.Editor.Tests;

public class EditorFileTests
{
    private static readonly int[] WrongNumbers = [-7, -1, 0, 1, 2, 6, 8, 12, 104, 131, 999];

    private readonly FailingFolder folder = new();
    private readonly Designer designer;

    public EditorFileTests() => designer = new(new Driver(data: folder));

    [Fact]
    [Trait("Speed", "Slow")]
    public void Every_shipped_level_is_the_same_after_loading_and_saving()
    {
        var assets = designer.Driver.Stage.Platform.Assets;
        string[] files = Directory.GetFiles(assets.PathOf("levels"), "u_level*.json");
        Assert.NotEmpty(files);
        foreach (string file in files)
        {
            string name = Path.GetFileName(file);
            // Cuts the number out of the name: "u_level12" without its first 7 characters is "12".
            // Both LoadLevel and SaveLevel then work on that number.
            designer.Board.levelInput.Text = Path.GetFileNameWithoutExtension(file)["u_level".Length..];
            designer.Editor.LoadLevel();
            designer.Editor.SaveLevel();
            designer.Driver.Step();
            Assert.Equal($"Saved {name}.", designer.Message);
            Assert.Equal(name + Normalized(File.ReadAllText(file)), name + Normalized(folder.Read(name)!));
        }
        Assert.Empty(designer.Driver.Errors);
    }

    [Fact]
    public void An_unfinished_level_is_saved_with_a_warning_and_loads_again()
    {
        designer.Type("Move count", "0").Press("Normal", "Reward").Tool(117).Press("Remove colour").Click((3, 4));
        var level = designer.Save();
        Assert.StartsWith("Saved u_level1.json, but it can't be played yet.", designer.Message);
        Assert.Equal((GameLevel.Reward, 99, true), (level.levelType, level.slotInfo!.Length, level.newVersionEditor));

        // Level 2 replaces the board in between, so the level compared below has come back from
        // its saved file.
        designer.Load(2).Load(1);

        Assert.Contains("Reward", designer.Driver.Texts);
        Assert.Equal(Json.Write(level), Json.Write(designer.Save()));
    }

    [Fact]
    public void A_new_level_says_what_it_still_needs()
    {
        // The message names the missing spawn rule alone, although a goal is missing too. Each
        // step then removes one reason, until the board is shrunk to 2 by 2 and only the lack of a
        // first move is left to report.
        Assert.EndsWith("it can't be played yet. No cell has a spawn rule.", designer.Press("Save").Message);
        designer.Press("Spawn rules", "Rule 0").Click((0, 0)).Press("Save");
        Assert.EndsWith("there is no goal", designer.Message);
        designer.Tool(1).Press("Goal 1", "Save");
        Assert.Equal("Saved u_level1.json.", designer.Message);
        designer.Type("Columns", "2").Type("Rows", "2").Press("Save");
        Assert.Contains("No first move is possible", designer.Message);
    }

    /// <summary>
    /// Each row spoils one fragment of a plain level 2. If the fragment did not occur, Replace
    /// would change nothing and the check of the reason would fail. Piece 110, for example, covers
    /// two columns, so at column 8 it reaches column 9, while a board of 9 columns ends at 8.
    /// </summary>
    [Theory]
    [InlineData("{\"level\":", "{\"level\":]", "no level file")]
    [InlineData("slotInfo", "other", "Game level config is invalid")]
    [InlineData("\"xMax\":9", "\"xMax\":10", "larger than 9 by 11")]
    [InlineData("[0,0,0,-1,-1]", "[0,0,777,1,0,0]", "Unregistered Piece")]
    [InlineData("\"pieceInfo\":[", "\"pieceInfo\":[[8,8,110,1,8,8],", "off the board")]
    [InlineData("\"pieceInfo\":[", "\"pieceInfo\":[[1,1,131,5,1,1,1],", "link row")]
    [InlineData("\"pieceOrderInfo\":null", "\"pieceOrderInfo\":[[1,1,0,0]]", "order row")]
    public void A_bad_file_is_refused_with_its_reason_and_the_board_stays(string good, string bad, string reason)
    {
        folder.Write("u_level2.json", Json.Write(GameLevel.Plain(2)).Replace(good, bad));
        string before = Json.Write(designer.Tool(101).Click((2, 2)).Save());

        designer.Load(2);

        Assert.Contains(reason, designer.Message);
        // The level number is still 2 from the refused load, so 1 is typed again to make the two
        // saves comparable.
        Assert.Equal(before, Json.Write(designer.TypeLevel("1").Save()));
    }

    [Fact]
    [Trait("Speed", "Slow")]
    public void A_file_with_any_wrong_number_is_shown_or_refused_but_never_half_loaded()
    {
        var assets = designer.Driver.Stage.Platform.Assets;
        // GetFiles promises no order, and the seeded random numbers pick the same files in each
        // run only from a sorted list.
        string[] files = [.. Directory.GetFiles(assets.PathOf("levels"), "u_level*.json").Order(StringComparer.Ordinal)];
        var random = new RandomSource(1);
        // The board is carried from round to round: a file that is accepted becomes the state
        // which the next refused one must leave alone.
        for (int i = 0; i < 400; i++)
        {
            string text = Json.Write(Json.Read<GameLevel>(File.ReadAllText(random.Pick(files))));
            // Each member is as likely as any other, however long it is.
            var member = random.Pick(Regex.Matches(text, @"""\w+"":[^""]*\d").ToArray());
            var number = random.Pick(Regex.Matches(member.Value, @"-?\d+").ToArray());
            // The number's index counts from the start of its member, the member's from the start
            // of the text. A member at 20 with its number at 7 puts the digits at 27.
            int at = member.Index + number.Index;
            folder.Write("u_level2.json", text.Remove(at, number.Length).Insert(at, $"{random.Pick(WrongNumbers)}"));
            string before = SavedText();

            designer.Board.LoadLevelFromFile(2);

            bool isRefused = designer.Message!.Contains("was not loaded");
            // Fails only if the file was refused and the board has changed all the same; an
            // accepted file may change it. The member is given as the message to identify the
            // round.
            Assert.True(SavedText() == before || !isRefused, member.Value);
        }
        Assert.Empty(designer.Driver.Errors);

        string SavedText()
        {
            designer.Editor.SaveLevel();
            designer.Driver.Step();
            return folder.Read("u_level1.json")!;
        }
    }

    [Fact]
    public void Nothing_moves_while_the_designer_does_nothing()
    {
        foreach (var button in designer.Driver.Shown().OfType<PieceSelectButton>().Where(button => ToolIds.IsPiece(button.pieceID)))
        {
            designer.Press(button).Click((1, 1)).PointAt(5, 5).Driver.Seconds(0.5f);
            string[] before = Poses();
            designer.Driver.Seconds(0.7f);
            Assert.Equal(before, Poses());
        }

        string[] Poses() =>
            [.. designer.Driver.Shown().OfType<Sprite>().Select(sprite => $"{sprite.Picture} {sprite.Alpha} {sprite.World}")];
    }

    [Fact]
    public void Unsaved_changes_are_lost_only_at_the_second_try()
    {
        designer.Tool(101).Click((2, 2)).Load(2);
        Assert.Equal("Your changes are not saved. Press Load again to drop them.", designer.Message);
        Assert.Equal(101, designer.Board.slotGrid[2, 2].nextPiece?.id);

        Assert.StartsWith("Loaded u_level2.json", designer.Press("Load").Message);
        Assert.StartsWith("Loaded u_level3.json", designer.Load(3).Message);

        designer.Click((2, 2));
        // MayLeave remembers that it has warned: the first call answers false, the same call again
        // answers true. The order of the two calls is therefore part of the test.
        Assert.Equal([false, true], [designer.Board.MayLeave("Close the window"), designer.Board.MayLeave("Close the window")]);
        designer.Tool(102).Click((2, 2)).Press("Save");
        Assert.True(designer.Board.MayLeave("Close the window"));
    }

    [Fact]
    public void A_change_that_was_dropped_and_made_again_is_warned_of_again()
    {
        designer.Load(2).Tool(101).Click((2, 2)).Press("Load", "Load").Click((2, 2)).Press("Load");
        Assert.StartsWith("Your changes are not saved.", designer.Message);
    }

    [Fact]
    public void After_a_failed_save_the_changes_are_warned_of_again()
    {
        folder.Error = "The disk is full.";
        // The first Load warns, the save fails, and the second Load must warn again: a failed save
        // takes back the consent which a repeated press would otherwise give.
        designer.Load(1).Tool(101).Click((2, 2)).Press("Load", "Save", "Load");
        Assert.StartsWith("Your changes are not saved.", designer.Message);
    }

    [Fact]
    public void A_level_that_could_not_be_written_stays_unsaved_when_it_is_loaded_again()
    {
        folder.Error = "The disk is full.";
        // Save fails, the first Load warns, the second goes through. The folder has kept the text
        // in memory, so the level that is loaded is one that was never really written, and leaving
        // must still warn.
        designer.Load(1).Tool(101).Click((2, 2)).Press("Save", "Load", "Load");
        Assert.StartsWith("Loaded", designer.Message);
        Assert.Equal([false, true], [designer.Board.MayLeave("Close the window"), designer.Board.MayLeave("Close the window")]);
    }

    [Theory]
    [InlineData("Move count")]
    [InlineData("Count of goal 1")]
    [InlineData("Weight")]
    public void Closing_the_window_warns_of_a_number_that_is_still_being_typed(string input)
    {
        designer.Load(5).Press("Spawn rules").Write(designer.Driver.Find(input)!, "33").Driver.Step();
        Assert.Equal([false, true], [designer.Board.MayLeave("Close the window"), designer.Board.MayLeave("Close the window")]);
    }

    [Theory]
    [InlineData("99999", "there is no u_level99999.json")]
    [InlineData("x", "not a level number")]
    public void A_number_without_a_level_loads_nothing(string number, string reason)
    {
        // The board has unsaved changes, yet the message gives the reason and not the warning
        // about them. The crate must stay although nothing asked about it.
        designer.Tool(101).Click((2, 2)).TypeLevel(number).Press("Load");
        Assert.Contains(reason, designer.Message);
        Assert.Equal(101, designer.Board.slotGrid[2, 2].nextPiece?.id);
    }

    [Theory]
    [InlineData("Number of the level", "6o")]
    [InlineData("Move count", "3o")]
    [InlineData("Count of goal 1", "2o")]
    [InlineData("Weight", "5o")]
    public void A_level_is_not_saved_with_a_text_that_is_no_number(string input, string text)
    {
        designer.Load(5).Press("Spawn rules").Write(designer.Driver.Find(input)!, text).Press("Save");
        Assert.StartsWith($"The level is NOT saved. {input}: \"{text}\" is not a whole number", designer.Message);
        Assert.False(folder.Exists("u_level5.json"));
    }

    [Fact]
    public void After_a_correction_even_the_shortest_click_saves()
    {
        designer.Press("Spawn rules").Type("Weight", "5o");
        Assert.StartsWith("Weight: \"5o\" is not a whole number", designer.Message);
        var save = designer.Driver.Find("Save")!.WorldPosition;
        // Down and up arrive before the next step, so the whole click falls into one step. Unlike
        // in the test above, Type has already had the wrong weight reported, and it no longer
        // stands in the way of the save.
        designer.Driver.Stage.Input.Send(new(InputKind.Down, save));
        designer.Driver.Stage.Input.Send(new(InputKind.Up, save));
        designer.Driver.Step();
        Assert.StartsWith("Saved u_level1.json", designer.Message);
    }

    [Fact]
    public void A_failed_write_is_reported_and_a_later_save_has_the_work()
    {
        folder.Error = "The disk is full.";
        designer.Tool(101).Click((0, 0)).Press("Save");
        Assert.Equal("The level is NOT saved. The disk is full.", designer.Message);
        Assert.StartsWith("Saved u_level2.json", designer.TypeLevel("2").Press("Save").Message);

        folder.Error = null;
        designer.TypeLevel("1");

        Assert.Equal([0, 0, 101, 1, 0, 0], designer.Save().pieceInfo![0]);
        Assert.Equal(1, designer.Driver.Find<PieceSelectButton>("Tool 101")!.pieceCount);
    }

    [Fact]
    public void The_arrow_keys_change_the_level_number_without_loading()
    {
        designer.Driver.Press(Key.Right);
        designer.Driver.Press(Key.Right);
        designer.Driver.Press(Key.Left);
        Assert.Equal((2, 11), (designer.Board.levelInput.Number, designer.Board.boardY));
    }

    /// <summary>The order of the link rows does not matter, nor which tile of a group is its core.</summary>
    private static string Normalized(string file)
    {
        var level = Json.Read<GameLevel>(file);
        level.pieceLinkInfo = [.. (level.pieceLinkInfo ?? []).OrderBy(row => (row[0], row[1], row[2]))];
        // A row of 7 numbers is a tile that names the core of its group in [3] and [4]. The first
        // tile of the sorted group becomes the core: rows at (2, 2) and (3, 2) with core (3, 2)
        // both get (2, 2). ToLookup has read the keys before the loop rewrites them.
        foreach (var group in level.pieceLinkInfo.Where(row => row.Length == 7).ToLookup(row => (row[3], row[4])))
        foreach (int[] tile in group)
            group.First()[..2].CopyTo(tile, 3);
        return Json.Write(level);
    }

    /// <summary>While it has an error, the file of level 1 can't be written, and is read from memory as in the real folder.</summary>
    private sealed class FailingFolder : IDataFolder
    {
        private readonly MemoryFolder files = new();

        public string? Error { get; set; }

        public string? ErrorOf(string name) => name == "u_level1.json" ? Error : null;

        public bool Exists(string name) => files.Exists(name);

        public string? Read(string name) => files.Read(name);

        public void Delete(string name) => files.Delete(name);

        public void Flush() { }

        /// <summary>
        /// Stores the text even while Error is set; the failure is told by ErrorOf alone.
        /// </summary>
        public void Write(string name, string text) => files.Write(name, text);
    }
}
