/*
 * Edits one spawn rule as a row, with five fixed colour entries on the first line and the added
 * entries wrapped below. Added entries are held both in customRuleList, which gives the save
 * order, and in line2, which gives their places on screen, so the two lists must hold the same
 * units. A click on an added entry asks SetPieceCheck whether it may take the selected piece.
 * Adding, deleting and swapping end in UpdateDisplay, which places the entries and sets the row's
 * height. LoadRule fills a new row from saved pairs of id and weight, and SaveRule writes such
 * pairs back.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>The row of one spawn rule: the weights of the five colours, and below them the entries for other pieces.</summary>
public sealed class EditorSpawnRule : SimpleButton, IStep
{
    private const int DefaultWeight = 100;
    private const int EntriesPerLine = 5;
    private const float LineHeight = 76;
    private const float FirstEntryX = 91;
    private const float EntryPitch = 170;

    private readonly SpawnMarker ruleIDText = new(0);
    private readonly Sprite selection = Outline(RuleColor);
    private readonly EditorButton addButton;
    private readonly EditorSpawnRuleUnit[] basicPieceRule;

    /// <summary>The other entries, in the order in which they are saved.</summary>
    private readonly List<EditorSpawnRuleUnit> customRuleList = [];

    /// <summary>The same entries, in the order in which they are shown.</summary>
    private readonly List<EditorSpawnRuleUnit> line2 = [];

    public EditorSpawnRule(EditorSpawnRuleManager belongTo)
    {
        SimpleZoomIn = false;
        clickEvent = () => belongTo.TrySelectRule(this);
        selection.IsActive = false;
        addButton = new EditorButton("Add piece", () => AddRuleUnit(), Icon("plus")) { Color = PaletteColor };
        basicPieceRule = [.. Constants.BasicPieceIds.Select(id => new EditorSpawnRuleUnit(this, id))];
        foreach (var (index, unit) in basicPieceRule.Index())
        {
            unit.SetWeight(DefaultWeight);
            PlaceEntry(unit, index, line: 0);
        }
        Children.Add([Background(RowColor), selection, ruleIDText.CenterAt(41, LineHeight / 2), addButton, .. basicPieceRule]);
        UpdateDisplay();
    }

    public int spawnRuleID { get; private set; }

    /// <summary>
    /// Compared on each step, so the outline follows the editor's selection without being told of a
    /// change. With no rule selected the current id is null and matches no row.
    /// </summary>
    public void Step() => selection.IsActive = LevelEditorManager.instance.currentSpawnRuleID == spawnRuleID;

    public void SetRuleID(int id)
    {
        spawnRuleID = id;
        ruleIDText.SetNum(id);
        ruleIDText.Name = $"Rule {id}";
    }

    /// <summary>Whether an entry may take a tool's piece. The clear tool deletes it, and a piece of another entry swaps the two.</summary>
    public bool SetPieceCheck(int pieceID, EditorSpawnRuleUnit unit)
    {
        // The method runs on after the deletion: the clear id, -1, also meets the next condition,
        // so the caller gets false and puts no piece into the deleted entry.
        if (pieceID == ToolIds.Clear)
            DeleteRuleUnit(unit);
        // Colours have their fixed entries, so an added entry must not take one as well.
        if (pieceID <= Constants.PiecePurpleId)
            return false;
        // A piece may stand in only one added entry, because LoadRule finds the entry for custom
        // settings by its piece id.
        int other = line2.FindIndex(entry => entry.PieceID == pieceID);
        if (unit.PieceID == pieceID || other < 0)
            return true;
        // Only the shown order changes. customRuleList is left alone, so a swap does not alter the
        // saved order.
        int own = line2.IndexOf(unit);
        (line2[own], line2[other]) = (line2[other], line2[own]);
        UpdateDisplay();
        return false;
    }

    /// <summary>
    /// Expects a row without added entries, since it appends new ones and removes none.
    /// </summary>
    public void LoadRule(SpawnerRule info)
    {
        spawnRuleID = info.index;
        // A colour that the saved rule does not list must end at 0, not at the 100 set by the
        // constructor.
        foreach (var unit in basicPieceRule)
            unit.SetWeight(0);
        // The rule is a flat list of id and weight: [1, 60, 12, 5] gives the first colour 60 and
        // adds an entry for piece 12 with weight 5. Pairs with an id of 0 or less and a last
        // number without a partner are dropped.
        foreach (int[] pair in info.rule.Chunk(2).Where(pair => pair is [> 0, _]))
        {
            var unit = pair[0] <= Constants.PiecePurpleId ? basicPieceRule[pair[0] - 1] : AddRuleUnit();
            unit.SetPieceID(pair[0]);
            unit.SetWeight(pair[1]);
        }
        // Has to follow the loop above, because SetPieceID resets the override that SetCustomInfo
        // sets. Settings for a piece without an added entry are skipped.
        foreach (var custom in info.customSpawnPieceInfo?.OfType<CustomSpawnPieceInfo>() ?? [])
            customRuleList.Find(unit => unit.PieceID == custom.pieceID)?.SetCustomInfo(custom.pieceClearNum, custom.pieceColor);
    }

    /// <summary>An entry that has no piece yet is left out.</summary>
    public SpawnerRule SaveRule()
    {
        var units = basicPieceRule.Concat(customRuleList).Where(unit => unit.PieceID != EditorSpawnRuleUnit.NoPiece);
        // Entries with weight 0 are written too, so an added piece keeps its entry after a reload.
        return new SpawnerRule(spawnRuleID, [.. units.SelectMany(unit => new[] { unit.PieceID, unit.PieceWeight })])
        {
            customSpawnPieceInfo = [.. customRuleList.Where(unit => unit.PieceConfigOverride).Select(CustomInfoOf)],
        };
    }

    protected override Node HoverTarget(Vector2 position) => ruleIDText;

    private EditorSpawnRuleUnit AddRuleUnit()
    {
        var unit = new EditorSpawnRuleUnit(this);
        customRuleList.Add(unit);
        line2.Add(unit);
        Children.Add(unit);
        UpdateDisplay();
        return unit;
    }

    private void DeleteRuleUnit(EditorSpawnRuleUnit unit)
    {
        customRuleList.Remove(unit);
        line2.Remove(unit);
        unit.Destroy();
        UpdateDisplay();
    }

    /// <summary>Wraps the other entries into lines. The add button follows the last entry of the row.</summary>
    private void UpdateDisplay()
    {
        foreach (var (index, unit) in line2.Index())
            PlaceEntry(unit, index % EntriesPerLine, 1 + index / EntriesPerLine);
        int last = basicPieceRule.Length + line2.Count - 1;
        int lastLine = last / EntriesPerLine;
        addButton.At(FirstEntryX + (last % EntriesPerLine + 1) * EntryPitch, lastLine * LineHeight + 10, 56, 56);
        Size = new(1026, (lastLine + 1) * LineHeight);
    }

    private static CustomSpawnPieceInfo CustomInfoOf(EditorSpawnRuleUnit unit) =>
        new()
        {
            pieceID = unit.PieceID,
            pieceClearNum = unit.PieceClearNum,
            pieceColor = [.. unit.PieceColor],
        };

    private static void PlaceEntry(Node unit, int column, int line) =>
        unit.LeftAt(FirstEntryX + column * EntryPitch, (line + 0.5f) * LineHeight);
}
