/*
 * Keeps the cells' references to pieces in step with the pieces themselves. A piece may cover
 * several cells, and each of them refers to the same object in that piece's layer. Removal
 * therefore starts from any covered cell and empties them all, and placing first removes whatever
 * is in the way.
 */
using Gemvault.Board;

namespace Gemvault.Editor;

// Adding pieces to the three layers, and removing them.
public sealed partial class EditorBoardManager
{
    public void ClearBoard()
    {
        foreach (var slot in Slots)
            ClearSlot(slot);
    }

    /// <summary>Removes a cell's pieces and its spawn marker.</summary>
    public void ClearSlot(Slot slot)
    {
        ClearSlotPiece(slot);
        ClearSlotBottomPiece(slot);
        ClearSlotUpperPiece(slot);
        RemoveSpawnMarker(slot.GridPosition);
    }

    public void ClearSlotPiece(Slot slot) => ClearSlot(slot, PieceLayer.Piece);

    public void ClearSlotBottomPiece(Slot slot) => ClearSlot(slot, PieceLayer.Bottom);

    public void ClearSlotUpperPiece(Slot slot) => ClearSlot(slot, PieceLayer.Upper);

    /// <summary>Removes a cell's piece of one layer from all cells that it covers.</summary>
    public void ClearSlot(Slot slot, PieceLayer layer)
    {
        if (PieceIn(slot, layer) is not { } piece)
            return;
        piece.OnEditorDestroy();
        DeletePieceOrder(piece);
        // Compares references across the grid, so the other cells of a large piece do not keep
        // pointing at it once it is disposed.
        foreach (var covered in slotGrid.Where(other => PieceIn(other, layer) == piece))
            SetPieceIn(covered, layer, null);
        piece.Dispose();
        piece.Destroy();
    }

    /// <summary>Creates a piece in place of whatever its layer holds from its root to <paramref name="last"/>.</summary>
    private Piece Place(PieceSettings settings, GridPosition root, GridPosition last)
    {
        var layer = settings.Kind.pieceInsArgs.pieceLayer;
        // Clears whole pieces, not just the overlap: a one-cell piece put on a corner of a
        // two-by-two piece empties all four cells. Callers check beforehand that the range fits.
        foreach (var slot in SlotsBetween(root, last))
            ClearSlot(slot, layer);
        var piece = settings.Instantiate(RootOf(layer), root, CenterOf(root));
        foreach (var slot in SlotsBetween(root, last))
            SetPieceIn(slot, layer, piece);
        // The root cell becomes the piece's Slot, by which saving tells the root from the other
        // covered cells.
        piece.SetSlot(slotGrid[root]);
        return piece;
    }

    private Node RootOf(PieceLayer layer) =>
        layer switch
        {
            PieceLayer.Bottom => bottomPieceRoot,
            PieceLayer.Upper => upperPieceRoot,
            _ => pieceRoot,
        };

    private static Piece? PieceIn(Slot slot, PieceLayer layer) =>
        layer switch
        {
            PieceLayer.Bottom => slot.bottomPiece,
            PieceLayer.Upper => slot.upperPiece,
            _ => slot.nextPiece,
        };

    /// <summary>
    /// Must choose the same layers as PieceIn, or a piece would be stored where it is not looked
    /// up.
    /// </summary>
    private static void SetPieceIn(Slot slot, PieceLayer layer, Piece? piece)
    {
        if (layer == PieceLayer.Bottom)
            slot.bottomPiece = piece;
        else if (layer == PieceLayer.Upper)
            slot.upperPiece = piece;
        else
            slot.SetMiddlePiece(piece);
    }
}
