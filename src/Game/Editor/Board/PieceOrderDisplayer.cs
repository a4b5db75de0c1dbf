/*
 * Draws a piece's place in the order of collecting as a number on a badge.
 */
using Gemvault.Board;

namespace Gemvault.Editor;

/// <summary>The badge that shows a curtain's or drill's place in the order of collecting.</summary>
public sealed class PieceOrderDisplayer : Sprite
{
    /// <summary>
    /// Divided by the board's scale, so that the badge measures 40 again once the scaled board
    /// draws it.
    /// </summary>
    private const float Side = 40 / EditorBoardManager.BoardScale;

    private readonly Label idText = new()
    {
        FontSize = Side * 0.62f,
        MaxWidth = Side * 0.7f,
        Style = new(Color.Hex("#3d1c00")),
    };

    public PieceOrderDisplayer(Piece piece)
        : base("editor/order_marker")
    {
        this.piece = piece;
        Size = new(Side);
        Children.Add(idText);
    }

    public Piece piece { get; }
    public int pieceOrder { get; private set; }

    public void SetPieceOrder(int value)
    {
        pieceOrder = value;
        // Orders count from 0 but are shown from 1: order 0 reads "1".
        idText.Text = $"{value + 1}";
    }
}
