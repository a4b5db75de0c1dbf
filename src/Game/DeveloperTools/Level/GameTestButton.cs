/*
 * Lets a developer drag a piece from the tool bar and drop it on the board. The press shows the
 * picture under the pointer, the drag moves it, and the release hands the piece id and pointer to
 * GameManager.
 */
using Gemvault.Editor;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.DeveloperTools;

/// <summary>A piece that a developer drags onto the board.</summary>
internal sealed class GameTestButton : ButtonBase
{
    public const float Side = 86;

    private readonly int itemID;
    private readonly PieceIcon testItem;

    /// <param name="testItem">The picture that follows the pointer.</param>
    public GameTestButton(int itemID, PieceIcon testItem)
    {
        this.itemID = itemID;
        this.testItem = testItem;
        Name = $"Test piece {itemID}";
        Size = new(Side);
        IsDraggable = true;
        Children.Add([EditorTheme.Background(EditorTheme.PaletteColor), PieceIcon.Of(itemID, 70)]);
    }

    protected override void OnPointerDown(Pointer pointer)
    {
        ZoomInTween();
        PopupManager.HideTip();
        // The picture is shared by all these buttons, so each press must set it to its own piece.
        testItem.Show(itemID);
        testItem.IsActive = true;
        testItem.WorldPosition = pointer.Position;
    }

    protected override void OnDrag(Pointer pointer) => testItem.WorldPosition = pointer.Position;

    protected override void OnPointerUp(Pointer pointer)
    {
        ClearTween();
        // Must be read before the picture is hidden below. A release after it has vanished drops
        // nothing.
        if (testItem.IsShown)
            GameManager.instance.OnTestItemPointerUp(itemID, pointer);
        testItem.IsActive = false;
    }
}
