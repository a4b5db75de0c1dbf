/*
 * Maintains two sets of markers under one root node. Spawn markers are keyed by cell, at most one
 * each, and carry a rule number that must follow the rule list when a rule is deleted. Order
 * markers form a list in which a marker's index is its number, so inserting at the front or
 * removing is followed by renumbering.
 */
using Gemvault.Board;

namespace Gemvault.Editor;

// The spawn markers, which tie cells to spawn rules, and the order in which curtains and drills collect.
public sealed partial class EditorBoardManager
{
    private static readonly Vector2 spawnMarkerOffset = new(0, 40);
    private static readonly Vector2 orderMarkerOffset = new(34, -34);

    private readonly Dictionary<GridPosition, SpawnMarker> ruleDisplayerBoard = [];
    private readonly List<PieceOrderDisplayer> pieceOrderList = [];

    public void SetSpawnRule(Slot slot)
    {
        if (!slot.IsActive || levelEditorManager.currentSpawnRuleID is not { } ruleID)
            return;
        // The old marker goes first, because adding a second one for the same cell would throw.
        // With the delete tool, this removal is all that happens.
        RemoveSpawnMarker(slot.GridPosition);
        if (ruleID != LevelEditorManager.DeleteRuleID)
            AddSpawnMarker(slot.GridPosition, ruleID);
    }

    /// <summary>Removes a deleted rule's markers, and renumbers those of the later rules.</summary>
    public void DeleteSpawnRule(int ruleID)
    {
        // Loops over a copy because markers are removed on the way. Deleting rule 2 drops its
        // markers and turns 3 into 2, while 1 stays.
        foreach (var (cell, marker) in ruleDisplayerBoard.ToArray())
        {
            if (marker.num == ruleID)
                RemoveSpawnMarker(cell);
            else if (marker.num > ruleID)
                marker.SetNum(marker.num - 1);
        }
    }

    /// <summary>Makes the cell's listed piece the first to collect.</summary>
    public void UpdatePieceOrder(Slot slot)
    {
        // Looks in each listed piece's own layer, so any cell that the piece covers will do, not
        // just its root.
        if (pieceOrderList.Find(entry => PieceIn(slot, entry.piece.PieceLayer) == entry.piece) is not { } marker)
            return;
        pieceOrderList.Remove(marker);
        pieceOrderList.Insert(0, marker);
        RenumberPieceOrder();
    }

    private void AddSpawnMarker(GridPosition cell, int ruleID)
    {
        var marker = new SpawnMarker(ruleID, 48 / BoardScale) { Position = CenterOf(cell) + spawnMarkerOffset };
        ruleDisplayerBoard.Add(cell, marker);
        spawnRuleRoot.Children.Add(marker);
    }

    private void RemoveSpawnMarker(GridPosition cell)
    {
        if (ruleDisplayerBoard.Remove(cell, out var marker))
            marker.Destroy();
    }

    private void AddPieceOrder(Piece piece)
    {
        var marker = new PieceOrderDisplayer(piece) { Position = CenterOf(piece.OrderIconPosition) + orderMarkerOffset };
        // The count before adding is the new marker's index, so the first one gets 0.
        marker.SetPieceOrder(pieceOrderList.Count);
        pieceOrderList.Add(marker);
        spawnRuleRoot.Children.Add(marker);
    }

    /// <summary>
    /// Runs for every piece removed from the board; one without a marker leaves the list as it was.
    /// Markers are destroyed before their entries go, as they could not be found afterwards.
    /// </summary>
    private void DeletePieceOrder(Piece piece)
    {
        foreach (var marker in pieceOrderList.Where(entry => entry.piece == piece))
            marker.Destroy();
        pieceOrderList.RemoveAll(entry => entry.piece == piece);
        RenumberPieceOrder();
    }

    private void RenumberPieceOrder()
    {
        foreach (var (index, marker) in pieceOrderList.Index())
            marker.SetPieceOrder(index);
    }
}
