/*
 * Works the level editor as a user would, through a Designer that types, presses and clicks in
 * chains. The order within a chain matters, because each click uses the tool and the values chosen
 * before it. Board and SpawnRules start from the level that Draw builds, Inputs loads one, and
 * Pieces fills a board from the palette.
 */
using Gemvault.Editor;

namespace Gemvault.Gallery.Shows;

/// <summary>The level editor's screen.</summary>
public static class LevelEditor
{
    /// <summary>A saved level, and a drill at the mouse.</summary>
    public static void Board(Driver driver)
    {
        var designer = Draw(driver);
        designer.Save();
        // Only points and doesn't click, so the drill stays at the mouse and isn't part of the
        // level just saved.
        designer.Press("Bottom").Tool(ToolIds.Drill).PointAt(6, 3);
    }

    public static void SpawnRules(Driver driver) => Draw(driver).Press("Spawn rules", "Rule 1").PointAt(6, 1);

    /// <summary>The list of types, a piece with many colours, and a message.</summary>
    public static void Inputs(Driver driver)
    {
        var designer = new Designer(driver).Load(3).Tool(117).Press("Add colour", "Normal").PointAt(1, 1);
        // This load, with a number far above the other levels used here, comes last so that its
        // message is still on the screen.
        designer.Board.LoadLevelFromFile(99_999);
    }

    /// <summary>Every piece of the palette that one click places.</summary>
    public static void Pieces(Driver driver)
    {
        var designer = new Designer(driver);
        foreach (var button in driver.Shown().OfType<PieceSelectButton>().Where(button => ToolIds.IsPiece(button.pieceID)))
        {
            designer.Press(button);
            // Read after the press, since it belongs to the tool that the press has just chosen.
            var reach = designer.Editor.ToolPiece.Reach;
            // Finds the first place where the whole piece fits: each cell from the root to root
            // plus reach must be active and have no piece on top. Pieces placed earlier in the
            // loop thus push later ones on. First throws if no such place is left.
            var cell = designer.Board.slotGrid.Positions.First(root =>
                Gemvault
                    .Board.GridMath.CellsBetween(root, root + reach)
                    .All(at => designer.Board.SlotActive(at) && designer.Board.slotGrid[at].GetTopPiece() is null)
            );
            // These three are chosen in the loop but get no click there.
            if (button.pieceID is not (ToolIds.Timbersaw or ToolIds.Curtain or ToolIds.Drill))
                designer.Click((cell.X, cell.Y));
        }
        // A curtain takes two clicks, one for each end, as in Draw. Here the second is only
        // pointed at, so the curtain is still being drawn.
        designer.Tool(ToolIds.Curtain).Click((1, 9)).PointAt(4, 10);
    }

    private static Designer Draw(Driver driver)
    {
        var designer = new Designer(driver).TypeLevel("152").Press("Normal", "Hard");
        designer.Tool(ToolIds.Floor).Click((0, 0), (8, 0), (4, 7), (8, 10));
        designer.Tool(1).Click((2, 2), (4, 2)).Tool(3).Click((3, 2)).Tool(1002).Click((4, 4));
        // The count is typed between two groups of clicks, so it applies to the outer four pieces
        // and not to the inner four placed before it.
        designer.Tool(101).Click((2, 7), (3, 7), (5, 7), (6, 7)).Type("Count", "3").Click((0, 7), (1, 7), (7, 7), (8, 7)).Press("Goal 1");
        designer.Tool(117).Click((7, 4)).Press("Goal 2");
        designer.Tool(104).Click((0, 5), (1, 5), (0, 6), (1, 6));
        // Halves mean a point between two cells: 7.5, 8 lies between columns 7 and 8.
        designer.Tool(ToolIds.Cup).Click((7.5f, 8), (8, 8.5f)).Press("Goal 3");
        designer.Tool(ToolIds.IceWall).Click((0.5f, 8), (0.5f, 9), (0, 8.5f), (1, 8.5f));
        designer.Tool(ToolIds.Timbersaw).Click((0, 10), (2, 10));
        designer.Tool(ToolIds.Drill).Type("Colour", "3");
        // The key goes to the tool in hand, so it is pressed after the drill is chosen and before
        // the click that places it.
        driver.Press(Key.R);
        designer.Click((0, 3)).Tool(ToolIds.Curtain).Type("Colour", "4").Click((3, 9), (5, 10));
        designer.Type("Count of goal 1", "8").Type("Count of goal 2", "8").Type("Count of goal 3", "3");
        designer.Press("Spawn rules", "Rule 0").Click((1, 0), (2, 0), (6, 0), (7, 0)).Press("Add").Type("Weight", "0");
        // Adds three more pieces to the same rule, each with a weight of 8, so they are equally
        // likely among themselves.
        foreach (int piece in new[] { 105, 106, 1002 })
            designer.Press("Add piece").Tool(piece).Press("Rule piece").Type("Weight", "8");
        designer.Press("Rule 1").Click((3, 0), (4, 0), (5, 0)).Press("Add", "Rule 2").Click((0, 1), (8, 1));
        return designer.Press("Fill 5", "Spawn rules");
    }
}
