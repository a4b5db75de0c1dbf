/*
 * Keeps the level's list of spawn rules and the start fill settings, and moves both from and to a
 * GameLevel. A new rule takes the next free number as its id, and DeleteRule closes the gap it
 * leaves, in the panel first and then through the board manager. Clicks on rows arrive at
 * TrySelectRule, which selects or deletes depending on the editor's current rule id. Changes to
 * the fields end in UpdateDisplay, which redraws the fill buttons and the summary from them.
 * ruleList and the children of ruleRoot hold the same rows and have to be changed together.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>The panel with the level's spawn rules and the settings of the start fill. A click on its title opens or closes it.</summary>
public sealed class EditorSpawnRuleManager : Node
{
    private const int FillWeight = 100;
    private const int MaxSummaryMarkers = 14;
    private const float PanelWidth = 1048;
    private const float HeadHeight = 76;
    private const float OpenHeight = 408;

    private readonly EditorBoardManager editorBoardManager;
    private readonly List<EditorSpawnRule> ruleList = [];
    /// <summary>
    /// Indexed by colour id minus 1.
    /// </summary>
    private readonly bool[] basicPieceFill = [true, true, true, true, true];
    private readonly Column ruleRoot = new() { Spacing = 8 };
    private readonly Sprite chevron = Icon("chevron");

    /// <summary>The rules' markers, shown while the panel is closed.</summary>
    private readonly Row summary = new() { Spacing = 10, Pivot = new(1, 0.5f) };
    private readonly EditorButton fillTypeButton;
    private readonly EditorButton[] basicPieceFillButton;
    private readonly Scroll list;
    private readonly Node body;
    private bool fillType = true;

    public EditorSpawnRuleManager(EditorBoardManager editorBoardManager)
    {
        this.editorBoardManager = editorBoardManager;
        Pivot = new(0.5f, 1);
        fillTypeButton = new EditorButton("Fill", ToggleFillType, Text("Fill", 26));
        basicPieceFillButton = [.. Constants.BasicPieceIds.Select(MakeFillButton)];
        list = new Scroll { Content = ruleRoot };
        body = new Node
        {
            Fill = Vector2.Zero,
            Children =
            {
                fillTypeButton.At(282, 10, 86, 56),
                basicPieceFillButton,
                new EditorButton("Add", AddButton, Icon("plus", 32), Text("Add", 26)).At(710, 10, 140, 56),
                new EditorButton("Delete", SpawnRuleDeleteMode, Icon("remove", 32), Text("Delete", 26)).At(858, 10, 178, 56),
                list.At(11, 78, 1026, 320),
            },
        };
        var title = new SimpleButton
        {
            SimpleZoomIn = false,
            clickEvent = () => SetOpen(!body.IsActive),
            Children = { chevron.CenterAt(36, 38), Text("Spawn rules", 32).LeftAt(64, 38), summary.CenterAt(1036, 38) },
        };
        Children.Add([Background(PanelColor), title.At(0, 0, PanelWidth, HeadHeight), body]);
        // A new panel starts with one rule, whose id is 0. SetOpen comes last because it redraws
        // the buttons and the summary, which must exist by then.
        AddNewRule();
        SetOpen(false);
    }

    public event Action<bool>? OpenChanged;

    /// <summary>Selects a rule for marking cells; in the delete mode deletes it, unless it is the only one.</summary>
    public void TrySelectRule(EditorSpawnRule rule)
    {
        // DeleteRuleID is held in the same field as a selected rule's id, so delete mode lasts
        // until that selection changes.
        if (LevelEditorManager.instance.currentSpawnRuleID != LevelEditorManager.DeleteRuleID)
            LevelEditorManager.instance.SelectSpawnRule(rule.spawnRuleID);
        else if (ruleList.Count > 1)
            DeleteRule(rule);
    }

    public void LoadInfo(GameLevel record)
    {
        // Both lists are emptied before rules are added, because AddNewRule takes the id from
        // ruleList.Count.
        ruleRoot.Children.Clear();
        ruleList.Clear();
        foreach (var info in record.spawnerRuleInfo ?? [])
            AddNewRule().LoadRule(info);
        list.Offset = 0;
        fillType = record.fillType == 1;
        // Pairs of colour id and weight, from which only zero or non-zero is kept: [3, 0] turns
        // off index 2. Ids must be 1 to 5 and the list must have an even length, or the indexing
        // throws.
        foreach (int[] pair in (record.emptyFillRule ?? []).Chunk(2))
            basicPieceFill[pair[0] - 1] = pair[1] != 0;
        UpdateDisplay();
    }

    public void SaveInfo(GameLevel record)
    {
        record.fillType = fillType ? 1 : 0;
        // Writes all five colours, those turned off with weight 0. With only the second one off
        // the list is 1, 100, 2, 0, 3, 100, 4, 100, 5, 100.
        record.emptyFillRule = [.. basicPieceFill.SelectMany((isOn, index) => new[] { index + 1, isOn ? FillWeight : 0 })];
        record.spawnerRuleInfo = [.. ruleList.Select(rule => rule.SaveRule())];
    }

    /// <summary>
    /// Buttons are 56 wide at a pitch of 62, so the fifth ends at 680, before the Add button at
    /// 710.
    /// </summary>
    private EditorButton MakeFillButton(int id, int index) =>
        new EditorButton($"Fill {id}", () => ToggleBasicPieceFill(index), PieceIcon.Of(id, 42)).At(376 + index * 62, 10, 56, 56);

    private void AddButton()
    {
        AddNewRule();
        UpdateDisplay();
        // New rules are appended at the end of the column, so the list scrolls there to bring the
        // new one into view.
        list.ScrollTo(list.MaxOffset, 0.2f);
    }

    private EditorSpawnRule AddNewRule()
    {
        var rule = new EditorSpawnRule(this);
        // The count is read before the rule is added, so the first rule gets 0 and ids match list
        // positions.
        rule.SetRuleID(ruleList.Count);
        ruleList.Add(rule);
        ruleRoot.Children.Add(rule);
        return rule;
    }

    private void DeleteRule(EditorSpawnRule rule)
    {
        ruleList.Remove(rule);
        rule.Destroy();
        // Closes the gap in the ids: when rule 1 of 0 to 3 is deleted, 2 becomes 1 and 3 becomes
        // 2. The deleted rule is already out of the list and keeps its old id, which the
        // comparison and the board call below rely on.
        foreach (var later in ruleList.Where(other => other.spawnRuleID > rule.spawnRuleID))
            later.SetRuleID(later.spawnRuleID - 1);
        editorBoardManager.DeleteSpawnRule(rule.spawnRuleID);
        UpdateDisplay();
    }

    private static void SpawnRuleDeleteMode() => LevelEditorManager.instance.SelectSpawnRule(LevelEditorManager.DeleteRuleID);

    private void ToggleFillType()
    {
        fillType = !fillType;
        UpdateDisplay();
    }

    private void ToggleBasicPieceFill(int index)
    {
        basicPieceFill[index] = !basicPieceFill[index];
        UpdateDisplay();
    }

    /// <summary>
    /// The panel's open state is body.IsActive itself, which the title's click reads and inverts.
    /// Listeners of OpenChanged are called last, when the new size is already set.
    /// </summary>
    private void SetOpen(bool isOpen)
    {
        Size = new(PanelWidth, isOpen ? OpenHeight : HeadHeight);
        body.IsActive = isOpen;
        summary.IsActive = !isOpen;
        chevron.Rotation = isOpen ? 0 : 90;
        UpdateDisplay();
        OpenChanged?.Invoke(isOpen);
    }

    private void UpdateDisplay()
    {
        fillTypeButton.Alpha = AlphaOf(fillType);
        foreach (var (button, isOn) in basicPieceFillButton.Zip(basicPieceFill))
            button.Alpha = AlphaOf(isOn);
        // Rebuilt from scratch, so markers of deleted or renumbered rules do not linger. Rules
        // after the fourteenth get no marker.
        summary.Children.Clear();
        summary.Children.Add(ruleList.Take(MaxSummaryMarkers).Select(rule => new SpawnMarker(rule.spawnRuleID)));
    }
}
