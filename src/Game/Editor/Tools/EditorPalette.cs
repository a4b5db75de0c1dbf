/*
 * Lays out the palette's tool buttons in a full or a compact grid above a fixed bottom edge.
 */
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>The panel of palette buttons. It shrinks while the spawn rules are open.</summary>
public sealed class EditorPalette : Node
{
    private const float Bottom = 1864;

    public EditorPalette() => Children.Add([Background(PanelColor), pieceButtonRoot]);

    public GridLayout pieceButtonRoot { get; } = new() { Spacing = new(6) };

    public void SetCompact(bool isCompact)
    {
        // The height is 216 when compact and 548 otherwise.
        float top = isCompact ? 1648 : 1316;
        this.At(16, top, 1048, Bottom - top);
        pieceButtonRoot.Columns = isCompact ? 15 : 9;
        // Resizes only the buttons present now, so those added later need another call.
        foreach (var button in pieceButtonRoot.Children)
            button.Size = isCompact ? new(63, 62) : new(108, 100);
    }
}
