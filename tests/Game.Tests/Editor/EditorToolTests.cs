/*
 * Checks what the editor's tools put on the board, by saving the level and comparing its tables. A
 * test picks a tool, clicks cells or presses goal and rule buttons, and Save returns the level,
 * whose tables the helper Rows turns into one short text. Most expectations therefore read as rows
 * of numbers that begin with column and row. Tools that need two clicks, such as the saw, keep the
 * first one until the second, so the order of the clicks matters.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Editor.Tests;

public class EditorToolTests
{
    private const int Crate = 101;
    private const int Safe = 110;

    private readonly Designer designer = new(new Driver());

    /// <summary>The rows of a table as text, without those of empty cells.</summary>
    private static string Rows(int[][]? rows) =>
        string.Join(" ", rows!.Where(row => row is not [_, _, 0, -1, -1]).Select(row => string.Join(",", row)));

    [Fact]
    public void Every_piece_of_the_palette_can_be_placed_saved_loaded_and_cleared()
    {
        foreach (var button in designer.Driver.Shown().OfType<PieceSelectButton>().Where(button => ToolIds.IsPiece(button.pieceID)))
        {
            // Two places are clicked for each tool. The curtain spans two corners, and its second
            // click is in column 5 because corners in the same column give no curtain.
            designer.Press(button).Click((2, 2), (button.pieceID == ToolIds.Curtain ? 5 : 2, 6));
            string saved = Json.Write(designer.Save());
            designer.Press("Load");
            Assert.StartsWith("Loaded", designer.Message);
            Assert.Equal(button.pieceID, designer.Board.slotGrid[2, 2].GetTopPiece()?.id);
            Assert.Equal(saved, Json.Write(designer.Save()));

            designer.Tool(ToolIds.Clear).Click((2, 2), (2, 6));
            // Searches the whole tree and not just the cells, so a piece or order number that has
            // lost its cell is found too.
            Assert.Empty(designer.Board.SelfAndDescendants().Where(node => node is Piece or PieceOrderDisplayer).ToArray());
        }
        Assert.Empty(designer.Driver.Errors);
    }

    [Fact]
    public void The_palette_can_draw_every_piece_of_the_shipped_levels()
    {
        var palette = Configs.Get<PieceEditorConfigSO>().pieceExtraInfos;
        var assets = designer.Driver.Stage.Platform.Assets;
        var levels = assets.List("levels").Select(file => Json.Read<GameLevel>(assets.ReadText($"levels/{file}.json")!));
        foreach (var piece in levels.SelectMany(level => new LevelLayout(level, Configs.Get<PieceConfigSO>()).Pieces))
        {
            var info = palette[piece.Kind.pieceId];
            // A saw has the hits of its log.
            bool hasHits = piece.Hits == piece.Kind.pieceInsArgs.pieceClearNum || piece.Kind.pieceId == ToolIds.Timbersaw;
            Assert.True(hasHits || info.clearNumChangeable, $"{info.title} with {piece.Hits} hits");
            Assert.True(info.colorChangeable || piece.Colors.SequenceEqual(info.defaultColor), $"the colour of {info.title}");
        }
    }

    [Theory]
    [InlineData("0")]
    [InlineData("-3")]
    [InlineData("12")]
    [InlineData("x")]
    public void A_text_that_is_no_size_removes_no_piece(string text)
    {
        // (8, 10) is the last cell of the board of 9 by 11, so any shrinking at all would remove
        // the crate.
        designer.Tool(Crate).Click((8, 10)).Type("Columns", text).Type("Rows", text);
        Assert.StartsWith($"Rows: \"{text}\" is not a whole number from 1 to 11", designer.Message);
        Assert.Equal("8,10,101,1,8,10", Rows(designer.Save().pieceInfo));
    }

    [Fact]
    public void A_large_piece_needs_room_and_leaves_all_its_cells_when_one_is_taken()
    {
        // The floor tool makes a hole at (1, 1). The safe covers 2 by 2 cells, so (0, 0) meets the
        // hole, (8, 3) would need column 9 and (3, 10) row 11. Only (3, 4) has room; its other
        // three cells point back to it with piece 0.
        designer.Tool(ToolIds.Floor).Click((1, 1)).Tool(Safe).Click((0, 0), (8, 3), (3, 10), (3, 4));
        Assert.Equal("3,4,110,4,3,4 3,5,0,3,4 4,4,0,3,4 4,5,0,3,4", Rows(designer.Save().pieceInfo));

        designer.Tool(Crate).Click((4, 5));
        Assert.Equal("4,5,101,1,4,5", Rows(designer.Save().pieceInfo));
    }

    /// <summary>
    /// A click 0.25 from the middle of a cell places a lone cup, one 0.35 away links it with the
    /// neighbour on that side. Near two edges at once nothing is placed, which shows as no row,
    /// since even a lone cup has one. At 8.35 there is no neighbour to link, and 8.55 is already
    /// past the last column.
    /// </summary>
    [Theory]
    [InlineData(2.25f, 2, "2,2,0,2,2,0,0")]
    [InlineData(2.35f, 2, "3,2,0,2,2,0,0 2,2,0,2,2,1,0")]
    [InlineData(2, 1.65f, "2,2,0,2,1,0,0 2,1,0,2,1,0,1")]
    [InlineData(2.35f, 1.65f, "")]
    [InlineData(8.35f, 2, "8,2,0,8,2,0,0")]
    [InlineData(8.55f, 2, "")]
    public void A_click_near_an_edge_links_two_cups(float x, float y, string links) =>
        Assert.Equal(links, Rows(designer.Tool(ToolIds.Cup).Click((x, y)).Save().pieceLinkInfo));

    /// <summary>Otherwise it cuts off the last row's positions, or leaves a gap.</summary>
    [Fact]
    public void The_frame_snaps_to_whole_pixels_together_with_the_cells()
    {
        var parts = designer.Board.SelfAndDescendants();
        Assert.Same(GridOf(parts.OfType<Floor>().First()), GridOf(parts.OfType<BoardFrame>().Single()));

        static Node? GridOf(Node? node) => node is null or { Tiling: not null } ? node : GridOf(node.Parent);
    }

    [Fact]
    public void A_saw_needs_a_line_of_active_cells()
    {
        designer.Tool(ToolIds.Floor).Click((1, 0)).Tool(Crate).Click((2, 5));
        // Read in pairs: (2, 3) and (4, 5) form no line, (0, 0) to (2, 0) crosses the hole at (1,
        // 0), and (6, 6) twice has no length. Only (2, 6) to (2, 4) gives a saw, and it replaces
        // the crate at (2, 5).
        designer.Tool(ToolIds.Timbersaw).Click((2, 3), (4, 5), (0, 0), (2, 0), (6, 6), (6, 6), (2, 6), (2, 4));
        var level = designer.Save();
        Assert.Equal("2,4,0,2,6 2,5,0,2,6 2,6,124,2,2,6", Rows(level.pieceInfo));
        Assert.Equal("2,6,0,2,4", Rows(level.pieceLinkInfo));
    }

    [Fact]
    public void Curtains_and_drills_collect_in_the_order_of_placing_until_the_order_tool_changes_it()
    {
        // A drill first points one row down, so (5, 5) links to (5, 4), while (5, 0) would point
        // off the board and gets none. The key R turns the tool, and the drill at (7, 7) links to
        // (8, 7).
        designer.Tool(ToolIds.Curtain).Click((1, 1), (1, 4), (3, 2), (1, 1)).Tool(ToolIds.Drill).Click((5, 0), (5, 5));
        designer.Driver.Press(Key.R);
        var level = designer.Click((7, 7)).Save();
        Assert.Equal("7,7,0,8,7 5,5,0,5,4 1,1,2,3,2", Rows(level.pieceLinkInfo));
        Assert.Equal("1,1,2,0 5,5,0,1 7,7,0,2", Rows(level.pieceOrderInfo));

        // (8, 7) belongs to the drill at (7, 7), which moves to the front. (2, 2) is inside the
        // curtain and removes it whole, and the two drills left are numbered 0 and 1 without a
        // gap.
        designer.Tool(ToolIds.Order).Click((8, 7)).Tool(ToolIds.Clear).Click((2, 2));
        Assert.Equal("7,7,0,0 5,5,0,1", Rows(designer.Save().pieceOrderInfo));
    }

    [Fact]
    public void The_right_button_drops_the_tool_and_its_first_click()
    {
        designer.Tool(ToolIds.Timbersaw).Click((2, 3));
        designer.Driver.Stage.Input.Send(new InputEvent(InputKind.Down, Button: 1));
        designer.Driver.Stage.Input.Send(new InputEvent(InputKind.Up, Button: 1));
        designer.Driver.Seconds(0.5f);
        Assert.Null(designer.Driver.Find<Piece>());
        // The click at (2, 4) has no tool, and the one at (2, 5) is again a first click. Had (2,
        // 3) been remembered, a saw would appear here.
        Assert.Equal("", Rows(designer.Click((2, 4)).Tool(ToolIds.Timbersaw).Click((2, 5)).Save().pieceInfo));
    }

    /// <summary>
    /// After the piece come its count, its cell and, for the drill, its colour. A crate's count
    /// stops at 4, a drill's 0 or x becomes 1, and the unknown colour 6 becomes 1.
    /// </summary>
    [Theory]
    [InlineData(Crate, "Count", "3", "101,3,1,1")]
    [InlineData(Crate, "Count", "9", "101,4,1,1")]
    [InlineData(ToolIds.Drill, "Count", "0", "131,1,1,1,1")]
    [InlineData(ToolIds.Drill, "Count", "x", "131,1,1,1,1")]
    [InlineData(ToolIds.Drill, "Colour", "5", "131,12,1,1,5")]
    [InlineData(ToolIds.Drill, "Colour", "6", "131,12,1,1,1")]
    public void Only_counts_and_colours_that_exist_are_written(int tool, string input, string text, string row) =>
        Assert.EndsWith(row, Rows(designer.Tool(tool).Type(input, text).Click((1, 1)).Save().pieceInfo));

    [Fact]
    public void Resizing_clears_what_falls_outside_but_an_unchanged_size_keeps_the_holes()
    {
        // The safe reaches from (3, 0) to (4, 1), so a board of 4 by 1 cuts it and it goes as a
        // whole.
        designer.Tool(Safe).Click((3, 0)).Tool(Crate).Click((0, 0)).Type("Columns", "4").Type("Rows", "1");
        var level = designer.Tool(ToolIds.Floor).Click((1, 0)).Type("Columns", "4").Save();
        Assert.Equal("0,0,1,0 1,0,0,0 2,0,1,0 3,0,1,0", Rows(level.slotInfo));
        Assert.Equal("0,0,101,1,0,0", Rows(level.pieceInfo));
    }

    [Fact]
    public void Goals_swap_keep_their_count_and_are_written_first()
    {
        designer.Tool(1).Press("Goal 2").Type("Count of goal 2", "7").Tool(Crate).Press("Goal 4");
        designer.Tool(ToolIds.Order).Press("Goal 1").Tool(ToolIds.Drill).Press("Goal 2");
        Assert.Equal("1,7 101,20 0,0 0,0", Rows(designer.Save().targetInfo));

        // The goals keep their places on screen, though the saved rows close the gaps. The crate
        // moves from goal 4 to goal 2 with its 20, and piece 1 goes to goal 4 with its 7. Piece 3
        // then takes over that 7.
        designer.Tool(Crate).Press("Goal 2").Tool(3).Press("Goal 4");
        Assert.Equal("101,20 3,7 0,0 0,0", Rows(designer.Save().targetInfo));

        designer.Tool(ToolIds.Clear).Press("Goal 2");
        Assert.Equal("3,7 0,0 0,0 0,0", Rows(designer.Save().targetInfo));
    }

    [Fact]
    public void Deleting_a_rule_renumbers_the_later_rules_and_their_markers()
    {
        designer.Press("Spawn rules", "Add", "Add").Type("Weight", "5");
        designer.Press("Rule 0").Click((0, 0), (3, 0)).Press("Rule 1").Click((1, 0)).Press("Rule 2").Click((2, 0));
        // After Delete, pressing a rule removes it and clicking a cell removes its marker. Rule 2
        // becomes rule 1, and the marker at (2, 0) follows. Its total is four weights of 100 and
        // one of 5, so 405.
        var level = designer.Press("Delete", "Rule 1").Click((3, 0)).Save();
        Assert.Equal("0,0,0 2,0,1", Rows(level.spawnerRuleAllocation));
        Assert.Equal([(0, 500), (1, 405)], level.spawnerRuleInfo!.Select(rule => (rule.index, rule.totalWeights)));

        // The first press deletes rule 0, and the rule of 405 moves up to 0. The second press
        // leaves it, as the last rule stays.
        level = designer.Press("Rule 0", "Rule 0").Save();
        Assert.Equal((0, 405), level.spawnerRuleInfo!.Select(rule => (rule.index, rule.totalWeights)).Single());
    }

    [Fact]
    public void A_rule_takes_falling_pieces_once_and_keeps_changed_counts()
    {
        designer.Press("Spawn rules", "Fill", "Fill 5", "Add piece").Tool(106).Type("Count", "2").Press("Rule piece").Type("Weight", "8");
        designer.Press("Add piece").Tool(1002).Press("Rule piece").Type("Weight", "3");
        // None of these three is added: the crate does not fall, and 2 and 106 are in the rule
        // already. The total stays at 500 + 8 + 3 = 511.
        designer.Press("Add piece").Tool(Crate).Press("Rule piece").Tool(2).Press("Rule piece").Tool(106).Press("Rule piece");
        var level = designer.Save();
        Assert.Equal(
            """{"index":0,"rule":[1,100,2,100,3,100,4,100,5,100,106,8,1002,3],"totalWeights":511,"""
                + """
                "customSpawnPieceInfo":[{"pieceID":106,"pieceClearNum":2,"pieceColor":[]}]}
                """,
            Json.Write(level.spawnerRuleInfo!.Single())
        );
        Assert.Equal((0, 0), (level.fillType, level.emptyFillRule![^1]));
        Assert.Equal(Json.Write(level), Json.Write(designer.Press("Load").Save()));

        level = designer.Tool(ToolIds.Clear).Press("Rule piece").Save();
        Assert.Equal([106, 8], level.spawnerRuleInfo![0].rule[10..]);
    }
}
